// A field for a folder, which the user types or picks.
#pragma once

#include <QWidget>
#include <string>

#include "platform/ui/TextBox.h"

class FolderField : public QWidget {
  public:
    // The name of the form that the field stands on.
    explicit FolderField(const std::string& form);

    std::string folder() const { return box.text(); }

    ui::TextBox box;
};
