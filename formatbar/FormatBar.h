// A bar that formats the selection of a rich-text box standing elsewhere in the host's window.
#pragma once

#include "platform/ui/Controls.h"
#include "richtext/FormatButtons.h"

class fernBox;

namespace Velbar {

// Without a box it is greyed, and its methods do nothing.
class FormatBar : public FormatButtons {
    Q_OBJECT
  public:
    explicit FormatBar(QWidget* parent = nullptr);

    // In place of the former one. A box that is destroyed is released by itself.
    void setBox(fernBox* box);
    void releaseBox() { setBox(nullptr); }

    // Each switches a look; a mixed selection gets it.
    void bold();
    void italic();
    void underline();
    void bullet();
    // -1, the colour dialog's Cancel, changes nothing.
    void changeCol(Long colour);
    void changeSize(double points);

  private:
    void toggle(std::optional<bool> (fernBox::*has)() const, void (fernBox::*set)(bool));
    void pickColour();
    void followSelection();
    void showSize(std::optional<double> points);

    fernBox* box_ = nullptr;
    ui::ComboBox* const sizes_;
};

}  // namespace Velbar
