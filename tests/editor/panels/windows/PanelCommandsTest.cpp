// What the panels do beyond storing a field: menus, links, buttons, and the dialogs that these open.
#include "common/windows/FullSizeEditor.h"
#include "editor/panels/windows/fields/FileFields.h"
#include "editor/tree/TreeCommands.h"
#include "platform/files/Settings.h"
#include "platform/ui/ItemViews.h"
#include "tests/editor/panels/windows/InPanels.h"

namespace {

using questions::Answer;

class PanelCommands : public InPanels {
  public:
    ~PanelCommands() override { garrClip = {}; }

  protected:
    // The entries that show, those that are off in brackets.
    static std::string offered(ItemStrip& tabs) {
        emit tabs.mnuPop2.aboutToShow();
        std::string line;
        for (const QAction* item : tabs.mnuPop2.actions()) {
            const std::string word = plain(item->text()).section(' ', 0, 0).toStdString();
            if (item->isVisible() && !item->isSeparator()) line += item->isEnabled() ? word + " " : "(" + word + ") ";
        }
        return line;
    }
    static void choose(ItemStrip& tabs, const QString& entry) {
        emit tabs.mnuPop2.aboutToShow();
        for (QAction* item : tabs.mnuPop2.actions()) {
            if (plain(item->text()) == entry) item->trigger();
        }
    }
    // An item of the window's menus.
    void command(const QString& caption) {
        for (const QMenu* menu : window->menus()) {
            for (QAction* item : menu->actions()) {
                if (plain(item->text()) == plain(caption)) item->trigger();
            }
        }
        activate();
    }
    static void type(const QString& text) { QTest::keyClicks(QApplication::focusWidget(), text); }
    static void replaceAll(QWidget& form, const QString& wanted, const QString& replacement) {
        fieldOf<QComboBox>(form, "Find What").setEditText(wanted);
        fieldOf<QComboBox>(form, "Replace With").setEditText(replacement);
        press(form, "Replace All");
        press(form, "Ok");
    }
    // With a double click on the box.
    static void inFullSize(fernBox& box, const std::function<void(cvRTF_FullSize&)>& work) {
        inDialog([&](QWidget& form) { work(dynamic_cast<cvRTF_FullSize&>(form)); });
        emit box.DblClick();
    }
    std::string column(int number) {
        const ui::ListView& list = *visible<ui::ListView>().at(0);
        std::string cells;
        for (int row = 1; row <= list.count(); ++row) cells += list.cell(row, number) + " ";
        return cells;
    }
    QString fileShown() { return visible<FileField>().at(0)->findChild<QLineEdit*>()->text(); }
};

}  // namespace

TEST_F(PanelCommands, TheItemMenuActsOnTheSelectedTab) {
    show(MCQ);
    ItemStrip& tabs = labelled<ItemStrip>("Options");
    EXPECT_EQ(offered(tabs), "Add Insert Delete Cut Copy (Paste) Correct ");
    tabs.select(4);
    choose(tabs, "Correct Answer");
    EXPECT_TRUE(takeMark());
    EXPECT_EQ(tabs.selected(), 4);
    EXPECT_TRUE(tabs.tabIcon(2).isNull() && !tabs.tabIcon(3).isNull());
    choose(tabs, "Copy Item");
    EXPECT_FALSE(takeMark());
    choose(tabs, "Paste Item");
    EXPECT_EQ(labelled<ui::TextBox>("Option 4").text(), items::at(project().arrMCQItems, 1, 5)->stText);
    EXPECT_EQ(labelled<ui::ComboBox>("Number of Attempts").count(), 5);
    choose(tabs, "Add Item");
    EXPECT_EQ(labelled<ui::TextBox>("Option 6").text(), "");
    QContextMenuEvent click(QContextMenuEvent::Mouse, tabs.tabRect(2).center(), {});
    QCoreApplication::sendEvent(&tabs, &click);
    tabs.mnuPop2.close();
    EXPECT_EQ(tabs.selected(), 3);

    show(DRAGDROP);
    ItemStrip& columns = labelled<ItemStrip>("Column Headings");
    choose(columns, "Delete Item");
    EXPECT_EQ(offered(columns), "Add Insert (Delete) ");
    EXPECT_EQ(labelled<ui::ComboBox>("Correct Column").count(), 1);
    EXPECT_EQ(offered(labelled<ItemStrip>("Drag Items")), "Add Insert Delete Cut Copy (Paste) ");
    QContextMenuEvent key(QContextMenuEvent::Keyboard, {}, {});
    QCoreApplication::sendEvent(&columns, &key);
    EXPECT_TRUE(columns.mnuPop2.isVisible());
}

