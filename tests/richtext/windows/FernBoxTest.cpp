#include "richtext/FernBox.h"

#include <gtest/gtest.h>

#include <QAccessible>
#include <QApplication>
#include <QLineEdit>
#include <QScopeGuard>
#include <QTest>
#include <QToolButton>
#include <QVBoxLayout>

#include "richtext/ColourPicker.h"
#include "tests/support/InDialog.h"
#include "tests/support/RichTexts.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

constexpr const char* kLink = "\\protect plan\\v\\'16C:\\\\a b.pdf\\protect0\\v0 ";

class Box : public testing::Test {
  protected:
    Box() {
        box.Font().set("Arial", 12);
        box.setEditor(true);
        box.resize(500, 300);
        box.show();
        QObject::connect(&box, &fernBox::change, [this] { ++changes; });
    }

    void load(const std::string& body) { box.setTextRTF("{\\rtf1 " + body + "}"); }
    std::string text() const { return richtext::shown(RichText::fromRtf(box.TextRTF())); }
    void key(Qt::Key key, Qt::KeyboardModifiers modifiers = Qt::NoModifier) {
        QTest::keyClick(&box.box(), key, modifiers);
    }

    fernBox box;
    int changes = 0;
};

}  // namespace

TEST_F(Box, RaisesOneChangeForEachEdit) {
    const struct {
        const char* name;
        std::function<void()> edit;
        int changes;
    } kCases[] = {
        {"TextRTF", [&] { load(kLink); }, 1},
        {"the same TextRTF", [&] { load(kLink); }, 1},
        {"Text", [&] { box.setText("one\r\ntwo"); }, 1},
        {"views", [&] { box.switchView(kLinksView), box.switchView(kEditView); }, 0},
        {"a key", [&] { key(Qt::Key_A); }, 1},
        {"a caret key", [&] { key(Qt::Key_Left); }, 0},
        {"SelText", [&] { box.setSelText("b"); }, 1},
        {"bold", [&] { box.SelectAll(), box.setSelBold(true); }, 1},
        {"undo", [&] { box.Undo(); }, 1},
        {"the look that it has", [&] { box.setSelBold(false); }, 0},
    };
    for (const auto& [name, edit, expected] : kCases) {
        changes = 0;
        edit();
        EXPECT_EQ(changes, expected) << name;
    }
}

// What the host reads, in each view, and what its positions mean.
TEST_F(Box, ShowsItsHostLabelsOrTargets) {
    load(std::string("a ") + kLink + "b " + kLink + "\\par c");
    EXPECT_EQ(box.Text(), "a < plan\x14 0 >b < plan\x14 1 >\r\nc");
    EXPECT_EQ(box.find("plan", 5), 17);
    EXPECT_EQ(box.find("c"), 28);
    EXPECT_EQ(box.SelText(), "c");
    EXPECT_EQ(box.find("0"), -1) << "only the label shows it";
    EXPECT_EQ(box.find("b <"), -1);
    box.switchView(kLinksView);
    EXPECT_EQ(box.Text(),
              "a plan\x16"
              "C:\\a b.pdfb plan\x16"
              "C:\\a b.pdf\r\nc");
    EXPECT_EQ(box.find("pdf", 0, -3, richtext::kSkipTargets), -1);
    EXPECT_EQ(box.find("plan", 0, -3, richtext::kSkipTargets), 2);
    EXPECT_EQ(box.find("pdf"), 14);
    box.setSelText("text");
    EXPECT_EQ(text(), "a <plan|C:\\a b.text>b <plan|C:\\a b.pdf> / c");
    EXPECT_EQ(box.SelStart(), 18) << "behind what was inserted";
    EXPECT_EQ(box.SelLength(), 0);
}

// As the dialog of find and replace steps through a text.
TEST_F(Box, ReplacesMatchByMatch) {
    load("banana \\b Ana\\b0  " + std::string(kLink));
    int count = 0;
    for (int at = box.find("a", 0, -3, 4); at >= 0; at = box.find("a", box.SelStart() + (box.SelLength() > 0), -3, 4)) {
        box.setSelText("oo");
        ++count;
    }
    EXPECT_EQ(count, 5);
    EXPECT_EQ(text(), "boonoonoo [b]Anoo[] <ploon|C:\\a b.pdf>");

    for (const View view : {kEditView, kLinksView}) {
        box.switchView(view);
        load(std::string(kLink) + kLink);
        for (int at = box.find("plan"); at >= 0; at = box.find("plan", box.SelStart())) box.setSelText("map");
        EXPECT_EQ(text(), "<map|C:\\a b.pdf><map|C:\\a b.pdf>") << view;
    }

    box.setText("aaaa");
    std::vector<int> matches;
    for (int at = box.find("aa"); at >= 0; at = box.find("aa", at + 1)) matches.push_back(at);
    EXPECT_EQ(matches, (std::vector<int>{0, 1, 2}));
}

TEST_F(Box, KeepsALinkThatItsHostReadsAndWritesBack) {
    load(std::string("a ") + kLink + "b");
    box.SelectAll();
    box.setSelText("__" + box.SelText() + "__");
    EXPECT_EQ(text(), "__a <plan|C:\\a b.pdf>b__");
}

