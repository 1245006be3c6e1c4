// Edits of the user over a long selection: each is one step to undo, and none looks at the lines of the former text.
#include <gtest/gtest.h>

#include <QApplication>
#include <QClipboard>
#include <QTest>
#include <QTextBlock>

#include "richtext/FernBox.h"
#include "tests/support/RichTexts.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

class Edits : public testing::Test {
  protected:
    Edits() {
        box.Font().set("Arial", 12);
        box.resize(600, 300);
        box.show();
    }

    std::string text() const { return richtext::shown(RichText::fromRtf(box.TextRTF())); }
    void key(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) { QTest::keyClick(&view, key, modifiers); }
    void compose(const QString& unfinished, const QString& finished) {
        QInputMethodEvent event(unfinished, {});
        event.setCommitString(finished);
        QApplication::sendEvent(&view, &event);
    }
    void paste(const QString& text) {
        QApplication::clipboard()->setText(text);
        key(Qt::Key_V, Qt::ControlModifier);
    }

    fernBox box;
    TextView& view = box.box();
};

bool linesOutreachText(const QTextBlock& paragraph) {
    const QTextLayout& lines = *paragraph.layout();
    return lines.lineCount() > 0 && lines.lineAt(lines.lineCount() - 1).textStart() >= paragraph.length();
}

}  // namespace

// Whoever asks for the caret's place while the lines are those of a longer text reads past the end of the shorter one.
TEST_F(Edits, OverALongSelectionAreOneStepAndLaidOutBeforeTheCaretMoves) {
    const struct {
        const char* name;
        std::function<void()> edit;
        const char* after;
    } cases[] = {
        {"Delete", [&] { key(Qt::Key_Delete); }, "w"},
        {"Backspace", [&] { key(Qt::Key_Backspace); }, "w"},
        {"a letter", [&] { key(Qt::Key_X); }, "wx"},
        {"Enter", [&] { key(Qt::Key_Return); }, "w / "},
        {"Cut", [&] { key(Qt::Key_X, Qt::ControlModifier); }, "w"},
        {"Cut of the menu", [&] { view.edit([&] { view.cut(); }); }, "w"},
        {"Paste", [&] { paste("a\nb"); }, "wa / b"},
        {"an input method", [&] { compose("", "ab"); }, "wab"},
        {"an input method that begins", [&] { compose("a", ""), compose("", ""); }, "w"},
    };
    const QString words = QString("words of a text ").repeated(25);
    bool sawOldLines = false;
    const QObject watching;
    QObject::connect(&view, &TextView::selected, &watching,
                     [&] { sawOldLines |= linesOutreachText(view.document()->firstBlock()); });
    for (const auto& [name, edit, after] : cases) {
        SCOPED_TRACE(name);
        box.setText(words);
        view.select(1, static_cast<int>(words.size()));
        QApplication::processEvents();
        ASSERT_GT(view.document()->firstBlock().layout()->lineCount(), 1);
        sawOldLines = false;
        edit();
        EXPECT_FALSE(sawOldLines);
        EXPECT_EQ(text(), after);
        view.undo();
        EXPECT_EQ(box.Text(), words);
    }
}

TEST_F(Edits, OfAWholeTextLeaveNoneOfTheirLinesWhenUndone) {
    const std::function<void()> edits[] = {[&] { paste("words"); }, [&] { key(Qt::Key_X), key(Qt::Key_Y); }};
    for (const auto& edit : edits) {
        box.setText("\r\n\r\n\r\n");
        for (const int paragraph : {0, 2}) {
            view.select(paragraph, paragraph);
            view.setBullets(true);
        }
        view.selectAll();
        edit();
        view.undo();
        const QTextBlock last = view.document()->lastBlock();
        EXPECT_LE(last.layout()->lineAt(0).textLength(), last.length());
    }
}