TEST_F(PanelCommands, AClickOnATabTakesTheKeyboardFromTheTreeIntoTheFirstTextOfItsFrame) {
    const struct {
        TemplateCode code;
        const char *strip, *box;
    } cases[] = {{MCQ, "Options", "Option 2"},
                 {CLICKGRAPH, "Hot Details", "Display Text: 2"},
                 {DRAGDROP, "Column Headings", "Column 2 Heading"},
                 {DRAGDROP, "Drag Items", "Drag item: 2"},
                 {SELECTLIST, "Feedback", "Incorrect Feedback"},
                 {QUIZRESULTS, "Result", "Page Text (Partial Correct)"},
                 {YOUTUBE, "Text", "Text (Left)"}};
    activate();
    for (const auto& [code, strip, box] : cases) {
        show(code);
        window->setFocus();
        auto& tabs = labelled<ui::TabStrip>(strip);
        QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(1).center());
        ASSERT_EQ(QApplication::focusWidget(), &labelled<QWidget>(box)) << box;
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Delete);
        EXPECT_FALSE(takeMark()) << box;
        QTest::keyClicks(QApplication::focusWidget(), "x");
        EXPECT_TRUE(takeMark()) << box;
    }
}

TEST_F(PanelCommands, WhatIsTypedAfterACommandGoesIntoTheNewItemPageOrSection) {
    activate();
    show(MCQ);
    window->setFocus();
    choose(labelled<ItemStrip>("Options"), "Add Item");
    type("All of them");
    EXPECT_EQ(labelled<ui::TextBox>("Option 5").text(), "All of them");

    const QMenu &sections = *window->menus().at(1), &pages = *window->menus().at(2);
    for (QAction* command : {sections.actions().at(1), pages.actions().at(1)->menu()->actions().front()}) {
        showEntry(1);
        window->setFocus();
        command->trigger();
        type("New one");
        EXPECT_EQ(project().arrPageIndex[window->open().selected].Title, "New one") << command->text().toStdString();
    }
}

TEST_F(PanelCommands, WhatIsTypedAfterACommandOfTheMenusGoesWhereItWentBefore) {
    const auto escape = [](QWidget& form) { QTest::keyClick(&form, Qt::Key_Escape); };
    const std::pair<const char*, std::function<void(QWidget&)>> commands[] = {
        {"Advanced Project Configuration", escape},
        {"Text Find & Replace", [](QWidget& form) { replaceAll(form, "alarm", "siren"); }},
        {"Save Project As", [](QWidget& form) {
             fieldOf<ui::TextBox>(form, "Project Name").setText("Another");
             press(form, "OK");
         }}};
    user.expect("replacements", Answer::Yes);
    activate();
    show(MCQ);
    ItemStrip& tabs = labelled<ItemStrip>("Options");
    QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(2).center());
    for (const auto& [caption, work] : commands) {
        inDialog(work);
        command(caption);
        type("!");
    }
    EXPECT_EQ(labelled<ui::TextBox>("Option 3").text(), "Raise the siren!!!");
}

TEST_F(PanelCommands, AfterWordsWereReplacedTypingGoesOnBetweenTheSameWords) {
    activate();
    show(MCQ);
    for (const char* caption : {"3.1 Page Title", "Option 1", "Question Stem"}) {
        labelled<QWidget>(caption).setFocus();
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_End);
        type(". A fire, an elephant and a fire");
        for (int i = 0; i < 11; ++i) QTest::keyClick(QApplication::focusWidget(), Qt::Key_Left);
        user.expect("replacements", Answer::Yes);
        inDialog([](QWidget& form) { replaceAll(form, "fire", "loud siren"); });
        command("Text Find & Replace");
        type("s");
    }
    const std::string expected = ". A loud siren, an elephants and a loud siren";
    EXPECT_TRUE(project().arrPageIndex[window->open().selected].Title.ends_with(expected));
    EXPECT_TRUE(items::at(project().arrMCQItems, 1, 1)->stText.ends_with(expected));
    EXPECT_TRUE(labelled<fernBox>("Question Stem").Text().endsWith(expected.c_str()));
}