TEST_F(Box, GivesTextBehindALinkItsOwnLook) {
    load(kLink);
    box.SelectEnd();
    EXPECT_EQ(box.SelUnderline(), false);
    key(Qt::Key_U, Qt::ControlModifier);
    key(Qt::Key_A);
    EXPECT_EQ(text(), "<plan|C:\\a b.pdf>[u]a[]");
}

TEST_F(Box, AsksBeforeALinkGoes) {
    load(std::string("a ") + kLink + "b");
    box.box().select(6, 6);
    {
        ScriptedQuestions user;
        user.expect("Link Removal|You have removed a link, do you wish to do this?\r\nplan", questions::Answer::No);
        key(Qt::Key_Backspace);
        EXPECT_EQ(text(), "a <plan|C:\\a b.pdf>b");
        user.expect("Link Removal", questions::Answer::Yes);
        key(Qt::Key_Backspace);
        EXPECT_EQ(text(), "a plab");
    }
    box.Undo();
    EXPECT_EQ(text(), "a <plan|C:\\a b.pdf>b") << "it comes back whole";
    box.setMod(true);
    box.box().select(6, 6);
    key(Qt::Key_Backspace);
    EXPECT_EQ(text(), "a <pla|C:\\a b.pdf>b");
}

TEST_F(Box, FormatsOnlyWhereTheTextCanBeEdited) {
    load(std::string("one ") + kLink + "two");
    box.switchView(kLinksView);
    box.SelectAll();
    box.setSelBold(true);
    key(Qt::Key_X);
    EXPECT_EQ(text(), "one <plan|C:\\a b.pdf>two");
    box.switchView(kEditView);
    box.SelectAll();
    box.setSelItalic(true);
    box.setSelUnderline(true);
    box.setSelColor(255);
    box.setSelFontSize(20);
    box.setSelBullet(true);
    EXPECT_EQ(text(), "[bullet][iu colour 255 size 40]one [][i]<plan|C:\\a b.pdf>[][iu colour 255 size 40]two[]");
    EXPECT_EQ(box.SelItalic(), true);
    EXPECT_EQ(box.SelFontSize(), std::nullopt) << "mixed";
    key(Qt::Key_I, Qt::ControlModifier);
    EXPECT_EQ(box.SelItalic(), false);
    box.box().select(3, 1);
    key(Qt::Key_I, Qt::ControlModifier);
    EXPECT_TRUE(box.findChild<Toolbar*>()->findChild<QToolButton*>()->isChecked()) << "the toolbar follows";
}

TEST_F(Box, KeepsTheSizesOfItsTextInAnotherFont) {
    load("one two");
    box.find("two");
    box.setSelFontSize(20);
    box.Font().setName("Times New Roman");
    EXPECT_EQ(text(), "one [ size 40]two[]");
    box.SelectAll();
    EXPECT_EQ(box.SelFontName(), "Times New Roman");
    box.Font().setSize(10);
    EXPECT_EQ(text(), "[ size 20]one two[]");
}

TEST_F(Box, ShowsTheViewsThatItsModeAllows) {
    EXPECT_EQ(box.getCurrentView(), kEditView);
    for (const int view : {2, 2, 0, 7, -1}) box.switchView(view);
    EXPECT_EQ(box.getCurrentView(), kPreview);
    box.findChild<ui::TabStrip*>()->select(2);
    EXPECT_EQ(box.getCurrentView(), kLinksView);
    box.hide();
    box.show();
    EXPECT_EQ(box.getCurrentView(), kLinksView);
    box.setEditor(false);
    box.switchView(kPreview);
    EXPECT_EQ(box.getCurrentView(), kEditView);

    fernBox hidden;
    hidden.setTextRTF("{\\rtf1 " + std::string(kLink) + "}");
    EXPECT_EQ(hidden.Text(),
              "plan\x16"
              "C:\\a b.pdf")
        << "not shown yet";
}

// As the dialog for long texts does.
TEST_F(Box, SelectsNothingInATextThatADoubleClickBrought) {
    load("one two");
    QObject::connect(&box, &fernBox::DblClick, [this] { load("three four"); });
    QTest::mouseDClick(box.box().viewport(), Qt::LeftButton, {}, box.box().cursorRect().center());
    QApplication::processEvents();
    EXPECT_EQ(text(), "three four");
    EXPECT_EQ(box.SelText(), "");
}

TEST_F(Box, SelectsNoWordAtADoubleClickBesideTheText) {
    load("one two");
    QTest::mouseDClick(box.box().viewport(), Qt::LeftButton, {}, box.box().viewport()->rect().center());
    EXPECT_EQ(box.SelText(), "");
}

TEST_F(Box, IsReadToThoseWhoDoNotSeeIt) {
    ui::Label label("&Question");
    label.setField(&box);
    load(std::string("a ") + kLink);
    QAccessibleInterface* reader = QAccessible::queryAccessibleInterface(&box.box());
    EXPECT_EQ(reader->text(QAccessible::Name), "Question");
    EXPECT_EQ(reader->textInterface()->text(0, 6), "a plan");
}

