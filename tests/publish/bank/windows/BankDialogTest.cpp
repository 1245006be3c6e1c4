#include "publish/bank/windows/BankDialog.h"

#include <gtest/gtest.h>

#include <QContextMenuEvent>

#include "publish/bank/windows/QuestionEditors.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"

using namespace modAssessment;
using questions::Answer;

namespace {

using Work = std::function<void(QWidget&)>;

ui::ListView& listOf(QWidget& form) {
    return *form.findChild<ui::ListView*>();
}

// A ticked row starts with "+".
std::string rowsOf(QWidget& form) {
    const ui::ListView& list = listOf(form);
    std::string rows;
    for (int row = 1; row <= list.count(); ++row) {
        rows += (list.isChecked(row) ? "+" : "") + list.cell(row, 0) + "|" + list.cell(row, 1) + "|" +
                list.cell(row, 2) + "\n";
    }
    return rows;
}

void enter(QWidget& editor, const char* field, const char* text) {
    fieldOf<ui::TextBox>(editor, field).setText(text);
}

// Chooses from the popup of the tabs, as the Menu key opens it.
void onTab(QWidget& editor, int tab, const char* command) {
    auto* const tabs = editor.findChild<ui::TabStrip*>();
    tabs->select(tab);
    QContextMenuEvent key(QContextMenuEvent::Keyboard, {}, tabs->mapToGlobal(QPoint()));
    QApplication::sendEvent(tabs, &key);
    auto* const menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
    ASSERT_TRUE(menu);
    menu->setActiveAction(&itemOf(*menu, command));
    QTest::keyClick(menu, Qt::Key_Return);
    EXPECT_EQ(tabs->selected(), 1);
}

Work withOptions(const char* question, std::vector<const char*> options) {
    return [=](QWidget& editor) {
        enter(editor, "Question", question);
        auto* const tabs = editor.findChild<ui::TabStrip*>();
        for (const char* const& option : options) {
            if (&option != &options.front()) onTab(editor, 1, "Add Item");
            tabs->select(tabs->count());
            enter(editor, "Option", option);
        }
    };
}

void add(QWidget& form, int type, const Work& work, const char* end = "OK") {
    inDialog([&](QWidget& chooser) {
        chooser.findChildren<QRadioButton*>()[type]->click();
        press(chooser, "OK");
        inDialog([&](QWidget& editor) {
            EXPECT_EQ(editor.windowTitle(), "Add Item");
            work(editor);
            press(editor, end);
        });
    });
    press(form, "Add");
}

void edit(QWidget& form, int row, const Work& work, const char* end = "OK") {
    inDialog([&](QWidget& editor) {
        EXPECT_EQ(editor.windowTitle(), "Edit Item");
        work(editor);
        press(editor, end);
    });
    listOf(form).select(row);
    listOf(form).setFocus();
    QTest::keyClick(&listOf(form), Qt::Key_Return);
}

class BankDialog : public testing::Test {
  protected:
    // True when the dialog says that the bank has changed.
    bool workOn(const Work& work, const char* end = "OK") {
        inDialog([&](QWidget& form) { work(form), press(form, end); });
        cvAssessment form(bank);
        return modVorl::DisplayModal(form);
    }

    Bank bank;
    ScriptedQuestions user;
};

}  // namespace

TEST_F(BankDialog, EveryQuestionKeepsItsOwnAnswers) {
    EXPECT_TRUE(workOn([&](QWidget& form) {
        add(form, 1, withOptions(" Colour? ", {"", "red", "blue", "grey"}));
        add(form, 2, withOptions("Tool?", {"saw"}));
        add(form, 4,
            [](QWidget& editor) { enter(editor, "Question", "Fire"), enter(editor, "Missing Words", " exit "); });
        add(form, 3, withOptions("Safe?", {"yes", "no"}));
        edit(form, 1, [](QWidget& editor) {
            onTab(editor, 4, "Remove Item");
            onTab(editor, 3, "Insert Item");
            auto* const tabs = editor.findChild<ui::TabStrip*>();
            QTest::mousePress(tabs, Qt::RightButton, {}, tabs->tabRect(2).center());  // selects, as a left click does
            QTest::mouseRelease(tabs, Qt::RightButton);
            enter(editor, "Option", "green");
            editor.findChild<QCheckBox*>()->click();
        });
        listOf(form).select(3);
        QTest::keyClick(&listOf(form), Qt::Key_Space);
        edit(form, 3, [](QWidget& editor) {
            EXPECT_TRUE(editor.findChild<QCheckBox*>()->isChecked());
            enter(editor, "Question", "Fire ...");
        });
        EXPECT_EQ(listOf(form).cell(2, 2), "Select from List");
        listOf(form).select(2);
        user.expect("Confirm Delete|Are you sure you want to remove this Question?", Answer::Yes);
        press(form, "Delete");
        EXPECT_EQ(rowsOf(form), "+Q1|Colour?|Multiple Choice\n+Q2|Fire ...|Missing Word\nQ3|Safe?|True or False\n");
        user.expect("2 is a very small number", Answer::No);
        press(form, "Export");
    }));
    EXPECT_EQ(bank.garrAssessQuestions, Questions({{"Colour?", 1, true}, {"Fire ...", 4, true}, {"Safe?", 3, false}}));
    EXPECT_EQ(bank.garrAssessOptions,
              Options({{"", 0, 1}, {"red", 0, 1}, {"green", 0, 1}, {"blue", 0, 1}, {"yes", 0, 3}, {"no", 0, 3}}));
    EXPECT_EQ(bank.garrAssessWords, Words({{" exit ", 2}}));
}

