// The Preview tab and the command Preview Project, with the sample course in the real browser.
#include <gmock/gmock.h>

#include <QMdiArea>
#include <QMdiSubWindow>

#include "designs/CourseSettings.h"
#include "document/ProjectFile.h"
#include "editor/panels/ItemCommands.h"
#include "editor/panels/windows/fields/Tabs.h"
#include "editor/project/WindowSlots.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/tree/TreeCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InBrowser.h"
#include "tests/support/InDialog.h"
#include "tests/support/Narration.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

using questions::Answer;
using testing::HasSubstr;

namespace {

const std::string kPageText = "mainFrame.document.readyState == 'complete' && mainFrame.document.body.innerText";

// What pages write to their console, and the files that they miss.
class Complaints {
  public:
    Complaints() {
        heard.clear();
        former_ = qInstallMessageHandler([](QtMsgType, const QMessageLogContext& from, const QString& text) {
            if (from.category == std::string("js") || text.startsWith("The preview"))
                heard.push_back(text.toStdString());
        });
    }
    ~Complaints() { qInstallMessageHandler(former_); }
    static inline std::vector<std::string> heard;

  private:
    QtMessageHandler former_;
};

class Preview : public InFrame {
  protected:
    Preview() { window = &opened("Safety"); }
    ~Preview() override {
        frame.reset();
        garrClip = {};
    }
    cvMain& opened(const std::string& name) {
        const std::string file = sample.makeFolder("C:\\Courses\\" + name + "\\").Root + name + ".qx6";
        files::write(file, writeProject(sample.project)).orThrow();
        modForms::OpenFile(file);
        return dynamic_cast<cvMain&>(*frame->findChild<QMdiArea*>()->currentSubWindow()->widget());
    }

    Project& project() { return window->open().project; }
    ui::TabStrip& tabs() {
        const auto all = window->findChildren<ui::TabStrip*>();
        return **std::ranges::find(all, "Edit", [](const QTabBar* strip) { return plain(strip->tabText(0)); });
    }
    ui::Browser& browser() { return *window->findChild<ui::Browser*>(); }
    void click(int entry) { emit window->findChild<CourseTree*>()->nodeClick(entry + 1); }
    void preview(int entry) {
        click(entry);
        tabs().select(2);
    }
    testing::AssertionResult shows(const std::string& text) { return comesTo(browser(), kPageText, text); }

    QAction& item(const QString& caption) {
        QList<QAction*> items = window->findChild<CourseTree*>()->actions();
        for (const QMenu* menu : window->menus()) items += menu->actions();
        for (qsizetype i = 0; plain(items.at(i)->text()) != caption; ++i) {
            if (items[i]->menu()) items += items[i]->menu()->actions();
        }
        return **std::ranges::find(items, caption, [](const QAction* each) { return plain(each->text()); });
    }
    // Presses Ctrl+P, and works in the window that comes.
    void inFullPreview(const std::function<void(QWidget&, ui::Browser&)>& work) {
        activate();
        inDialog([&](QWidget& form) {
            work(form, *form.findChild<ui::Browser*>());
            EXPECT_TRUE(comesTrue([&] { return form.isHidden(); }));
            form.hide();
        });
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_P, Qt::ControlModifier);
    }
    // Pushes Halt as soon as the next build lets events run.
    void haltSoon() {
        user.expect("Do you want to halt this count?", Answer::Yes);
        auto* const waiting = new QTimer(window);
        QObject::connect(waiting, &QTimer::timeout, [this, waiting] {
            if (!window->findChild<QProgressBar*>() || !buttonOf(*window, "Halt")->isVisible()) return;
            waiting->stop();
            EXPECT_TRUE(modForms::IsWindowBusy(window->open().slot));
            press(*window, "Halt");
        });
        waiting->start(0);
    }

    SampleCourse sample;
    ScriptedQuestions user;
    cvMain* window = nullptr;
};

}  // namespace