TEST_F(PanelCommands, ADeletedPageLeavesTheKeyboardInTheTreeAndOneThatStaysInItsText) {
    activate();
    show(MCQ);
    ItemStrip& tabs = labelled<ItemStrip>("Options");
    QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(2).center());
    user.expect("Delete Page", Answer::No).expect("Delete Page", Answer::Yes);
    command("Delete Page");
    type(" at once");
    EXPECT_EQ(items::at(project().arrMCQItems, 1, 3)->stText, "Raise the alarm at once");

    labelled<QWidget>("3.1 Page Title").setFocus();
    command("Delete Page");
    const Project before = project();
    type("x");
    EXPECT_TRUE(project() == before);
    EXPECT_TRUE(window->findChild<CourseTree*>()->hasFocus());
}

TEST_F(PanelCommands, AStripWithoutItemsEmptiesItsControlsAndCanBeFilledAgain) {
    show(HOTTEXT);
    project().arrHOTTEXTItems.clear();
    show(HOTTEXT);
    ItemStrip& tabs = labelled<ItemStrip>("Hot Details");
    EXPECT_EQ(labelled<ui::TextBox>("Hot Text").text(), "");
    EXPECT_EQ(labelled<fernBox>("Display Text").Text(), "");
    EXPECT_EQ(offered(tabs), "Add (Insert) (Delete) (Cut) (Copy) (Paste) ");
    choose(tabs, "Add Item");
    QTest::keyClicks(&labelled<ui::TextBox>("Hot Text: 1"), "Slips");
    EXPECT_EQ(project().arrHOTTEXTItems[1].stTitle, "Slips");
}

TEST_F(PanelCommands, ANumberThatIsNoRowShowsAnotherUntilTheUserPicksOne) {
    project().arrMCQ[1].iMaxAttempts = 9;
    project().arrJUKEBOX[1].iOrientation = 7;
    project().arrOPEN_IN[1].iStatement = 21;
    show(JUKEBOX);
    EXPECT_EQ(labelled<ui::ComboBox>("Text and Graphic Orientation").row(), -1);
    show(OPEN_IN);
    EXPECT_EQ(labelled<ui::ComboBox>("Input Index").currentText(), "9");
    show(MCQ);
    ui::ComboBox& attempts = labelled<ui::ComboBox>("Number of Attempts");
    EXPECT_EQ(attempts.row(), 0);
    attempts.showPopup();
    attempts.hidePopup();
    show(MCQ);
    EXPECT_FALSE(project().bProjectChanged);
    attempts.showPopup();
    QTest::keyClick(attempts.view(), Qt::Key_Return);
    EXPECT_EQ(project().arrMCQ[1].iMaxAttempts, 0);
}

TEST_F(PanelCommands, AChoiceLeavesTheTextBeingTypedAloneAndUndoNeverCrossesItems) {
    show(MCQ);
    fernBox& stem = labelled<fernBox>("Question Stem");
    const QString before = stem.Text();
    QTest::keyClicks(&stem.box(), "x");
    button("Assessment Question").click();
    stem.Undo();
    EXPECT_EQ(stem.Text(), before);

    for (MCQItemRecord& answer : project().arrMCQItems) answer.stFeedback = "";
    show(MCQ);
    fernBox& feedback = labelled<fernBox>("Feedback 1");
    QTest::keyClicks(&feedback.box(), "x");
    QTest::keyClick(&feedback.box(), Qt::Key_Backspace);
    labelled<ItemStrip>("Options").select(2);
    feedback.Undo();
    EXPECT_EQ(feedback.Text(), "");
}

