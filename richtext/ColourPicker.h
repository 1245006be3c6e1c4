// Asks for a colour: from a palette, or by its red, green and blue parts.
#pragma once

#include <QSlider>
#include <array>
#include <string>

#include "platform/Numbers.h"
#include "platform/ui/Form.h"
#include "platform/ui/TextBox.h"

class colSelect : public ui::Dialog {
    Q_OBJECT
  public:
    static constexpr int kRows = 8;
    using Palette = std::array<Long, kRows * kRows>;  // column by column
    static const Palette& basicColours();

    explicit colSelect(QWidget* owner, std::string name = "colSelect", const Palette& palette = basicColours());

    // The selected colour; a system colour becomes what it is on this machine.
    void changeCol(Long tempCol);
    // After OK the colour, after Cancel -1. The colour of links is never returned.
    Long endCol = -1;

  protected:
    // Where the formatting bar's dialog is another one.
    virtual void OKButton_Click(Long sample);
    virtual void CancelButton_Click();
    virtual bool admitsKey(int code) const;
    virtual void typedOutsideRange(ui::TextBox& /*box*/) {}
    virtual void tellOfNoColour() const;

  private:
    struct Part {
        QSlider* bar;
        ui::TextBox* box;
    };
    QWidget* paletteTab(const Palette& palette);
    QWidget* partsTab();
    void typed(const Part& part);
    void UpdateSelectedColour();
    void setSample(Long colour);

    std::array<Part, 3> parts_;  // red, green, blue
    QWidget* lblCol;
    Long selected_ = 0;
};
