// The command Text Find & Replace, with its two dialogs.
#include <gmock/gmock.h>

#include "editor/words/windows/TextAtHand.h"
#include "tests/editor/words/windows/InCourse.h"
#include "tests/support/RichTexts.h"

using questions::Answer;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class FindDialog : public InCourse {
  protected:
    void find(const std::function<void(QWidget&)>& work) {
        inDialogs({work});
        command("Text Find & Replace").trigger();
    }
    static void fill(QWidget& form, const QString& wanted, const QString& replacement) {
        fieldOf<QComboBox>(form, "Find What").setEditText(wanted);
        fieldOf<QComboBox>(form, "Replace With").setEditText(replacement);
    }
};

}  // namespace

TEST_F(FindDialog, ReplacesAllByKeyboardAndTheWindowShowsIt) {
    emit tree().nodeClick(3);
    project.bAutoSaveDue = true;
    user.expect("No Text to find.").expect("No Text to replace with.").expect("make 29 replacements", Answer::Yes);
    find([&](QWidget& form) {
        key(Qt::Key_Return);
        type(" teh ");
        key(Qt::Key_Return);
        type(" and ");
        key(Qt::Key_Tab);
        key(Qt::Key_Down);  // Current Section
        for (int i = 0; i < 4; ++i) key(Qt::Key_Tab);
        key(Qt::Key_Space);
        EXPECT_FALSE(project.bProjectChanged);
        key(Qt::Key_Tab);
        EXPECT_EQ(QApplication::focusWidget(), buttonOf(form, "Ok"));
        key(Qt::Key_Return);
    });
    EXPECT_TRUE(project.bProjectChanged);
    EXPECT_FALSE(project.bAutoSaveDue);
    EXPECT_EQ(tree().text(3), "Welcome and");
    EXPECT_THAT(window.findChildren<fernBox*>(), testing::Contains(testing::Truly([](const fernBox* box) {
                    return box->isVisible() && box->Text().contains("shows how. and");
                })));

    find([](QWidget& form) {
        EXPECT_EQ(fieldOf<QComboBox>(form, "Find What").itemText(0), "teh");
        EXPECT_EQ(fieldOf<QComboBox>(form, "Find What").currentText(), "");
        key(Qt::Key_Escape);
    });
    EXPECT_EQ(window.open().searches.iReplaceScope, kCurrentSection);
}

TEST_F(FindDialog, OnlyOkStores) {
    const auto afterTheQuestion = [&](const std::function<void(QWidget&)>& end) {
        return [&, end](QWidget& form) {
            user.expect("lose your changes", Answer::No).expect("lose your changes", Answer::Yes);
            end(form);
            EXPECT_TRUE(form.isVisible());
            end(form);
        };
    };
    const std::function<void(QWidget&)> ends[] = {[](QWidget& form) { press(form, "Cancel"); },
                                                  afterTheQuestion([](QWidget&) { key(Qt::Key_Escape); }),
                                                  afterTheQuestion([](QWidget& form) { form.close(); })};
    for (const auto& end : ends) {
        user.expect("make 2 replacements", Answer::Yes);
        find([&](QWidget& form) {
            fill(form, "teh", "the");
            press(form, "Replace All");
            end(form);
        });
        EXPECT_TRUE(project == before);
    }
    EXPECT_THAT(window.open().searches.arrReplaceHistory, ElementsAre(u"the"));
}

TEST_F(FindDialog, NoLeavesAllAsItWasBeforeThatRun) {
    user.expect("make 2", Answer::No).expect("make 1", Answer::Yes).expect("make 2", Answer::No);
    find([](QWidget& form) {
        for (const char* wanted : {"teh", "Safe", "teh"}) {
            fill(form, wanted, "Well");
            EXPECT_EQ(buttonOf(form, "Ok")->isEnabled(), fieldOf<QComboBox>(form, "Find What").count() > 0);
            press(form, "Replace All");
        }
        press(form, "Ok");
    });
    EXPECT_EQ(project.arrPageIndex[0].Title, "Well at Work teh");
    EXPECT_THAT(window.open().searches.arrSearchHistory, ElementsAre(u"Safe"));
}

TEST_F(FindDialog, StepsThroughTheHits) {
    RichText text = RichText::fromText(std::u16string(3000, '\n'));
    text.paragraphs.front().runs = {richtext::link(u"teh plan", u"teh.pdf"), {u" Teh"}};
    text.paragraphs.back().runs = {{u"far down: TEH"}};
    project.recProject.stFrontDescription = text.toRtf();
    window.open().searches.iReplaceScope = kCurrentProject;
    const auto title = [](QWidget& form) {
        EXPECT_EQ(form.windowTitle(), "Replacing...\"teh\" WITH \"the\"");
        EXPECT_EQ(QGuiApplication::overrideCursor(), nullptr) << "the hourglass of the search rests meanwhile";
        press(form, "Skip");
    };
    const auto description = [](QWidget& form) {
        EXPECT_EQ(selectedIn(form), "teh");
        press(form, "Replace");
        EXPECT_EQ(selectedIn(form), "Teh");
        key(Qt::Key_Return);
        EXPECT_EQ(selectedIn(form), "TEH");
        const TextView& box = shownText(form);
        EXPECT_TRUE(box.isReadOnly());
        EXPECT_TRUE(QTest::qWaitFor([&] { return box.viewport()->rect().contains(box.cursorRect().center()); }));
        key(Qt::Key_Tab);
        key(Qt::Key_Space);
    };
    const auto section = [&](QWidget& form) {
        const std::function<void()> ends[] = {[&] { press(form, "Cancel"); }, [&] { form.close(); },
                                              [] { key(Qt::Key_Escape); }};
        for (const auto& end : ends) {
            EXPECT_TRUE(form.isVisible());
            const bool isLast = &end == &ends[2];
            user.expect("Cancel Search|Do you wish to finish", isLast ? Answer::Yes : Answer::No);
            end();
        }
    };
    find([&](QWidget& form) {
        fill(form, "teh", "the");
        inDialogs({title, description, section});
        press(form, "Find");
        press(form, "Ok");
    });
    EXPECT_EQ(project.arrPageIndex[0].Title, "Safe at Work teh");
    EXPECT_THAT(richtext::shown(RichText::fromRtf(project.recProject.stFrontDescription)),
                testing::AllOf(testing::StartsWith("<the plan|teh.pdf> Teh /"), testing::EndsWith("far down: the")));
    EXPECT_EQ(project.arrPageIndex[1], before.arrPageIndex[1]);
}

TEST(TextAtHand, SelectsTheHitAmongLinksBulletsAndTables) {
    richtext::Draw draw(26);
    TextAtHand box;
    box.show();
    for (int round = 0; round < 100; ++round) {
        const EditedText text(draw.richText().toRtf(), TextKind::Rich);
        for (const int start : text.value().findAll(u"Z", richtext::kSkipTargets | richtext::kMatchCase)) {
            box.point(text, {start, 1});
            ASSERT_EQ(box.box().textCursor().selectedText(), "Z") << richtext::shown(text.value());
        }
    }
}
