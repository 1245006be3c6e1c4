// Dialogs that open in the size in which the user left them, also in the next run of the program.
#pragma once

#include <QWidget>
#include <string>

#include "platform/Numbers.h"

struct RememberedSize {
    std::string name;  // "Word" stands for the settings WordWidth and WordHeight
    Integer& width;    // twips
    Integer& height;

    // Never larger than the form's screen.
    void giveTo(QWidget& form) const;
    // Stores what is not as giveTo left it.
    void takeFrom(const QWidget& form) const;
};
