// Misspelt words marked in a box, and the popup menu that corrects them.
#include "editor/words/spelling/windows/MarkedWords.h"

#include "tests/support/InDialog.h"
#include "tests/support/RichTexts.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// Chooses an item of the next popup menu, or leaves it with a caption that it lacks. Its items come into `shown`: those
// that are greyed in square brackets, checked ones with a star.
void choose(const QString& caption, QStringList& shown) {
    auto* const waiting = new QTimer(qApp);
    QObject::connect(waiting, &QTimer::timeout, [=, &shown] {
        auto* const menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        if (!menu) return;
        waiting->stop();
        waiting->deleteLater();
        shown.clear();
        for (QAction* item : menu->actions()) {
            const QString text = plain(item->text()) + (item->isChecked() ? "*" : "");
            shown += item->isSeparator() ? "-" : item->isEnabled() ? text : '[' + text + ']';
            if (text == caption) menu->setActiveAction(item);
        }
        QTest::keyClick(menu, shown.contains(caption) ? Qt::Key_Return : Qt::Key_Escape);
    });
    waiting->start(0);
}

class MarkedWords : public InPlaces {
  protected:
    MarkedWords() { box.show(); }

    QStringList marked() const {
        QStringList words;
        for (const auto& mark : box.box().extraSelections()) words += mark.cursor.selectedText();
        return words;
    }
    QStringList rightClick(const QString& word, const QString& choice) {
        QTextCursor inside = box.box().document()->find(word);
        inside.setPosition(inside.selectionStart() + 1);
        const QPoint place = box.box().cursorRect(inside).center();
        QContextMenuEvent click(QContextMenuEvent::Mouse, place, box.box().viewport()->mapToGlobal(place));
        QStringList shown;
        choose(choice, shown);
        QApplication::sendEvent(box.box().viewport(), &click);
        return shown;
    }

    fernBox box;
    Proofreader reader;
    clsSpellCheck check;
};

}  // namespace

TEST_F(MarkedWords, AreCorrectedOneByOneAndLeaveTheTextAlone) {
    RichText text;
    text.paragraphs = {{{{u"We "}, richtext::link(u"recieve", u"recieve.pdf"), {u" "}, {u"knwon", {.bold = true}}}}};
    box.setTextRTF(text.toRtf());
    const std::string before = box.TextRTF();
    EXPECT_EQ(check.GetSpellingErrors(box, reader), 2);
    EXPECT_EQ(rightClick("recieve", "Ignore").mid(0, 3), QStringList({"Ignore", "-", "receive"}));
    EXPECT_TRUE(rightClick("We", "").contains("Select All"));
    EXPECT_EQ(marked(), QStringList({"recieve", "knwon"}));
    EXPECT_EQ(box.TextRTF(), before);

    rightClick("recieve", "receive");
    EXPECT_EQ(marked(), QStringList("knwon"));
    rightClick("knwon", "known");
    EXPECT_EQ(marked(), QStringList());
    RichText after = RichText::fromRtf(box.TextRTF());
    after.changeFormat(0, after.length(), [](richtext::Format& format) { format.size = richtext::Format().size; });
    EXPECT_EQ(richtext::shown(after), "We <receive|recieve.pdf> [b]known[]");
}

TEST_F(MarkedWords, HaveNoLimitAndMayLackSuggestions) {
    box.setText(QString("þþþ ").repeated(300));
    EXPECT_EQ(check.GetSpellingErrors(box, reader), 300);
    EXPECT_EQ(rightClick("þþþ", ""), QStringList({"Ignore", "-", "[(no suggestions)]"}));
    EXPECT_EQ(marked().size(), 300);
    check.ClearSpelling();
    EXPECT_EQ(marked().size(), 0);
    EXPECT_TRUE(rightClick("þþþ", "").contains("Select All"));
}

TEST(PopupMenu, ShowsItsItemsInTheirPlacesAndTellsTheChosenOne) {
    QWidget owner;
    clsMenu menu;
    EXPECT_EQ(menu.ShowMenu(owner, 0, 0), 0);
    for (const char* caption : {"gone", "grey", "-", "checked"}) menu.Add(caption, 1);
    menu.Remove(1);
    menu.Item(1).Enabled = false;
    menu.Item(3).Checked = true;
    EXPECT_EQ(menu.Add("large", 70'000).Position, 5);
    menu.Item(4).Position = 1;
    EXPECT_THROW(menu.Item(5), RuntimeError);

    QStringList shown;
    for (const auto& [caption, id] : {std::pair("large", 70'000), {"nothing", 0}}) {
        choose(caption, shown);
        EXPECT_EQ(menu.ShowMenu(owner, 10, 10), id);
    }
    EXPECT_EQ(shown, QStringList({"large", "[grey]", "-", "checked*"}));
    menu.Clear();
    EXPECT_EQ(menu.Add("first", 1).Position, 1);
}