// The box shows the same empty text before and after, so nothing tells it of the change but the panel.
TEST_F(PanelCommands, UndoInAPlainBoxNeverBringsTheTextOfAnotherItemOrPage) {
    const auto afterUndo = [](auto& box, const std::function<void()>& goOn) {
        QTest::keyClicks(&box, "private");
        box.selectAll();
        QTest::keyClick(&box, Qt::Key_Delete);
        goOn();
        box.undo();
        return std::string(box.text());
    };
    const auto copyPage = [&] {
        Progress silent;
        Menus_PageSection_Copy(window->open());
        Menus_PageSection_Paste(window->open(), Place::After, silent);
        showEntry(window->open().selected + 1);
    };
    for (MCQItemRecord& answer : project().arrMCQItems) answer.stText = "";
    show(MCQ);
    EXPECT_EQ(afterUndo(labelled<ui::TextBox>("Option 1"), [&] { labelled<ItemStrip>("Options").select(2); }), "");
    EXPECT_EQ(afterUndo(labelled<ui::TextBox>("3.1 Page Title"), copyPage), "");
    show(YOUTUBE);
    EXPECT_EQ(afterUndo(labelled<ui::TextArea>("Insert a video stream"), copyPage), "");
    EXPECT_NE(
        afterUndo(labelled<ui::TextArea>("Insert a video stream"), [&] { labelled<FieldTabs>("Text").select(2); }), "");
}

TEST_F(PanelCommands, APictureThatTheUserLetsInIsNamedByThePage) {
    ASSERT_TRUE(files::write("C:\\My Photo.png", "x"));
    PageImage& image = project().arrTEXTGRAPH[1].recImage;
    image.stFile = "C:\\My Photo.png";
    user.expect("Do you want to copy it into the project?", Answer::No);
    show(TEXTGRAPH);
    EXPECT_FALSE(takeMark());
    EXPECT_EQ(image.stFile, "C:\\My Photo.png");
    user.expect("Do you want to copy it into the project?", Answer::Yes);
    show(TEXTGRAPH);
    EXPECT_TRUE(takeMark());
    EXPECT_EQ(image.stFile, "My_Photo.png");
    EXPECT_EQ(fileShown(), "My_Photo.png");
}

TEST_F(PanelCommands, APictureIsJudgedByTheLayoutOfItsPage) {
    QImage wide(600, 20, QImage::Format_RGB32);
    wide.fill(Qt::gray);
    ASSERT_TRUE(wide.save(QString::fromStdString(files::toMachine("C:\\My Photo.png"))));
    show(TEXTGRAPH);
    user.pick("C:\\My Photo.png");
    button("Browse").click();
    EXPECT_EQ(fileShown(), "My_Photo.png");
    const LinkLabel& size = *visible<LinkLabel>().at(0);
    EXPECT_EQ(size.text(), "Dims: 600w x20h");
    EXPECT_TRUE(size.isWarning());
    EXPECT_THROW(labelled<ui::ComboBox>("Overlay Colour"), std::runtime_error);
    labelled<ui::ComboBox>("Text and Graphic Orientation").setRow(7);
    EXPECT_FALSE(size.isWarning());
    EXPECT_NO_THROW(labelled<FileField>("Select a Picture File (recommended to aim for 750 pixels wide)"));

    takeMark();
    user.pick("").pick("C:\\gone.png").expect("gone.png");
    button("Browse").click();
    button("Browse").click();
    EXPECT_FALSE(takeMark());
    files::removeFile(folders.ImagesUser + "My_Photo.png").orThrow();
    user.expect("File not found.");
    visible<LinkLabel>().at(0)->click();
    EXPECT_EQ(fileShown(), "");
    EXPECT_FALSE(size.isVisible());
    EXPECT_EQ(project().arrTEXTGRAPH[1].recImage.stFile, "My_Photo.png");
    ASSERT_TRUE(files::copyFile("C:\\My Photo.png", folders.ImagesUser + "My_Photo.png", files::Existing::Keep));
    window->showPanel();
    EXPECT_EQ(fileShown(), "My_Photo.png") << "it has come back";
}

TEST_F(PanelCommands, APictureMayBeAsWideAsItsPanelRecommends) {
    const struct {
        TemplateCode code;
        Integer& layout;
        Integer value;
        PageImage& image;
        int width;
    } cases[] = {
        {TEXTGRAPH, project().arrTEXTGRAPH[1].iOrientation, 8, project().arrTEXTGRAPH[1].recImage, 750},
        {CLICKGRAPH, project().arrCLICKGRAPH[1].iPageStyle, 2, project().arrCLICKGRAPH[1].recImage, 750},
        {CLICKGRAPH, project().arrCLICKGRAPH[1].iPageStyle, 0, project().arrCLICKGRAPH[1].recImage, 400},
        {QUIZRESULTS, project().arrQUIZRESULTS[1].iOrientation, 0, project().arrQUIZRESULTS[1].recImageFull, 400},
        {QUIZRESULTS, project().arrQUIZRESULTS[1].iOrientation, 2, project().arrQUIZRESULTS[1].recImageFull, 750},
        {MCQ, project().arrMCQ[1].iMaxAttempts, 0, project().arrMCQ[1].Image, 200}};
    for (const auto& row : cases) {
        row.layout = row.value;
        for (const int width : {row.width, row.width + 1}) {
            row.image.stFile = std::to_string(width) + ".png";
            QImage picture(width, 20, QImage::Format_RGB32);
            picture.fill(Qt::gray);
            ASSERT_TRUE(picture.save(QString::fromStdString(files::toMachine(folders.ImagesUser + row.image.stFile))));
            show(row.code);
            EXPECT_NO_THROW(labelled<QWidget>(QString::fromStdString(pictureCaption(row.width))));
            EXPECT_EQ(visible<LinkLabel>().at(0)->isWarning(), width > row.width) << row.code << ", " << width;
        }
    }
}

