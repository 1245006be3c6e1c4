// A dialog with a column of fields above OK and Cancel.
#pragma once

#include <QBoxLayout>
#include <QDialogButtonBox>
#include <QPushButton>
#include <functional>
#include <initializer_list>

#include "platform/ui/Form.h"

namespace ui {

class ChoiceDialog : public Dialog {
  public:
    ChoiceDialog(std::string name, std::string_view title, QWidget* owner = nullptr);

  protected:
    // A button among the fields.
    QPushButton* button(std::string_view caption, const char* handler, std::function<void()> work);
    // Adds a frame to a layout and returns the layout inside it.
    static QBoxLayout* frame(QBoxLayout& outer, std::string_view caption,
                             QBoxLayout::Direction direction = QBoxLayout::LeftToRight);
    // Comes last: OK and Cancel, and on their left the other things of that row.
    void addButtons(std::initializer_list<QWidget*> others = {});

    QPushButton& OKButton() const { return *buttons_.button(QDialogButtonBox::Ok); }
    void EnableOK(bool enabled) { OKButton().setEnabled(enabled); }
    // What OK does; false keeps the dialog open.
    virtual bool SaveDetails() { return true; }

    QVBoxLayout* const column;

  private:
    QDialogButtonBox buttons_{QDialogButtonBox::Ok | QDialogButtonBox::Cancel};
};

// Widgets side by side as one field of a form: the first takes the room, the second the focus.
QWidget& fieldWithButtons(QWidget& shown, std::initializer_list<QWidget*> buttons);

}  // namespace ui