TEST_F(Preview, FollowsTheTreeThroughEveryKindOfPage) {
    const Complaints complaints;
    const WId before = frame->winId();
    preview(0);
    EXPECT_TRUE(shows("What everybody in the workshop should know"));
    for (int entry = 1; entry <= project().arrPageIndex.upperBound(); ++entry) {
        click(entry);
        const PageEntry& selected = project().arrPageIndex[entry];
        const bool isSection = selected.Kind == SECTION_ENTRY;
        EXPECT_TRUE(isSection ? comesTo(browser(), "location", "default.htm")
                              : shows(selected.TemplateType == FLASH ? "Unit 2" : selected.Title));
        EXPECT_EQ(noticeOf(browser()), isSection ? "Select a page in the course tree to preview it." : "");
    }
    EXPECT_THAT(complaints.heard, testing::IsEmpty());
    EXPECT_TRUE(window->findChild<CourseTree*>()->hasFocus());
    EXPECT_EQ(frame->winId(), before) << "the program's window was made anew";
    EXPECT_FALSE(project().bProjectChanged);
}

// A click on a section does that: it sets the zoom back while the page before it is still there.
TEST_F(Preview, ATimelineThatGetsNarrowerReportsNoError) {
    const Complaints complaints;
    preview(sample.entryOf(TIMELINE));
    ASSERT_TRUE(comesTo(browser(), "mainFrame.KQ_NS.find('.timeline path')", "SVG"));
    valueIn(browser(), "mainFrame.frameElement.style = 'flex: none; width: 355px; height: 999px'");
    EXPECT_TRUE(comesTo(browser(), "mainFrame.innerHeight < 900", "true")) << "the page fits its frame a moment later";
    EXPECT_THAT(complaints.heard, testing::IsEmpty());
}

TEST_F(Preview, ANarrowTabShowsTheWholeWidthOfTheDesignSmaller) {
    const auto isLaidOutAt = [&](int width) {
        return comesTo(browser(),
                       "innerWidth >= " + std::to_string(width) + " && innerWidth < " + std::to_string(width + 60),
                       "true");
    };
    preview(sample.entryOf(TEXTGRAPH));
    ASSERT_TRUE(shows("The workshop"));
    for (const int width : {900, 700}) {
        window->parentWidget()->resize(width, 500);
        ASSERT_TRUE(comesTrue([&] { return browser().width() < width * 3 / 4; }));
        EXPECT_TRUE(isLaidOutAt(800));
    }

    tabs().select(1);
    QImage top(1000, 60, QImage::Format_RGB32);
    top.fill(Qt::blue);
    ASSERT_TRUE(top.save(files::toMachine(window->open().ProjectFolder.ImagesSystem + "backgroundtop.jpg").c_str()));
    tabs().select(2);
    ASSERT_TRUE(shows("The workshop"));
    EXPECT_TRUE(isLaidOutAt(1000));

    window->parentWidget()->resize(2000, 500);
    EXPECT_TRUE(comesTo(browser(), "innerWidth > 1100 && devicePixelRatio == 1", "true"));
}

TEST_F(Preview, ShowsWhatIsChosenForTheWholeCourseAtOnce) {
    preview(sample.entryOf(MCQ));
    ASSERT_TRUE(shows("Smoke in the store"));
    const auto showsNext = [&](const std::string& expression, const std::string& text) {
        tabs().select(1);
        tabs().select(2);
        return comesTo(browser(), expression, text);
    };
    ColoursAndTexts chosen = coloursAndTextsOf(project());
    chosen.colours[1] = 0x0000FF;
    storeColoursAndTexts(project(), chosen);
    EXPECT_TRUE(showsNext("getComputedStyle(mainFrame.document.querySelector('h2')).color", "rgb(255, 0, 0)"));

    chosen.texts[ALT_PRINTPAGE] = "Seite drucken";
    storeColoursAndTexts(project(), chosen);
    EXPECT_TRUE(showsNext("document.body.innerHTML", "Seite drucken"));

    storeGlossary(project(), {Glossary::Own, "", {{"Ladder", "Leads up."}}});
    EXPECT_TRUE(
        showsNext("(x = new XMLHttpRequest, x.open('GET', 'glossary.xml', false), x.send(), x.response)", "Leads up."));
}