TEST_F(Box, TakesTablesFromItsHost) {
    load(std::string("a") + kLink);
    box.addcell(1, 1, "no table yet");
    box.startTable(0, 3);
    box.startTable(2, 2);
    box.addcell(1, 1, "one");
    box.addcell(2, 2, "{\\b two}");
    box.addcell(3, 1, "outside");
    box.SelectAll();
    box.finishTable();
    EXPECT_EQ(text(), "a<plan|C:\\a b.pdf>") << "not in place of a link";
    box.SelectEnd();
    box.finishTable();
    const std::string expected = "a<plan|C:\\a b.pdf> / [cell 1]one / [cell 2] / [cell 1] / [cell 2][b]two[] / ";
    EXPECT_EQ(text(), expected);
    const std::string rtf = box.TextRTF();
    box.setTextRTF(rtf);
    EXPECT_EQ(box.TextRTF(), rtf);
}

TEST_F(Box, UndoStopsWhereTheUserLookedAtAnotherView) {
    QTest::keyClicks(&box.box(), "A sentence.");
    box.switchView(kLinksView);
    box.switchView(kEditView);
    QTest::keyClicks(&box.box(), " More");
    key(Qt::Key_Z, Qt::ControlModifier);
    EXPECT_EQ(text(), "A sentence.");
}

TEST_F(Box, LoadedTextTakesTheSizeOfTheBox) {
    load("\\fs60 large " + std::string(kLink));
    EXPECT_EQ(text(), "large <plan|C:\\a b.pdf>");
}

TEST_F(Box, TheWheelChangesNothingInTheText) {
    box.switchView(kPreview);
    QWheelEvent zoom({5, 5}, {5, 5}, {}, {0, 600}, Qt::NoButton, Qt::ControlModifier, Qt::NoScrollPhase, false);
    QApplication::sendEvent(box.box().viewport(), &zoom);
    box.switchView(kEditView);
    key(Qt::Key_A);
    EXPECT_EQ(text(), "a");
}

TEST_F(Box, TheToolbarColoursTheSelectionOnlyAfterOK) {
    load("word");
    box.SelectAll();
    const auto buttons = box.findChildren<QToolButton*>();
    const auto colour = std::ranges::find(buttons, "Text Colour", &QToolButton::toolTip);
    ASSERT_NE(colour, buttons.end());
    for (const auto& [way, expected] : {std::pair("Cancel", 0), {"OK", 0x336699}}) {
        inDialog([way](QWidget& form) {
            dynamic_cast<colSelect&>(form).changeCol(0x336699);
            press(form, way);
        });
        (*colour)->click();
        EXPECT_EQ(box.SelColor(), expected) << way;
    }
}

TEST(BoxOnAForm, TabLeavesTheTextInOneStepAndTheToolbarIsOneStop) {
    QWidget form;
    QLineEdit before, behind;
    fernBox box;
    auto* column = new QVBoxLayout(&form);
    for (QWidget* field : std::initializer_list<QWidget*>{&before, &box, &behind}) column->addWidget(field);
    box.setEditor(true);
    form.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&form));
    const auto press = [](Qt::Key key) {
        QTest::keyClick(QApplication::focusWidget(), key);
        return QApplication::focusWidget();
    };
    before.setFocus();
    EXPECT_EQ(press(Qt::Key_Tab), &box.box());
    EXPECT_EQ(press(Qt::Key_Tab), &behind);
    EXPECT_EQ(press(Qt::Key_Backtab), &box.box());
    EXPECT_EQ(press(Qt::Key_Backtab)->toolTip(), "Italic");
    EXPECT_EQ(press(Qt::Key_Left)->toolTip(), "Bullet");
    EXPECT_EQ(press(Qt::Key_Right)->toolTip(), "Italic");
    EXPECT_EQ(press(Qt::Key_Right)->toolTip(), "Bold");
    EXPECT_EQ(press(Qt::Key_Tab), &box.box());
    EXPECT_EQ(press(Qt::Key_Backtab)->toolTip(), "Bold");
    EXPECT_EQ(press(Qt::Key_Backtab), box.findChild<ui::TabStrip*>());
    EXPECT_EQ(press(Qt::Key_Backtab), &before);
}

TEST(BoxOnADesktop, ShowsItsTextLargerWhereTheLettersAreAndStoresTheSame) {
    const auto restore = qScopeGuard([usual = QApplication::font()] { QApplication::setFont(usual); });
    const auto shownWith = [](int points) {
        QApplication::setFont(QFont(QApplication::font().family(), points));
        fernBox box;
        box.show();
        QTest::keyClicks(&box.box(), "Words");
        return std::pair(box.box().cursorRect().height(), box.TextRTF());
    };
    const auto usual = shownWith(9), large = shownWith(18);
    EXPECT_NEAR(large.first, 2 * usual.first, 3);
    EXPECT_EQ(large.second, usual.second);
}
