#include "editor/words/windows/GlossaryDialog.h"

#include "editor/words/GlossaryWords.h"
#include "platform/ui/ItemViews.h"
#include "platform/ui/TextBox.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

ui::ListView& listOf(QWidget& form) {
    return *form.findChild<ui::ListView*>();
}

void typeWord(const char* caption, const std::string& word, const std::string& description) {
    inDialog([=](QWidget& form) {
        EXPECT_EQ(form.windowTitle(), caption);
        EXPECT_FALSE(buttonOf(form, "OK")->isEnabled());
        fieldOf<ui::TextBox>(form, "Word").setText(word);
        fieldOf<ui::TextArea>(form, "Description").setText(description);
        press(form, "OK");
    });
}

}  // namespace

TEST(GlossaryDialog, AddsChangesAndRemovesWords) {
    Glossary glossary{Glossary::Own};
    inDialog([](QWidget& form) {
        ui::ListView& list = listOf(form);
        for (const char* button : {"Change", "Remove", "Paste", "OK"})
            EXPECT_FALSE(buttonOf(form, button)->isEnabled());
        typeWord("Add Item", "gone", "");
        press(form, "Add");
        press(form, "Remove");
        EXPECT_EQ(list.cell(1, 0), "<None Set>");

        typeWord("Add Item", " <None Set> ", "Two\r\nlines");
        press(form, "Add");
        typeWord("Add Item", "1st", "to change");
        press(form, "Add");
        typeWord("Edit Item", "R&D", "changed");
        list.setFocus();
        QTest::keyClick(&list, Qt::Key_Return);
        EXPECT_TRUE(form.isVisible());
        EXPECT_EQ(list.selected(), 2);
        press(form, "OK");
    });
    EXPECT_TRUE(editGlossary(glossary));
    EXPECT_EQ(glossary.words, (modGlossary::Words{{"<None Set>", "Two\r\nlines"}, {"R&D", "changed"}}));
}

TEST(GlossaryDialog, ChecksTheAddressAndKeepsTheWordsInEveryMode) {
    ScriptedQuestions user;
    for (int i = 0; i < 3; ++i) user.expect("Please enter a valid Glossary Web Address.");
    Glossary glossary{Glossary::Own, "http://", {{"a", "1"}}};
    inDialog([](QWidget& form) {
        fieldOf<QComboBox>(form, "Glossary").setCurrentText("Glossary is an external file");
        for (const char* address : {"http://", "http://https://", "my words.htm", "words.htm"}) {
            fieldOf<ui::TextBox>(form, "File Name").setText(address);
            press(form, "OK");
        }
    });
    EXPECT_TRUE(editGlossary(glossary));
    EXPECT_EQ(glossary, (Glossary{Glossary::External, "words.htm", {{"a", "1"}}}));
}

TEST(GlossaryDialog, GivesAnAddressOneScheme) {
    const std::pair<const char*, const char*> kCases[] = {
        {"http://https://a.org/w.htm", "https://a.org/w.htm"},
        {"HTTP:// http://a.org/w.htm", "http://a.org/w.htm"},
        {"http://a.org/?from=http://b.org", "http://a.org/?from=http://b.org"},
        {"www.a.org/w.htm", "http://www.a.org/w.htm"},
        {"http://javascript://f()", "http://javascript://f()"},
    };
    for (const auto& [typed, stored] : kCases) {
        Glossary glossary{Glossary::External, "http://", {}};
        inDialog([&](QWidget& form) {
            fieldOf<ui::TextBox>(form, "File Name").setText(typed);
            press(form, "OK");
        });
        EXPECT_TRUE(editGlossary(glossary));
        EXPECT_EQ(glossary.address, stored);
    }
}

TEST(GlossaryDialog, CarriesAThousandWordsIntoAnotherProject) {
    Glossary first{Glossary::Own}, second{Glossary::Own};
    for (int i = 0; i < 1000; ++i) first.words.append({"word " + std::to_string(i), "its description"});
    inDialog([](QWidget& form) {
        press(form, "Copy");
        press(form, "Remove");
        press(form, "Cancel");
    });
    EXPECT_FALSE(editGlossary(first));
    inDialog([](QWidget& form) {
        press(form, "Paste");
        EXPECT_TRUE(buttonOf(form, "Change")->isEnabled());
        press(form, "OK");
    });
    EXPECT_TRUE(editGlossary(second));
    EXPECT_EQ(second.words.count(), 1000);
    EXPECT_TRUE(second == first);
    modGlossary::garrGlossaryCopy.clear();
}

TEST(GlossaryDialog, EscapeAndTheCloseBoxAskBeforeWordsAreLost) {
    using questions::Answer;
    ScriptedQuestions user;
    Glossary glossary{Glossary::Own};
    inDialog([](QWidget& form) { form.close(); });
    EXPECT_FALSE(editGlossary(glossary)) << "nothing has changed, so nothing is asked";

    user.expect("Add Item|", Answer::No).expect("Glossary Details|", Answer::No).expect("lose your", Answer::Yes);
    inDialog([](QWidget& form) {
        inDialog([](QWidget& entry) {
            QTest::keyClicks(&fieldOf<ui::TextBox>(entry, "Word"), "Hazard");
            QTest::keyClick(&entry, Qt::Key_Escape);
            press(entry, "OK");
        });
        press(form, "Add");
        form.close();
        EXPECT_TRUE(form.isVisible());
        EXPECT_EQ(listOf(form).cell(1, 0), "Hazard");
        QTest::keyClick(&form, Qt::Key_Escape);
    });
    EXPECT_FALSE(editGlossary(glossary));
    EXPECT_TRUE(glossary.words.empty());
}