TEST_F(Preview, TheChooserOfTheResultsStartsAtTheCaseThatIsShown) {
    preview(sample.entryOf(MCQ));
    ASSERT_TRUE(shows("Raise the alarm"));
    valueIn(browser(), "course[0].get_score_raw = () => 1");
    click(sample.entryOf(QUIZRESULTS));
    ASSERT_TRUE(shows("You Scored 1 out of 5"));
    EXPECT_EQ(valueIn(browser(), "mainFrame.document.querySelector(':checked').nextSibling.data"), "Partial");
}

TEST_F(Preview, ShowsEditsAndCommandsAtOnce) {
    preview(2);
    click(3);
    const auto tools = {"Text Find  Replace", "Spell Checker", "Advanced Project Configuration"};
    for (const char* tool : tools) EXPECT_FALSE(item(tool).isEnabled());
    tabs().select(1);
    for (const char* tool : tools) EXPECT_TRUE(item(tool).isEnabled());
    auto& title = fieldOf<ui::TextBox>(*window, "1.2 Page Title");
    EXPECT_TRUE(title.isVisible());
    title.setText("Typed just now");
    tabs().select(2);
    EXPECT_TRUE(shows("(2/7)\nTyped just now"));

    item("Copy").trigger();
    click(sample.entryOf(MOVIE));
    item("Paste After").trigger();
    EXPECT_TRUE(shows("(1/7)\nA fire drill"));
    click(sample.entryOf(MOVIE) + 1);
    EXPECT_TRUE(shows("Your employer provides"));

    click(1);
    user.expect("", Answer::Yes);
    item("Delete Section").trigger();
    click(2);
    EXPECT_TRUE(shows("Watch how calmly"));

    item("Text only").trigger();
    EXPECT_EQ(tabs().selected(), 1) << "a new page is there to be filled";
}

TEST_F(Preview, PlaysTheSoundOfAPageUntilItIsLeft) {
    project().arrYOUTUBE[1].stAudio = "talk.mp3";  // whose page starts in another way
    const auto becomesAudible = [&](bool audible) {
        const auto all = browser().findChildren<QObject*>();
        const QObject* page =
            *std::ranges::find_if(all, [](QObject* each) { return each->inherits("QWebEnginePage"); });
        return comesTrue([&] { return page->property("recentlyAudible") == audible; });
    };
    for (const TemplateCode kind : {INTRO, YOUTUBE}) {
        preview(sample.entryOf(kind));
        EXPECT_TRUE(becomesAudible(true)) << kind;
        tabs().select(1);
        EXPECT_TRUE(becomesAudible(false)) << kind;
    }
}

TEST_F(Preview, SeeksInSoundsAndFilms) {
    for (const TemplateCode kind : {JUKEBOX, MOVIE}) {
        preview(sample.entryOf(kind));
        ASSERT_TRUE(shows(project().arrPageIndex[sample.entryOf(kind)].Title));
        EXPECT_TRUE(comesTo(browser(), "(player = mainFrame.KQ_NS.find('audio, video')).readyState > 0", "true"));
        valueIn(browser(), "player.currentTime = 3, player.play()");
        EXPECT_TRUE(comesTo(browser(), "player.ended && Math.round(player.played.start(0))", "3"));
    }
}

TEST_F(Preview, PlaysTheTakeThatHasReplacedASound) {
    for (const int seconds : {2, 9}) {
        narrate(window->open().ProjectFolder.ImagesUser + "talk.MP3", seconds);
        preview(sample.entryOf(JUKEBOX));
        EXPECT_TRUE(comesTo(browser(), "Math.round(mainFrame.document.querySelector('audio').duration)",
                            std::to_string(seconds)));
        tabs().select(1);
    }
}

