// Answers the next package chooser.
#pragma once

#include <QListWidget>

#include "tests/support/InDialog.h"

inline void choosePackage(const QString& title) {
    inDialog([title](QWidget& form) {
        auto& gallery = fieldOf<QListWidget>(form, "Packages");
        gallery.setCurrentItem(gallery.findItems(title, Qt::MatchExactly).value(0));
        press(form, "OK");
    });
}
