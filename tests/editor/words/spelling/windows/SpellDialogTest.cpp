// The spell checks of a project's window, with their dialog.
#include <gmock/gmock.h>

#include <QListWidget>

#include "editor/panels/windows/fields/Tabs.h"
#include "editor/project/WindowSlots.h"
#include "editor/words/spelling/Proofreader.h"
#include "editor/words/spelling/windows/SpellCommands.h"
#include "tests/editor/words/spelling/WithoutDictionary.h"
#include "tests/editor/words/windows/InCourse.h"
#include "tests/support/RichTexts.h"

namespace {

class SpellDialog : public InCourse {
  protected:
    void check(std::deque<std::function<void(QWidget&)>> works) {
        inDialogs(std::move(works));
        command("Spell Checker").trigger();
        EXPECT_FALSE(modForms::IsWindowBusy(window.open().slot));
    }
    static QString changeTo(const QWidget& form) { return fieldOf<QLineEdit>(form, "Change to").text(); }
};

}  // namespace

TEST_F(SpellDialog, IsWorkedThroughByKeyboard) {
    project.arrPageIndex[0].Title = "We recieve \xFE\xFE\xFE color teh qqz";
    check({[&](QWidget& form) {
        EXPECT_EQ(form.windowTitle(), "Spell Checker (Project Title)");
        EXPECT_TRUE(modForms::IsWindowBusy(window.open().slot));
        EXPECT_EQ(selectedIn(form), "recieve");
        key(Qt::Key_Return);

        EXPECT_EQ(changeTo(form), "þþþ");
        EXPECT_EQ(fieldOf<QListWidget>(form, "Suggestions").item(0)->text(), "(no suggestions)");
        key(Qt::Key_Delete);
        key(Qt::Key_Return);

        QListWidget& list = fieldOf<QListWidget>(form, "Suggestions");
        key(Qt::Key_Tab);
        key(Qt::Key_Down);
        EXPECT_EQ(changeTo(form), list.item(1)->text());
        key(Qt::Key_Tab);
        key(Qt::Key_Space);  // Ignore

        type("too");
        for (int i = 0; i < 5; ++i) key(Qt::Key_Tab);
        key(Qt::Key_Space);  // Change All
        press(form, "Add");
    }});
    EXPECT_EQ(tree().text(1), "We receive  color too qqz");
    EXPECT_EQ(tree().text(3), "Welcome too");
    EXPECT_TRUE(project.bProjectChanged);
    EXPECT_EQ(files::read(spelling::userWordsFile()), "qqz\n");
}

TEST_F(SpellDialog, CancelEndsTheWalkAndKeepsTheCorrections) {
    check({[](QWidget& form) { press(form, "Cancel"); }});
    check({[](QWidget& form) { press(form, "Ignore All"); }});
    EXPECT_TRUE(project == before);

    const std::function<void(QWidget&)> ends[] = {[](QWidget&) { key(Qt::Key_Escape); },
                                                  [](QWidget& form) { form.close(); }};
    for (const auto& end : ends) {
        project.arrPageIndex[0].Title = "recieve teh";
        check({[&](QWidget& form) {
            press(form, "Change");
            end(form);
        }});
        EXPECT_EQ(tree().text(1), "receive teh");
    }
}

TEST_F(SpellDialog, LeavesTheKeyboardInTheTextOfItsTab) {
    activate();
    emit tree().nodeClick(sample.entryOf(MCQ) + 1);
    for (auto* tabs : window.findChildren<ItemStrip*>()) {
        if (tabs->isVisible()) QTest::mouseClick(tabs, Qt::LeftButton, {}, tabs->tabRect(2).center());
    }
    type(" before");
    check({[](QWidget& form) { press(form, "Cancel"); }});
    activate();
    type(" and after");
    EXPECT_THAT(items::at(project.arrMCQItems, 1, 3)->stText, testing::EndsWith(" before and after"));
}

TEST_F(SpellDialog, HaltEndsTheWalkAndKeepsTheCorrections) {
    user.expect("Do you want to halt this count?", questions::Answer::Yes);
    check({[&](QWidget& form) {
        type("too");
        press(form, "Change All");
        press(window, "Halt");
    }});
    EXPECT_EQ(tree().text(1), "Safe at Work too");
    EXPECT_EQ(tree().text(2), "Unit 1: Basics teh");
}

TEST_F(SpellDialog, OnlyARichTextTakesEveryCharacter) {
    project.recProject.stFrontTitle = "";
    const auto change = [](QWidget& form) {
        QLineEdit& box = fieldOf<QLineEdit>(form, "Change to");
        box.insert("5 Ω");
        EXPECT_TRUE(QTest::qWaitFor([&] { return box.text().startsWith('5'); }));
        press(form, "Change");
    };
    check({change, change, [](QWidget& form) { press(form, "Cancel"); }});
    EXPECT_EQ(project.arrPageIndex[0].Title, "Safe at Work 5 ?");
    EXPECT_TRUE(RichText::fromRtf(project.recProject.stFrontDescription).text().ends_with(u"minutes. 5 Ω"));
}

TEST_F(SpellDialog, DoesNotComeWithoutADictionary) {
    const WithoutDictionary none;
    user.expect("hunspell-en-gb");
    check({});
    EXPECT_TRUE(project == before);
}

TEST_F(SpellDialog, TheCheckOfTheCopyKeepsTheFormattingAndComesBack) {
    project = {};
    project.arrPageIndex.append({.Title = "The root alone", .Changed = true});
    RichText text;
    text.paragraphs = {{{{u"recieve", {.bold = true}}, {u" "}, richtext::link(u"it", u"it.pdf")}}};
    project.recProject.stFrontDescription = text.toRtf();
    Proofreader reader;

    inDialogs({[](QWidget& form) { press(form, "Ignore"); }});
    DoSpellChecker(window, reader);
    EXPECT_FALSE(project.bProjectChanged);
    EXPECT_TRUE(project.arrPageIndex[0].Changed);

    inDialogs({[&](QWidget& form) {
        EXPECT_EQ(form.windowTitle(), "Check Spelling");
        EXPECT_FALSE(buttonOf(window, "Halt")->isVisible());
        press(form, "Change");
    }});
    DoSpellChecker(window, reader);
    EXPECT_EQ(richtext::shown(RichText::fromRtf(project.recProject.stFrontDescription)), "[b]receive[] <it|it.pdf>");
    EXPECT_TRUE(project.bProjectChanged);
}