TEST_F(Preview, APageThatHangsHoldsUpNoOther) {
    project().arrYOUTUBE[1].stEmbedCode = "<script>addEventListener('message', function () { for (;;); })</script>";
    preview(sample.entryOf(YOUTUBE));
    ASSERT_TRUE(shows("From the notice board"));
    valueIn(browser(), "mainFrame.postMessage('')");
    ASSERT_TRUE(comesTrue([&] { return valueIn(browser(), "1").isEmpty(); }));

    cvMain* const hanging = std::exchange(window, &opened("Other"));
    preview(3);
    EXPECT_TRUE(shows("Rights and duties"));
    window->closeNow();
    window = hanging;
    click(2);
    EXPECT_TRUE(shows("Welcome"));
}

TEST_F(Preview, TellsWhatIsMissing) {
    project().arrTEXTGRAPH[1].recImage.stFile = "gone.png";
    project().arrTEXT.clear();
    inDialog([](QWidget& list) {
        EXPECT_THAT(list.findChild<QPlainTextEdit*>()->toPlainText().toStdString(), HasSubstr("Rights and duties"));
        list.close();
    });
    preview(sample.entryOf(TEXT));
    EXPECT_EQ(noticeOf(browser()), "This page has no preview.");
    click(sample.entryOf(TEXTGRAPH));
    EXPECT_TRUE(shows("The workshop"));
    EXPECT_THAT(noticeOf(browser()), HasSubstr("gone.png"));
}

TEST_F(Preview, HaltLeavesTheEditTabAndTheNextPreviewIsWhole) {
    haltSoon();
    preview(2);
    EXPECT_EQ(tabs().selected(), 1);
    EXPECT_TRUE(window->findChild<EditingArea*>()->isVisible());
    haltSoon();
    item("Preview Project").trigger();  // would not return while it showed a window
    EXPECT_FALSE(modForms::IsWindowBusy(window->open().slot));
    preview(2);
    EXPECT_TRUE(shows("Welcome"));
}

TEST_F(Preview, TheWholeCourseRunsInItsOwnWindowAndTheTabIsRightAfterwards) {
    const Complaints complaints;
    preview(3);
    inFullPreview([&](QWidget&, ui::Browser& whole) {
        EXPECT_EQ(tabs().selected(), 1);
        ASSERT_TRUE(comesTo(whole, kPageText, "What everybody"));
        valueIn(whole, "cnav.NewSection(3)");
        EXPECT_TRUE(comesTo(whole, "document.body.innerText", "Page 1 of 6"));
        user.expect("exit the Module?");
        valueIn(whole, "cnav.course_close()");
    });
    EXPECT_THAT(files::read(window->open().WorkFolder.Root + "index.htm"), HasSubstr("movePage"));
    inFullPreview([](QWidget& form, ui::Browser& whole) {
        ASSERT_TRUE(comesTo(whole, kPageText, "What everybody"));
        QTest::keyClick(&whole, Qt::Key_Escape);  // as the engine does after one that has closed a drop-down list
        EXPECT_TRUE(form.isVisible());
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_X, Qt::AltModifier);
    });
    tabs().select(2);
    EXPECT_TRUE(shows("Rights and duties"));
    EXPECT_THAT(complaints.heard, testing::IsEmpty());
}

TEST_F(Preview, EscapeClosesTheTextOverAGraphicAndThenThePreview) {
    project().arrCLICKGRAPH[1].iPageStyle = 2;
    preview(sample.entryOf(CLICKGRAPH));
    ASSERT_TRUE(shows("Find the signs"));
    const QSignalSpy closing(&browser(), &ui::Browser::WindowClosing);
    const std::string overlay = "mainFrame.document.querySelector('[role=dialog]').className";
    valueIn(browser(), "mainFrame.document.querySelector('area').click()");
    ASSERT_TRUE(comesTo(browser(), overlay, "content"));
    browser().setFocus();
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Escape);
    EXPECT_TRUE(comesTo(browser(), overlay, "loading"));
    EXPECT_EQ(closing.count(), 0);
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Escape);
    EXPECT_TRUE(comesTrue([&] { return closing.count() == 1; }));
}

