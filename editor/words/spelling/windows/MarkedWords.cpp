#include "editor/words/spelling/windows/MarkedWords.h"

#include <QContextMenuEvent>
#include <algorithm>

#include "editor/words/windows/TextAtHand.h"
#include "platform/ui/Application.h"

using Mark = QTextEdit::ExtraSelection;

int clsSpellCheck::GetSpellingErrors(fernBox& box, Proofreader& reader) {
    ClearSpelling();
    if (!reader.open()) return 0;
    const ui::BusyPointer busy;
    QTextCharFormat wavy;
    wavy.setUnderlineStyle(QTextCharFormat::WaveUnderline);
    wavy.setUnderlineColor(Qt::red);
    wavy.setBackground(QColor(255, 208, 208));  // a link's own underline hides the wave
    const DocumentPlaces places(box);
    QList<Mark> marks;
    for (const spelling::Word& word : reader.misspelt(RichText::fromRtf(box.TextRTF()))) {
        marks.append({places.cursorOver({word.start, static_cast<int>(word.text.size())}), wavy});
    }
    if (marks.isEmpty()) return 0;
    box_ = &box;
    reader_ = &reader;
    box.box().setExtraSelections(marks);
    FormSubClass.Subclass(box.box().viewport(), this);
    return static_cast<int>(marks.size());
}

void clsSpellCheck::ClearSpelling() {
    if (box_) box_->box().setExtraSelections({});
    box_ = nullptr;
    FormSubClass.UnSubclass();
}

// Anywhere but on a marked word the box shows its own menu.
void clsSpellCheck::Proc(bool, bool& bHandled, QWidget&, QEvent& event) {
    const auto& click = static_cast<const QContextMenuEvent&>(event);
    const int position = box_->box().cursorForPosition(click.pos()).position();
    const QList<Mark> marks = box_->box().extraSelections();
    const auto mark = std::ranges::find_if(marks, [&](const Mark& each) {
        const QTextCursor& word = each.cursor;
        return word.hasSelection() && word.selectionStart() <= position && position <= word.selectionEnd();
    });
    if (mark == marks.end()) return;
    bHandled = true;
    box_->box().setTextCursor(mark->cursor);
    const QString chosen = ShowSuggestions(mark->cursor.selectedText(), click.globalPos());
    if (box_ && !chosen.isEmpty()) ReplaceWord(mark->cursor, chosen);
}

QString clsSpellCheck::ShowSuggestions(const QString& word, QPoint onScreen) {
    const std::vector<std::u16string> suggestions = reader_->suggestions(word.toStdU16String());
    menu_.Clear();
    menu_.Add("Ignore", 0);
    menu_.Add("-", 0);
    int id = 0;
    for (const std::u16string& each : suggestions) menu_.Add(QString::fromStdU16String(each).replace("&", "&&"), ++id);
    if (suggestions.empty()) menu_.Add("(no suggestions)", 0).Enabled = false;
    const int chosen = menu_.ShowMenu(*box_, onScreen.x(), onScreen.y());
    return chosen > 0 ? QString::fromStdU16String(suggestions[chosen - 1]) : QString();
}

void clsSpellCheck::ReplaceWord(QTextCursor word, const QString& with) {
    QList<Mark> marks = box_->box().extraSelections();
    marks.removeIf([&](const Mark& mark) { return mark.cursor == word || !mark.cursor.hasSelection(); });
    box_->box().setExtraSelections(marks);

    // In the look of the first letter, which in a caption is the link itself.
    QTextCursor behindFirst = word;
    behindFirst.setPosition(word.selectionStart() + 1);
    word.insertText(with, behindFirst.charFormat());
    if (marks.isEmpty()) ClearSpelling();
}
