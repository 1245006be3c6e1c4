// The dialog in which the user decides on the misspelt words of one text.
#pragma once

#include <QLineEdit>
#include <QListWidget>

#include "editor/words/spelling/Proofreader.h"
#include "editor/words/windows/TextAtHand.h"
#include "platform/ui/ChoiceDialog.h"

// Its tag tells how the check has ended: "OK" with a change and "SKIP" without; when it was cancelled, "SAVECANCEL"
// with a change and "CANCEL" without.
class cvSpellChecker : public ui::ChoiceDialog {
  public:
    cvSpellChecker(std::string_view caption, QWidget& owner);

    // Once, before the dialog is shown; the check holds the corrected text afterwards. When there is nothing to ask,
    // the tag is set at once.
    void LoadTxt(TextCheck& check);

  private:
    void addCommands(QBoxLayout& outer);
    void showWord();
    void listSuggestions();
    void onUnload() override { cancel(); }
    void cancel();

    TextCheck* check_ = nullptr;
    TextAtHand RTB;
    QLineEdit* changeTo_ = nullptr;
    QListWidget suggestions_;
};
