// A dialog with OK and Cancel below its fields. OK stays disabled until there is something to confirm.
#pragma once

#include <QDialogButtonBox>
#include <QPushButton>
#include <QVBoxLayout>
#include <initializer_list>

#include "platform/ui/Form.h"

class ChoiceDialog : public ui::Dialog {
  public:
    ChoiceDialog(std::string name, std::string_view title);

  protected:
    // Comes last, behind the other fields.
    void addButtons();
    void EnableOK(bool enabled) { buttons_.button(QDialogButtonBox::Ok)->setEnabled(enabled); }
    // What OK does; false keeps the dialog open.
    virtual bool SaveDetails() { return true; }

    // A button among the fields.
    template <class Work>
    QPushButton* command(const char* caption, Work work) {
        auto* const button = new QPushButton(caption);
        on(button, &QPushButton::clicked, "Command_Click", std::move(work));
        return button;
    }

    QVBoxLayout* const column_;

  private:
    QDialogButtonBox buttons_{QDialogButtonBox::Ok | QDialogButtonBox::Cancel};
};

// Widgets side by side as one field of a form: the first takes the room, the second the focus.
QWidget& fieldWithButtons(QWidget& shown, std::initializer_list<QWidget*> buttons);