TEST_F(PanelCommands, ALinkStandsOutOnlyWhileThePointerIsOverIt) {
    showEntry(0);
    LinkLabel& link = *visible<LinkLabel>().at(0);
    const auto lookWithPointerAt = [&](QPoint place) {
        QTest::mouseMove(frame->windowHandle(), link.mapTo(&*frame, place));
        return link.grab().toImage();
    };
    const QPoint beside(link.width() + 20, link.height() / 2);
    const QImage plainLook = lookWithPointerAt(beside);
    EXPECT_NE(lookWithPointerAt(link.rect().center()), plainLook);
    EXPECT_EQ(lookWithPointerAt(beside), plainLook);
}

TEST_F(PanelCommands, AHotSpotNeedsItsPictureFirst) {
    show(CLICKGRAPH);
    button("Reset").click();
    user.expect("Please select a picture first");
    button("Set").click();
}

TEST_F(PanelCommands, HotSpotsAreToBeCheckedOnAPictureThatMayHaveAnotherSize) {
    const auto browse = [&](const char* name, int width) {
        const std::string path = "C:\\" + std::string(name);
        QImage picture(width, 300, QImage::Format_RGB32);
        picture.fill(Qt::gray);
        ASSERT_TRUE(picture.save(QString::fromStdString(files::toMachine(path))));
        user.pick(path);
        button("Browse").click();
        EXPECT_EQ(fileShown().toStdString(), name);
    };
    show(CLICKGRAPH);
    browse("same.png", 400);
    user.expect("The hot spots may not fit this picture.");
    browse("small.png", 200);
    files::removeFile(folders.ImagesUser + "small.png").orThrow();
    user.expect("The hot spots may not fit this picture.");
    browse("small.png", 100);
    button("Reset").click();
    user.expect("The hot spots may not fit this picture.");
    browse("large.png", 800);
    for (CLICKGRAPHItemRecord& spot : project().arrCLICKGRAPHItems) spot.stArea = "";
    browse("wide.png", 900);
}

TEST_F(PanelCommands, InASmallWindowEachPageIsShownFromItsTop) {
    window->parentWidget()->resize(700, 300);
    show(MCQ);
    QScrollBar& bar = *window->findChild<QScrollArea*>()->verticalScrollBar();
    ASSERT_TRUE(QTest::qWaitFor([&] { return bar.maximum() > 0; }));
    bar.setValue(bar.maximum());
    show(DRAGDROP);
    EXPECT_EQ(bar.value(), 0);
}

TEST_F(PanelCommands, InALowWindowTypingBringsItsTextIntoViewAndAClickMovesNothing) {
    window->parentWidget()->resize(700, 200);
    activate();
    show(MCQ);
    const QScrollArea& area = *window->findChild<QScrollArea*>();
    QScrollBar& bar = *area.verticalScrollBar();
    ASSERT_TRUE(QTest::qWaitFor([&] { return bar.maximum() > 0; }));
    ItemStrip& tabs = labelled<ItemStrip>("Options");
    const int above = tabs.mapTo(area.widget(), QPoint(0, tabs.height())).y() - area.viewport()->height();
    bar.setValue(above);
    QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(1).center());
    const QWidget& box = *QApplication::focusWidget();
    EXPECT_EQ(bar.value(), above);
    EXPECT_TRUE(box.visibleRegion().isEmpty());
    type("x");
    EXPECT_EQ(box.visibleRegion().boundingRect().height(), box.height());

    window->setFocus();
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_F2);
    EXPECT_EQ(bar.value(), 0);
}