TEST_F(Edits, LookLikeTheTextThatTheyReplace) {
    for (const bool composed : {false, true}) {
        box.setTextRTF("{\\rtf1\\fs24 a\\b bold\\b0 plain}");
        view.select(1, 10);
        composed ? compose("", "x") : key(Qt::Key_X);
        key(Qt::Key_Y);
        view.select(1, 3);
        EXPECT_EQ(box.SelText(), "xy");
        EXPECT_EQ(box.SelBold(), true) << composed;
    }
}

TEST_F(Edits, AnInputMethodGoesOnBehindWhatItHasFinished) {
    compose("k", "");
    compose("k", "a");
    const QTextLayout& lines = *view.document()->firstBlock().layout();
    EXPECT_EQ(lines.preeditAreaPosition(), 1);
    compose("", "b");
    EXPECT_EQ(box.Text(), "ab");
    EXPECT_EQ(lines.preeditAreaText(), "");
}

TEST_F(Edits, LeaveAMissingWordItsMarks) {
    const auto type = [&] { key(Qt::Key_X); };
    const auto remove = [&] { key(Qt::Key_Delete); };
    const auto cut = [&] { key(Qt::Key_X, Qt::ControlModifier); };
    const struct {
        const char* selected;
        std::function<void()> edit;
        const char* after;
    } kCases[] = {
        {"__knees__", type, "__safety shoes__ and __x__"},
        {"__knees__", [&] { QTest::keyClicks(&view, "__x__"); }, "__safety shoes__ and __x__"},
        {"__knees__", [&] { compose("", "__x__"); }, "__safety shoes__ and __x__"},
        {"__knees__", [&] { compose("", "x"); }, "__safety shoes__ and __x__"},
        {"__knees__", [&] { compose("k", ""), compose("", "x"); }, "__safety shoes__ and __x__"},
        {"__knees__", [&] { paste("x"); }, "__safety shoes__ and __x__"},
        {"__knees__", [&] { paste("__x__"); }, "__safety shoes__ and __x__"},
        {"__knees__", remove, "__safety shoes__ and "},
        {"__knees_", type, "__safety shoes__ and __x__"},
        {"__safety", type, "__x shoes__ and __knees__"},
        {"__safety", remove, "__ shoes__ and __knees__"},
        {"__safety", cut, "__ shoes__ and __knees__"},
        {"__safety", [&] { key(Qt::Key_Return); }, "__\r\n shoes__ and __knees__"},
        {"shoes__ ", type, "__safety x__ and __knees__"},
        {"__safety shoes__ ", remove, "and __knees__"},
        {"__", remove, "safety shoes__ and __knees__"},
        {"__", type, "__xsafety shoes__ and __knees__"},
        {"__safety shoes__ and __knees__", type, "x"},
    };
    view.keepMarks(true);
    for (const auto& [selected, edit, after] : kCases) {
        box.setText("__safety shoes__ and __knees__");
        box.find(selected);
        edit();
        EXPECT_EQ(box.Text(), after) << selected;
    }
    view.keepMarks(false);
    box.setText("__init__");
    box.SelectAll();
    type();
    EXPECT_EQ(box.Text(), "x") << "no missing word";
}

TEST_F(Edits, WithinALinkAreUndoneTogetherWithItsLoss) {
    const std::function<void()> edits[] = {[&] { key(Qt::Key_X); },         [&] { key(Qt::Key_Delete); },
                                           [&] { key(Qt::Key_Backspace); }, [&] { key(Qt::Key_Return); },
                                           [&] { compose("", "x"); },       [&] { paste("x"); }};
    ScriptedQuestions user;
    for (const auto& edit : edits) {
        SCOPED_TRACE(&edit - edits);
        box.setTextRTF("{\\rtf1 a \\protect plan\\v\\'16plan.pdf\\protect0\\v0 b}");
        const std::string before = text();
        for (const auto answer : {questions::Answer::No, questions::Answer::Yes}) {
            EXPECT_EQ(text(), before);
            view.select(4, 4);
            user.expect("Link Removal", answer);
            edit();
        }
        EXPECT_EQ(text().find("plan.pdf"), std::string::npos);
        view.undo();
        EXPECT_EQ(text(), before);
    }
}
