#include "editor/words/find/windows/ReplaceDialog.h"

#include "editor/words/windows/TextAtHand.h"
#include "platform/Questions.h"
#include "platform/ui/ChoiceDialog.h"

namespace {

constexpr int kLinesOfPlainText = 4;

// Its tag is "OK" behind the last hit, and "END" when the user ends the search.
class cvReplace : public ui::ChoiceDialog {
  public:
    cvReplace(Hits& hits, QWidget& owner) : ChoiceDialog("cvReplace", "Replacing...", &owner), hits_(hits) {
        if (hits.text().kind() == TextKind::Plain) text_.setLines(kLinesOfPlainText);
        column->addWidget(&text_, 1);
        auto* const row = new QHBoxLayout;
        column->addLayout(row);
        QPushButton* const skip = button("&Skip", "cmd_Click", [this] { decide(&Hits::skip); });
        row->addWidget(skip);
        row->addWidget(button("&Replace", "cmd_Click", [this] { decide(&Hits::replace); }));
        row->addStretch();
        row->addWidget(button("Cancel", "cmd_Click", [this] { close(); }));
        skip->setDefault(true);
        skip->setFocus();
    }

  private:
    void onLoad() override { text_.point(hits_.text(), hits_.current()); }

    // By Cancel, Escape or the close box.
    bool mayClose(ui::Cause cause) override {
        if (cause == ui::Cause::Code) return true;
        if (!questions::confirm("Do you wish to finish search replace?", "Cancel Search")) return false;
        tag = "END";
        return true;
    }

    void decide(void (Hits::*decision)()) {
        (hits_.*decision)();
        hits_.atEnd() ? finish("OK") : text_.point(hits_.text(), hits_.current());
    }

    Hits& hits_;
    TextAtHand text_;
};

}  // namespace

Confirmed ReplaceText_Confirm(Hits& hits, const Search& search, QWidget& owner) {
    cvReplace form(hits, owner);
    form.setWindowTitle(
        QString("Replacing...\"%1\" WITH \"%2\"")
            .arg(QString::fromStdU16String(search.wanted), QString::fromStdU16String(search.replacement)));
    if (modVorl::DisplayModal(form)) return Confirmed::Take;
    return form.tag == "END" ? Confirmed::LeaveAndEnd : Confirmed::Leave;
}