TEST_F(PanelCommands, TheFullSizeEditorGivesItsTextAndFilesBackOnlyAfterOK) {
    files::write("C:\\rules.pdf", "rules").orThrow();
    show(TEXT);
    const auto linkAndEnd = [](const char* ending) {
        return [ending](cvRTF_FullSize& form) {
            EXPECT_FALSE(buttonOf(form, "OK")->isEnabled() || buttonOf(form, "Missing Word")->isVisible());
            form.fernRTF_Full.insertLinkSilent(0, "The rules", "C:\\rules.pdf");
            form.fernRTF_Full.insertLinkSilent(2, "Our site", "http://example.org/nothing.pdf");
            press(form, ending);
        };
    };
    fernBox& box = labelled<fernBox>("Right Side Text");
    inFullSize(box, linkAndEnd("Cancel"));
    EXPECT_FALSE(takeMark() || files::exists(folders.IncludedFiles + "rules.pdf"));
    inFullSize(box, linkAndEnd("OK"));
    EXPECT_TRUE(takeMark() && files::exists(folders.IncludedFiles + "rules.pdf"));
    EXPECT_EQ(RichText::fromRtf(project().arrTEXT[1].stText2).links().size(), 2u);

    files::write("C:\\rules.pdf", "corrected rules").orThrow();
    user.expect("already holds another file named \"rules.pdf\"");
    inFullSize(box, [](cvRTF_FullSize& form) {
        form.fernRTF_Full.find("The rules");
        form.fernRTF_Full.insertLinkSilent(0, "", "C:\\rules.pdf");  // leaves the text as it is
        press(form, buttonOf(form, "OK")->isEnabled() ? "OK" : "Cancel");
    });

    user.expect("gone.pdf");
    box.insertLinkSilent(0, "Gone", "C:\\gone.pdf");
}

TEST_F(PanelCommands, TheFullSizeEditorOpensByKeyForTheBoxThatHasTheKeyboard) {
    show(TEXT);
    activate();
    fernBox& box = labelled<fernBox>("Right Side Text");
    box.setFocus();
    inDialog([](QWidget& form) { form.findChild<fernBox*>()->setText("By key"), press(form, "OK"); });
    QTest::keyClick(&box.box(), Qt::Key_F2);
    EXPECT_EQ(RichText::fromRtf(project().arrTEXT[1].stText2).text(), u"By key");
}

TEST_F(PanelCommands, TheFullSizeEditorAsksBeforeEscapeDropsWhatWasTyped) {
    show(TEXT);
    fernBox& box = labelled<fernBox>("Right Side Text");
    const QString before = box.Text();
    inFullSize(box, [](cvRTF_FullSize& form) { QTest::keyClick(&form.fernRTF_Full.box(), Qt::Key_Escape); });
    user.expect("lose your changes", Answer::No);
    inFullSize(box, [](cvRTF_FullSize& form) {
        QTest::keyClicks(&form.fernRTF_Full.box(), "New ");
        QTest::keyClick(&form.fernRTF_Full.box(), Qt::Key_Escape);
        EXPECT_TRUE(form.isVisible());
        press(form, "OK");
    });
    EXPECT_EQ(box.Text(), "New " + before);
    EXPECT_TRUE(user.asked().at(0).noIsDefault);
}

TEST_F(PanelCommands, WhatIsTypedGoesOnInTheFullSizeEditorAndBehindIt) {
    show(TEXT);
    fernBox& box = labelled<fernBox>("Right Side Text");
    const QString before = box.Text();
    box.box().moveCursor(QTextCursor::End);
    QTest::keyClicks(&box.box(), " one");
    inFullSize(box, [](cvRTF_FullSize& form) {
        QTest::keyClicks(&form.fernRTF_Full.box(), " two");
        press(form, "OK");
    });
    QTest::keyClicks(&box.box(), " three");
    EXPECT_EQ(box.Text(), before + " one two three");
}

