// Marks the misspelt words in a rich-text box, and offers suggestions at a right click on one. The marks are no part of
// the box's text. No command uses it.
#pragma once

#include <QPointer>

#include "editor/words/spelling/Proofreader.h"
#include "editor/words/spelling/windows/PopupMenu.h"
#include "platform/ui/Subclass.h"
#include "richtext/FernBox.h"

class clsSpellCheck : private ISubclass {
  public:
    clsSpellCheck() { FormSubClass.AddMsg(QEvent::ContextMenu, cSubclass::Before); }
    ~clsSpellCheck() override { ClearSpelling(); }

    // Reads the whole text anew, and returns how many words it has marked. The reader must outlive the marks.
    int GetSpellingErrors(fernBox& box, Proofreader& reader);
    // Comes by itself when the last marked word is replaced.
    void ClearSpelling();

  private:
    void Proc(bool bBefore, bool& bHandled, QWidget& window, QEvent& event) override;
    // The chosen one; empty without.
    QString ShowSuggestions(const QString& word, QPoint onScreen);
    void ReplaceWord(QTextCursor word, const QString& with);

    QPointer<fernBox> box_;
    Proofreader* reader_ = nullptr;
    clsMenu menu_;
    cSubclass FormSubClass;
};