TEST_F(BankDialog, CancelChangesNothingAtAnyLevel) {
    const Bank before = bank = {{{"Why?", 1, false}, {"What?", 4, false}}, {{"a", 0, 1}, {"b", 0, 1}}, {{"word", 2}}};
    EXPECT_FALSE(workOn([&](QWidget& form) {
        inDialog([](QWidget& chooser) { chooser.findChildren<QRadioButton*>()[1]->click(), press(chooser, "Cancel"); });
        press(form, "Add");
        add(form, 1, withOptions("New?", {"c"}), "Cancel");
        edit(form, 1, withOptions("Other?", {"c", "d"}), "Cancel");
        edit(
            form, 2, [](QWidget& editor) { enter(editor, "Missing Words", "other"); }, "Cancel");
        user.expect("Confirm Delete", Answer::No);
        press(form, "Delete");
    })) << "OK without a change";
    EXPECT_FALSE(workOn([](QWidget& form) { edit(form, 1, withOptions("Other?", {"c"})); }, "Cancel"));
    EXPECT_FALSE(gCompare_Assessments(before, bank));
}

TEST_F(BankDialog, AnOnlyOptionThatIsEmptiedStaysEmpty) {
    bank = {{{"Why?", 1, false}, {"How?", 1, false}}, {{"a", 0, 1}, {"b", 0, 2}}};
    EXPECT_TRUE(workOn([](QWidget& form) {
        edit(form, 1, [](QWidget& editor) { enter(editor, "Option", ""); });
        edit(form, 2, [](QWidget& editor) { onTab(editor, 1, "Remove Item"); });
    }));
    EXPECT_EQ(bank.garrAssessOptions, Options({{"", 0, 2}, {"", 0, 1}}));
}

TEST_F(BankDialog, IsEmptyAtEveryOpening) {
    for (int opening = 0; opening < 2; ++opening) {
        inDialog([](QWidget& form) {
            EXPECT_EQ(rowsOf(form), "<No Questions Defined>||\n");
            for (const char* each : {"Edit", "Delete", "Export"}) EXPECT_FALSE(buttonOf(form, each)->isEnabled());
            listOf(form).setFocus();
            QTest::keyClick(&listOf(form), Qt::Key_Return);
            EXPECT_TRUE(form.isVisible());
            add(form, 1, withOptions("Why?", {"a"}));
            EXPECT_FALSE(buttonOf(form, "Export")->isEnabled()) << "none is live";
            press(form, "OK");
        });
        EXPECT_TRUE(gDisplayAssessmentDetails("", ""));
    }
}

TEST_F(BankDialog, ThePlaceholderOfAnEmptiedListHasNoCheckBox) {
    bank = {{{"Why?", 1, true}}, {{"a", 0, 1}}};
    user.expect("Confirm Delete", Answer::Yes);
    EXPECT_TRUE(workOn([](QWidget& form) {
        press(form, "Delete");
        EXPECT_FALSE(listOf(form).topLevelItem(0)->data(0, Qt::CheckStateRole).isValid());
    }));
    EXPECT_FALSE(gCompare_Assessments(bank, {}));
}

TEST_F(BankDialog, TheEditorsStayOpenUntilNothingIsMissing) {
    const auto refuses = [&](ui::Dialog& form, const char* request) {
        user.expect(request);
        press(form, "OK");
        EXPECT_EQ(form.tag, "");
    };
    cvAssessment2 chooser;
    refuses(chooser, "No Question Type selected.");
    Draft draft;
    cvAssessment3 options(draft);
    enter(options, "Question", "  ");
    refuses(options, "Please provide a question");
    cvAssessment4 word(draft);
    refuses(word, "Please provide a question");
    enter(word, "Question", "What?");
    enter(word, "Missing Words", "  ");
    refuses(word, "Please provide an answer");
    EXPECT_EQ(draft.question.Text, "");
}