TEST_F(PanelCommands, TheFullSizeEditorKeepsItsSize) {
    show(INTRO);
    for (const int width : {522, 600}) {
        inFullSize(labelled<fernBox>("Page Text"), [=](cvRTF_FullSize& form) {
            EXPECT_EQ(form.size(), QSize(width, 371));
            form.resize(600, 371);
            press(form, "Cancel");
        });
    }
    cvRTF_FullSize low("");
    low.pub_bSmall = true;
    inDialog([](QWidget& form) { press(form, "Cancel"); });
    low.edit("");
    EXPECT_LT(low.height(), 200);
    EXPECT_EQ(settings::read("Setup", "WordWidth"), "9000");
    EXPECT_EQ(settings::read("Setup", "WordHeight"), "");
}

TEST_F(PanelCommands, WhatWasDoneInTheFullSizeEditorIsOneStepToUndo) {
    show(TEXT);
    fernBox& box = labelled<fernBox>("Right Side Text");
    box.setText("one");
    QTest::keyClicks(&box.box(), "A ");
    inFullSize(box, [](cvRTF_FullSize& form) {
        form.fernRTF_Full.setText("two\r\nthree");
        press(form, "OK");
    });
    const auto stored = [&] { return RichText::fromRtf(project().arrTEXT[1].stText2).text(); };
    EXPECT_EQ(stored(), u"two\r\nthree");
    QTest::keySequence(&box.box(), QKeySequence::Undo);
    EXPECT_EQ(stored(), u"A one");
    QTest::keySequence(&box.box(), QKeySequence::Undo);
    EXPECT_EQ(stored(), u"one");
}

TEST_F(PanelCommands, MissingWordsAreMarkedOnce) {
    project().arrFILLGAP[1].stGapText = asRichText("Bend __your__ knees now");
    show(FILLGAP);
    fernBox& passage = labelled<fernBox>("Content");
    button("Missing Word").click();
    EXPECT_FALSE(takeMark());
    for (const char* words : {" __your__ knees ", "your knees", "__your", "knees"}) {
        passage.find(words);
        button("Missing Word").click();
        EXPECT_EQ(passage.Text(), "Bend __your knees__ now") << words;
    }
    inFullSize(passage, [](cvRTF_FullSize& form) {
        form.fernRTF_Full.find("now");
        EXPECT_TRUE(buttonOf(form, "Missing Word")->isVisible());
        press(form, "Missing Word");
        form.fernRTF_Full.find("__now__");
        QTest::keyClicks(&form.fernRTF_Full.box(), "slowly");
        press(form, "OK");
    });
    passage.find("__your knees__");
    QTest::keyClicks(&passage.box(), "hips");
    EXPECT_EQ(RichText::fromRtf(project().arrFILLGAP[1].stGapText).text(), u"Bend __hips__ __slowly__");
}

TEST_F(PanelCommands, SoundAndAlternativeTextShowWhenTheProjectHasThem) {
    show(INTRO);
    EXPECT_THROW(button("No Accessibility set"), std::runtime_error);
    inDialog([](QWidget& form) { press(form, "Reset"), press(form, "OK"); });
    button("Audio File: talk.mp3").click();
    EXPECT_TRUE(takeMark());
    EXPECT_EQ(project().arrINTRO[1].stAudio, "");
    EXPECT_NO_THROW(button("No Audio File set for this Page"));

    project().recProject.bAudio = kFalse;
    project().recProject.bAccess = kTrue;
    show(TIMELINE);
    EXPECT_THROW(button("No Audio File"), std::runtime_error);
    const auto write = [&](const char* hint, const QString& text) {
        inDialog([=](QWidget& form) { form.findChild<fernBox*>()->setText(text), press(form, "OK"); });
        button(hint).click();
        EXPECT_TRUE(takeMark());
        return project().arrTIMELINE[1].stAltContent;
    };
    EXPECT_EQ(RichText::fromRtf(write("No Accessibility set", "In words")).text(), u"In words");
    EXPECT_EQ(write("Alternative Accessibility text set", "   "), "");
}