TEST_F(Preview, WhatIsTypedAfterwardsGoesWhereItWentBeforeAmongTwoProjects) {
    const Project untouched = project();
    cvMain& first = *std::exchange(window, &opened("Second"));
    click(3);
    auto& title = fieldOf<ui::TextBox>(*window, "1.2 Page Title");
    title.setFocus();
    title.setText("Before");
    title.end(false);
    QWidget otherProgram;
    otherProgram.show();
    inFullPreview([&](QWidget& form, ui::Browser&) {
        form.close();
        otherProgram.activateWindow();
    });
    activate();
    QTest::keyClicks(QApplication::focusWidget(), " and after");
    EXPECT_EQ(title.text(), "Before and after");
    EXPECT_TRUE(first.open().project == untouched);
}

TEST_F(Preview, AClickOnATabTakesTheKeyboardAlongAndBackToWhereItWas) {
    const auto press = [](QTabBar& strip, int tab) {
        QTest::mouseClick(&strip, Qt::LeftButton, {}, strip.tabRect(tab - 1).center());
    };
    const auto type = [](const char* text) { QTest::keyClicks(QApplication::focusWidget(), text); };
    activate();
    click(sample.entryOf(MCQ));
    const auto strips = window->findChildren<ItemStrip*>();
    press(**std::ranges::find_if(strips, &QWidget::isVisible), 3);
    type(" one");
    press(tabs(), 2);
    ASSERT_TRUE(browser().isAncestorOf(QApplication::focusWidget()));
    press(tabs(), 1);
    type(" two");
    press(tabs(), 2);
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_S, Qt::ControlModifier);
    type(" three");
    window->setFocus();
    press(tabs(), 2);
    press(tabs(), 1);
    type(" four");
    EXPECT_EQ(items::at(project().arrMCQItems, 1, 3)->stText, "Raise the alarm one two three four");

    press(tabs(), 2);
    click(3);
    press(tabs(), 1);
    type(" five");
    EXPECT_EQ(project().arrPageIndex[3].Title, "Rights and duties five");
}

TEST_F(Preview, TheHiddenItemShowsTheAccessibleVersion) {
    const Complaints complaints;
    QAction& hidden = item("Accessibility Preview Project");
    EXPECT_FALSE(hidden.isVisible());
    inDialog([&](QWidget& form) {
        ui::Browser& whole = *form.findChild<ui::Browser*>();
        EXPECT_TRUE(comesTo(whole, kPageText, "Unit 3: Quiz"));
        EXPECT_THAT(noticeOf(whole), HasSubstr("Talks and films"));
        valueIn(whole, "setActiveStyle('yellow'), mainFrame.document.querySelector('#listDiv1 a').click()");
        EXPECT_TRUE(comesTo(whole, "document.body.innerText", "Page 1 of 7"));
        EXPECT_TRUE(comesTo(whole, "getComputedStyle(mainFrame.document.body).backgroundColor", "255, 255, 153"));
        form.close();
    });
    hidden.trigger();
    EXPECT_TRUE(files::exists(window->open().AccessWorkFolder.Root + "glossaryAccess.htm"));
    preview(3);
    EXPECT_TRUE(shows("(2/7)\nRights and duties"));
    EXPECT_THAT(complaints.heard, testing::IsEmpty());
}

TEST_F(Preview, OnlyTheTabShowsAProjectWithAnEmptySection) {
    click(1);
    item("Insert Section After").trigger();
    user.expect("Project has at least one Section with no Pages.  Cannot Preview.");
    item("Preview Project").trigger();
    user.expect("Cannot Preview.");
    item("Accessibility Preview Project").trigger();
    EXPECT_FALSE(files::exists(window->open().WorkFolder.Root + "index.htm"));
    preview(0);
    EXPECT_TRUE(shows("Unit 3"));
}
