#include "platform/ui/TextBox.h"

#include <gtest/gtest.h>

#include <QClipboard>
#include <QDialog>
#include <QGuiApplication>
#include <QTest>
#include <QToolTip>

#include "platform/ui/Text.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

std::string everyCharacter() {
    std::string text;
    for (int code = 1; code < 256; ++code) text += static_cast<char>(code);
    return text;
}

// Types, pastes and composes into either kind of box.
template <class Box>
class TextBoxes : public testing::Test {
  protected:
    Box box;
};
using Kinds = testing::Types<ui::TextBox, ui::TextArea>;
TYPED_TEST_SUITE(TextBoxes, Kinds);

}  // namespace

TYPED_TEST(TextBoxes, GiveTheTextBackByteForByte) {
    for (const std::string& text : {everyCharacter(), std::string("a\r\nb\nc\rd"), std::string(40000, 'x')}) {
        this->box.setText(text);
        EXPECT_EQ(this->box.text(), text);
    }
}

TYPED_TEST(TextBoxes, LetInOnlyWhatTheProjectFileHoldsAndSaySo) {
    const struct {
        const char *typed, *kept;
        bool told;
    } cases[] = {
        {"caf\u00E9 \u20AC", "caf\xE9 \x80", false},
        {"cafe\u0301", "caf\xE9", false},  // the accent as a character of its own
        {"1.\u2003Oui\u202F!\u2009?", "1. Oui\xA0!\xA0?", false},
        {"CO\u2082", "CO?", true},
        {"a\u0151\U0001F600b", "a??b", true},
    };
    this->box.show();
    for (const auto& row : cases) {
        for (const bool pasted : {true, false}) {
            this->box.setText("");
            QToolTip::hideText();
            ASSERT_TRUE(QTest::qWaitFor([] { return !QToolTip::isVisible(); }));
            if (pasted) {
                QGuiApplication::clipboard()->setText(row.typed);
                this->box.paste();
            } else {
                QInputMethodEvent composed;
                composed.setCommitString(row.typed);
                QApplication::sendEvent(&this->box, &composed);
            }
            QApplication::processEvents();
            EXPECT_EQ(this->box.text(), row.kept);
            EXPECT_EQ(QToolTip::isVisible(), row.told) << row.typed;
        }
    }
}

TYPED_TEST(TextBoxes, AKeyForALetterThatTheyCannotHoldCountsAsAQuestionMark) {
    const auto type = [&] {
        QKeyEvent letter(QEvent::KeyPress, 0, Qt::NoModifier, "\u0416");
        QApplication::sendEvent(&this->box, &letter);
        QApplication::processEvents();
        return std::string(this->box.text());
    };
    EXPECT_EQ(type(), "?");
    QObject::connect(&this->box, &TypeParam::keyPress, [](int& code) { code = code == '?' ? 0 : code; });
    EXPECT_EQ(type(), "?") << "a box for digits, say, keeps it out";
}