TEST_F(PanelCommands, AFlashSizeIsTypedOrChosenFromAList) {
    show(FLASH_TEXT);
    const FLASH_TEXTRecord& page = project().arrFLASH_TEXT[1];
    user.expect("No Size selected.").expect("smaller than half", Answer::No);
    inDialog([](QWidget& form) {
        const QTabWidget& tabs = *form.findChild<QTabWidget*>();
        const auto tick = [&](int tab, int row) {
            static_cast<ui::ListView*>(tabs.widget(tab))->topLevelItem(row)->setCheckState(0, Qt::Checked);
        };
        press(form, "OK");
        tick(0, 1), tick(1, 8);
        press(form, "OK");
        tick(0, 0);
        press(form, "OK");
    });
    visible<LinkLabel>().at(0)->click();
    EXPECT_TRUE(takeMark() && page.bManualSize == kTrue && button("Manual resize").isChecked());
    EXPECT_EQ(page.iFlashWidth, *bannerWidth(folders) - 80);

    ui::TextBox& width = labelled<ui::TextBox>("Width");
    activate();
    QTest::mouseClick(&width, Qt::LeftButton);
    QTest::keyClicks(&width, "40000");
    QTest::keyClick(&width, Qt::Key_Tab);
    EXPECT_EQ(width.text(), "4000");
    EXPECT_EQ(page.iFlashWidth, 4000);
}

TEST_F(PanelCommands, TheFirstClickSelectsAnEmbeddedCode) {
    show(YOUTUBE);
    ui::TextArea& code = labelled<ui::TextArea>("Insert a video stream");
    for (const bool selectsAll : {true, false}) {
        QTest::mouseClick(code.viewport(), Qt::LeftButton, {}, QPoint(selectsAll ? 10 : 200, 10));
        EXPECT_EQ(code.textCursor().selectedText() == code.toPlainText(), selectsAll);
    }
}

TEST_F(PanelCommands, EventsMoveAlongTheirTimeline) {
    project().arrTIMELINEItems[2].dblPosition = 0;
    show(TIMELINE);
    EXPECT_FALSE(button("Edit").isEnabled() || button("Delete").isEnabled() || button("Dwn").isEnabled());
    ui::ListView& list = *visible<ui::ListView>().at(0);
    list.select(3);
    button("Up").click();
    button("Up").click();
    EXPECT_EQ(column(1), "2015 1998 2006 2024 ");
    EXPECT_EQ(column(0), "0 0 70 100 ");
    EXPECT_TRUE(takeMark() && list.selected() == 1 && !button("Up").isEnabled());
    button("Dwn").click();
    button("Delete").click();
    EXPECT_EQ(column(1), "1998 2006 2024 ");

    takeMark();
    list.select(2);
    inDialog([](QWidget& form) { press(form, "Cancel"); });
    QTest::keyClick(&list, Qt::Key_Return);
    EXPECT_FALSE(takeMark());
    const auto name = [](const char* title) {
        inDialog([=](QWidget& form) {
            fieldOf<ui::TextBox>(form, "Title (Max 10 Chars)").setText(title);
            form.findChild<fernBox*>()->setText("Something happened.");
            press(form, "OK");
        });
    };
    name("2007");
    button("Edit").click();
    name("1999");
    button("Add").click();
    EXPECT_EQ(column(1), "1998 1999 2007 2024 ");
    EXPECT_TRUE(takeMark());
}

TEST_F(PanelCommands, AListCommandWithoutARowAsksForOneAndChangesNothing) {
    const struct {
        TemplateCode code;
        const char *command, *message;
    } cases[] = {{JUKEBOX, "Edit", "Please Select an Item to Edit."},
                 {JUKEBOX, "Delete", "Please Select an Item to Delete."},
                 {TIMELINE, "Delete", "Please make a selection"}};
    for (const auto& [code, command, message] : cases) {
        show(code);
        const Project before = project();
        user.expect(message);
        emit button(command).clicked();
        EXPECT_TRUE(project() == before) << message;
    }
}

TEST_F(PanelCommands, AnItemLeavesItsPlaylistWithItsPictures) {
    show(JUKEBOX);
    EXPECT_EQ(column(0), "talk.mp3 drill.webm ");
    EXPECT_FALSE(button("Edit").isEnabled() || button("Delete").isEnabled());
    visible<ui::ListView>().at(0)->select(1);
    for (const auto& [command, title] : {std::pair("Add", "Add Item"), std::pair("Edit", "Edit Podcast")}) {
        inDialog([wanted = QString(title)](QWidget& form) {
            EXPECT_TRUE(form.windowTitle().startsWith(wanted)) << form.windowTitle().toStdString();
            press(form, "Cancel");
        });
        button(command).click();
    }
    EXPECT_FALSE(takeMark());
    button("Delete").click();
    EXPECT_EQ(column(0), "drill.webm ");
    EXPECT_TRUE(takeMark() && project().arrJUKEBOXPictures.empty());
}
