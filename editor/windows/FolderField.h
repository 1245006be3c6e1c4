// A field for a folder, which the user types or picks.
#pragma once

#include <QWidget>
#include <string>

#include "platform/ui/TextBox.h"

class FolderField : public QWidget {
  public:
    // The name of the form that the field stands on.
    explicit FolderField(const std::string& form);

    // As a path of the program, also when the user typed one of the machine.
    std::string folder() const;

    ui::TextBox box;
};