TYPED_TEST(TextBoxes, AKeyFilterSeesTheCharacterCodeAndMaySwallowTheKey) {
    std::vector<int> codes;
    QObject::connect(&this->box, &TypeParam::keyPress, [&](int& code) {
        codes.push_back(code);
        if (code == 'x' || code == 22) code = 0;
    });
    QGuiApplication::clipboard()->setText("pasted");
    QTest::keyClicks(&this->box, "ax");
    QTest::keyClick(&this->box, Qt::Key_V, Qt::ControlModifier);
    QTest::keyClick(&this->box, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(&this->box, Qt::Key_Left);
    QTest::keyClick(&this->box, Qt::Key_Backspace);
    EXPECT_EQ(codes, (std::vector<int>{'a', 'x', 22, 1, 8}));
    EXPECT_EQ(this->box.text(), "a") << "Left has no character and moved the caret to the start";
}

TEST(TextBox, ShowsTheBeginningOfATextSetFromCode) {
    ui::TextBox box;
    int caret = -1;
    QObject::connect(&box, &ui::TextBox::changed, [&] { caret = box.cursorPosition(); });
    box.setText("a long title");
    EXPECT_EQ(caret, 0);
    box.setCursorPosition(6);
    box.setText("a long title");
    EXPECT_EQ(box.cursorPosition(), 6) << "the same text leaves the caret alone";
}

TEST(TextBox, LineEndsOfAPastedTextBecomeBlanks) {
    ui::TextBox box;
    QGuiApplication::clipboard()->setText("one\r\ntwo\nthree");
    box.paste();
    QApplication::processEvents();
    EXPECT_EQ(box.text(), "one two three");
}

TEST(TextBox, AReplacedLetterLeavesTheUndoHistory) {
    ui::TextBox box;
    box.setText("Fire");
    box.end(false);
    QTest::keyClicks(&box, " drill");
    box.setSelection(5, 5);
    QGuiApplication::clipboard()->setText("d\u0416oor");
    box.paste();
    QApplication::processEvents();
    EXPECT_EQ(box.text(), "Fire d?oor");
    while (box.isUndoAvailable()) box.undo();
    EXPECT_EQ(box.text(), "Fire");
}

TEST(TextBox, ShowsAndTakesPathsInTheFormOfTheMachine) {
    TemporaryPlaces places;
    ui::TextBox box;
    box.holdPath();
    box.setText("C:\\?0416\\");
    EXPECT_EQ(box.displayText().toStdString(), places.machine("home/\u0416/"));
    EXPECT_EQ(box.text(), "C:\\?0416\\");
    for (const auto& [typed, path] : {std::pair{" ~/a b/\u0416 ", "C:\\a b\\?0416"},
                                      {"~", "C:\\"},
                                      {"/srv/x", "Z:\\srv\\x"},
                                      {"S:\\x", "S:\\x"},
                                      {"~x", "~x"}}) {
        box.selectAll();
        box.insert(typed);
        EXPECT_EQ(box.text(), path);
    }
}

TEST(TextBox, TheFirstClickSelectsANumberAndTheNextOnesChangeItsDigits) {
    QDialog dialog;
    QVBoxLayout rows(&dialog);
    ui::TextBox other, box;
    rows.addWidget(&other);
    rows.addWidget(&box);
    box.setText("3245");
    ui::firstClickSelects(&box);
    dialog.show();
    dialog.activateWindow();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&dialog));
    const QPoint start(5, box.height() / 2), behind = start + QPoint(box.fontMetrics().horizontalAdvance("32"), 0);
    const auto afterDrag = [&](QPoint end) {
        QTest::mousePress(&box, Qt::LeftButton, {}, start);
        QTest::mouseMove(&box, end);
        QTest::mouseRelease(&box, Qt::LeftButton, {}, end);
        return box.selectedText();
    };
    EXPECT_EQ(afterDrag(start), "3245");
    EXPECT_EQ(afterDrag(start), "");
    other.setFocus();
    EXPECT_EQ(afterDrag(behind), "32") << "what the mouse selects stays";
    other.setFocus();
    EXPECT_EQ(afterDrag(start), "3245");
    box.deselect();
    box.setEnabled(false);
    EXPECT_EQ(afterDrag(start), "");
}

TEST(TextArea, EditedTextPartsItsLinesByCrLfAndKeepsProtectedBlanks) {
    ui::TextArea area;
    area.setText("10\xA0kg\nb");
    area.moveCursor(QTextCursor::End);
    QTest::keyClick(&area, Qt::Key_Return);
    EXPECT_EQ(area.text(), "10\xA0kg\r\nb\r\n");
}

TYPED_TEST(TextBoxes, LeaveEscapeToTheDialogAroundThem) {
    QDialog dialog;
    auto* const inside = new TypeParam(&dialog);
    dialog.show();
    QTest::keyClick(inside, Qt::Key_Escape);
    EXPECT_FALSE(dialog.isVisible());
}
