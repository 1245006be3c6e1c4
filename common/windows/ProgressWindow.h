// Shows the user where long work stands.
#pragma once

#include <QFrame>
#include <QPushButton>
#include <string>

#include "common/Progress.h"
#include "platform/ui/Controls.h"
#include "platform/ui/LongWork.h"

// Stands in the middle of its owner as long as it lives, and keeps the user's input away from the other windows.
class frmProgressBar : public QFrame, public Progress {
  public:
    frmProgressBar(QWidget* owner, std::string_view caption, int steps);

    void text(const std::string& text) override;
    void step() override;
    // The bar begins anew.
    void setMaximum(int steps) override;
    void letEventsRun() override;
    bool stopped() const override { return gbHaltRequested; }

    // Shows the Halt button, for work that asks `stopped`.
    void offerHalt();

    // Empties both texts and both bars, which keep their number of steps. Nothing calls it.
    void resetAll();

    // The sub-steps of a step, with a bar of their own; hidden until they are asked for.
    void showSecondary(bool show);
    ui::Label lblSecond;
    ui::ProgressBar PBsecond;

  protected:
    bool eventFilter(QObject* owner, QEvent* event) override;

  private:
    void fit();
    void centre();

    ui::Label lblPrime;
    ui::ProgressBar PBprime;
    QPushButton BtnHalt{"&Halt"};
    bool gbHaltRequested = false;
    ui::LongWork work_{this};
};
