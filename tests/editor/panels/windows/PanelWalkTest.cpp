// Walks through all panels: looking changes nothing, an edit changes what its label says, the keyboard gets everywhere.
#include <set>

#include "document/PageLists.h"
#include "document/PageTypes.h"
#include "richtext/ColourPicker.h"
#include "tests/editor/panels/windows/InPanels.h"
#include "tests/support/MadeProject.h"

namespace {

class PanelWalk : public InPanels {
  protected:
    void lookAtEverything() {
        for (int entry = 0; entry <= project().arrPageIndex.upperBound(); ++entry) {
            showEntry(entry);
            if (project().arrPageIndex[entry].Kind != PAGE_ENTRY) continue;
            for (ui::TabStrip* tabs : visible<ui::TabStrip>()) {
                for (int tab = tabs->count(); tab >= 1; --tab) tabs->select(tab);
            }
        }
    }
};

// Edits a second page of a template as the user does. Each step says what it is to change in `expected`, and the
// project must then be equal to that. At the end no control of the panel may be left out.
class PanelEdits : public InPanels {
  protected:
    template <TemplateCode code>
    auto& begin() {
        finish();
        const int entry = project().arrPageIndex.append({.Title = "Copy", .Kind = PAGE_ENTRY, .TemplateType = code});
        pageType(code)->copy(sample.project, sample.entryOf(code), project(), entry);
        showEntry(entry);
        takeMark();
        expected = project();
        return (expected.*PageLists<code>::pages)[2];
    }
    void finish() {
        for (QWidget* control : visible<QWidget>()) {
            const auto* const line = qobject_cast<QLineEdit*>(control);
            const bool edits = (line && !line->isReadOnly()) || control->inherits("QPlainTextEdit") ||
                               control->inherits("fernBox") || control->inherits("QComboBox") ||
                               control->inherits("QCheckBox");
            const bool isOfPage = !edited_.empty() && !dynamic_cast<EditingArea*>(control->parentWidget());
            if (edits && isOfPage) {
                EXPECT_TRUE(edited_.contains(control)) << control->metaObject()->className() << " at " << last_;
            }
        }
        edited_.clear();
    }

    template <class Item>
    Item& item(const char* frameCaption, Records<Item>& all, int place) {
        tab(frameCaption, place);
        return *items::find(all, 2, place);
    }
    void tab(const char* frameCaption, int place) { labelled<ui::TabStrip>(frameCaption).select(place); }

    template <class Box = ui::TextBox>
    void type(const char* label, std::string& field) {
        Box& box = labelled<Box>(label);
        EXPECT_EQ(box.text(), field) << label;
        box.selectAll();
        QTest::keyClicks(&box, " typed ");
        field = " typed ";
        check(label, box);
    }
    void typeNumber(const char* label, Integer& field) {
        ui::TextBox& box = labelled<ui::TextBox>(label);
        box.selectAll();
        QTest::keyClicks(&box, "3x2-0");
        field = 320;
        check(label, box);
    }
    void write(const char* label, std::string& field, const std::function<void()>& follows = {}) {
        fernBox& box = labelled<fernBox>(label);
        EXPECT_EQ(RichText::fromRtf(box.TextRTF()).text(), RichText::fromRtf(field).text()) << label;
        box.SelectEnd();
        QTest::keyClicks(&box.box(), "more");
        EXPECT_TRUE(box.Text().endsWith("more")) << label;
        field = box.TextRTF();
        if (follows) follows();
        check(label, box);
    }
    template <class T>
    void pick(const char* label, const char* row, T& field, std::type_identity_t<T> value) {
        ui::ComboBox& list = labelled<ui::ComboBox>(label);
        const int wanted = list.findText(row);
        ASSERT_GE(wanted, 0) << row;
        while (list.row() != wanted) QTest::keyClick(&list, list.row() < wanted ? Qt::Key_Down : Qt::Key_Up);
        field = value;
        check(label, list);
    }
    template <class T>
    void click(const char* caption, T& field, std::type_identity_t<T> value, int nth = 1) {
        QAbstractButton& clicked = button(caption, nth);
        clicked.click();
        field = value;
        check(caption, clicked);
    }
    void file(std::string& field, const std::string& name) {
        files::write("C:\\" + name, "GIF89a").orThrow();  // enough for a picture, and as good as any other file
        user.pick("C:\\" + name);
        click("Browse", field, name);
        click("Reset", field, "");
    }

    void picture(PageImage& image, bool hasEffect = true) {
        file(image.stFile, "new.png");
        type("Text Alternative for image", image.stAlt);
        if (hasEffect) pick("Image Effect", "Rain", image.iEffect, 10);
    }
    template <class Page>
    void configuration(Page& page) {
        pick("Question/asses", "Lock page forward, back and menu", page.iLockMode, 3);
        click("Assessment Question", page.bCountsToScore, kFalse);
    }
    template <class Page>
    void feedback(Page& page) {
        write("Correct Feedback", page.stFeedbackCorrect);
        tab("Feedback", 2);
        write("Incorrect Feedback", page.stFeedbackIncorrect1);
        tab("Feedback", 3);
        write("Additional", page.stFeedbackFinalIncorrect);
        fernBox& box = labelled<fernBox>("Additional");
        box.SelectAll();
        QTest::keyClick(&box.box(), Qt::Key_Delete);
        page.stFeedbackFinalIncorrect = "";
        if constexpr (requires { page.iMaxAttempts; }) page.iMaxAttempts = 1;
        check("emptied feedback", box);
        configuration(page);
    }
    void textsAround(TextsAround& page) {
        write("Text (Top)", page.stTextTop);
        tab("Text", 2);
        write("Text (Left)", page.stTextLeft, [&] { page.bLeftEmpty = kFalse; });
        tab("Text", 3);
        write("Text (Right)", page.stTextRight);
        tab("Text", 4);
        write("Text (Bottom)", page.stTextBottom, [&] { page.bBottomEmpty = kFalse; });
    }

    Project expected;

  private:
    void TearDown() override { finish(); }
    void check(const char* label, const QWidget& control) {
        EXPECT_TRUE(takeMark()) << label;
        expected.bAutoSaveDue = project().bAutoSaveDue;
        EXPECT_TRUE(project() == expected) << label << " on page " << window->open().selected;
        edited_.insert(&control);
        last_ = label;
    }

    std::set<const QWidget*> edited_;
    std::string last_;
};

}  // namespace

TEST_F(PanelWalk, LookingChangesOnlyWhatFollowsFromOtherFields) {
    project().arrMCQ[1].iLockMode = LOCK_BACK;
    project().arrQUIZRESULTS[1].iLockMode = LOCK_FORWARD;
    project().arrTEXTGRAPH[1].stOverlayColour = "teal";
    project().arrFLASH_TEXT[1].bManualSize = 1;
    project().arrYOUTUBE[1].bTopEmpty = kTrue;
    project().arrSELECTLIST[1].iMaxAttempts = project().arrDRAGDROP[1].iMaxAttempts = 5;
    project().arrINTRO[1].stText = R"({\rtf1 Of an \ul older program})";
    project().arrOPEN_IN[1].bShowPrint = 1;
    Project expected = project();
    expected.arrMCQ[1].iLockMode = expected.arrQUIZRESULTS[1].iLockMode = NO_LOCK;
    expected.arrTEXTGRAPH[1].stOverlayColour = "#9ECFED";
    expected.arrFLASH_TEXT[1].bManualSize = kTrue;
    expected.arrYOUTUBE[1].bTopEmpty = kFalse;
    expected.arrSELECTLIST[1].iMaxAttempts = expected.arrDRAGDROP[1].iMaxAttempts = 2;
    expected.arrSINGLECOL[1].iMaxAttempts = 2;
    lookAtEverything();
    EXPECT_FALSE(project().bProjectChanged);
    EXPECT_TRUE(project() == expected);
}

// Every number of a made project is out of range, and no text is rich text.
TEST_F(PanelWalk, AnyStoredValuesAreShownAndKept) {
    const Project made = project() = madeProject(7, Version::d6, {.pages = static_cast<int>(pageTypes().size())});
    lookAtEverything();
    const Project once = project();
    EXPECT_FALSE(once.bProjectChanged);
    EXPECT_EQ(once.arrMCQ[1].iMaxAttempts, made.arrMCQ[1].iMaxAttempts);
    EXPECT_EQ(once.arrTEXTGRAPH[1].iOrientation, made.arrTEXTGRAPH[1].iOrientation);
    EXPECT_TRUE(once.arrOPENFEED == made.arrOPENFEED && once.arrHOTTEXT == made.arrHOTTEXT);
    EXPECT_TRUE(once.arrDRAGDROPItems == made.arrDRAGDROPItems && once.arrJUKEBOX == made.arrJUKEBOX);
    lookAtEverything();
    EXPECT_TRUE(project() == once);
}

TEST_F(PanelWalk, APageWithoutARecordShowsNothingAndStoresNothing) {
    lookAtEverything();
    forEachList(project(), [](auto& records) { records.clear(); });
    const Project empty = project();
    for (const PageType& type : pageTypes()) {
        show(type.code);
        for (fernBox* box : visible<fernBox>()) {
            EXPECT_EQ(box->Text(), "") << type.code;
            box->setText("stray");
        }
        for (QAbstractButton* each : visible<QAbstractButton>()) {
            if (!each->inherits("QToolButton")) each->click();
        }
    }
    EXPECT_TRUE(project() == empty);
}

TEST_F(PanelWalk, TabReachesEveryControlInReadingOrderAndEachHasAName) {
    for (const PageType& type : pageTypes()) {
        show(type.code);
        std::set<QWidget*> wanted;
        for (QWidget* each : visible<QWidget>()) {
            const bool takesTab = each->focusPolicy() & Qt::TabFocus && !each->focusProxy() && each->isEnabled();
            const bool isPart = dynamic_cast<QTabBar*>(each->parentWidget()) || each->inherits("QRadioButton");
            if (takesTab && !isPart) wanted.insert(each);
        }
        CourseTree* const tree = window->findChild<CourseTree*>();
        tree->setFocus();
        std::vector<const QWidget*> way;
        QRect before;
        for (QTest::keyClick(window->focusWidget(), Qt::Key_Tab);
             window->findChild<EditingArea*>()->isAncestorOf(window->focusWidget());
             QTest::keyClick(window->focusWidget(), Qt::Key_Tab)) {
            QWidget* const control = window->focusWidget();
            const QRect place(control->mapTo(window->findChild<EditingArea*>(), QPoint()), control->size());
            const bool isBeside = place.bottom() > before.top() && place.left() > before.right();
            ASSERT_TRUE(isBeside || place.top() > before.bottom())
                << type.code << " at " << place.x() << ", " << place.y();
            before = place;
            wanted.erase(control);
            way.push_back(control);
        }
        QTest::keyClick(window->focusWidget(), Qt::Key_Tab);  // from Edit and Preview
        EXPECT_EQ(window->focusWidget(), tree) << type.code;
        QTest::keyClick(window->focusWidget(), Qt::Key_Backtab);
        for (; !way.empty(); way.pop_back()) {
            QTest::keyClick(window->focusWidget(), Qt::Key_Backtab);
            ASSERT_EQ(window->focusWidget(), way.back()) << type.code << " backwards";
        }
        EXPECT_TRUE(wanted.empty()) << type.code << (*wanted.begin())->metaObject()->className();
    }
}

TEST_F(PanelEdits, ReadingPages) {
    auto& intro = begin<INTRO>();
    write("Page Text", intro.stText);

    auto& columns = begin<TEXT>();
    write("Left Side Text", columns.stText1);
    write("Right Side Text", columns.stText2);

    auto& graphic = begin<TEXTGRAPH>();
    write("Page Text", graphic.stText);
    picture(graphic.recImage);
    pick("Text and Graphic Orientation", "Text Overlay Right", graphic.iOrientation, 7);
    pick("Overlay Colour", "Grey", graphic.stOverlayColour, "#D6D6D6");

    auto& input = begin<OPEN_IN>();
    write("Top of Page Text", input.stText);
    write("Left Hand Side of Page Text", input.stSideText);
    pick("Input Index", "20", input.iStatement, 20);
    click("Show 'Printable Version' Message", input.bShowPrint, kFalse);

    auto& review = begin<OPENFEED>();
    write("Text (Top)", review.stText);
    write("Text (Left)", review.stColumnText1);
    type("Header (Left)", review.stTitle1);
    type("Header (Right)", review.stTitle2);
    pick("Index (Left)", "3", review.iStatement1, 3);
    pick("Index (Right)", "<Not Set>", review.iStatement2, 0);
    const auto pickShade = [&](int nth, Long& colour, const QString& shade, Long number) {
        inDialog([&](QWidget& picker) {
            for (auto* cell : picker.findChildren<QAbstractButton*>()) {
                if (cell->accessibleName() == shade) cell->click();
            }
            press(picker, "OK");
        });
        click("Shade Colour", colour, number, nth);
    };
    pickShade(1, review.lngColour1, "Red 244, green 168, blue 247", glngOpenFeedColour2);
    pickShade(2, review.lngColour2, "Red 201, green 254, blue 141", glngOpenFeedColour1);
    click("No Background", review.iBackground2, 0, 2);
    click("No Background", review.iBackground1, 0);
    click("Background Shade", review.iBackground2, 1, 2);
}

TEST_F(PanelEdits, PagesToExplore) {
    auto& hot = begin<HOTTEXT>();
    write("Initial Text", hot.stText);
    auto& title = item("Hot Details", expected.arrHOTTEXTItems, 3);
    type("Hot Text: 3", title.stTitle);
    write("Display Text: 3", title.stText);
    pick("Display Type", "Slider", hot.iPageStyle, 2);

    auto& graphic = begin<CLICKGRAPH>();
    write("Initial Text", graphic.stText);
    auto& spot = item("Hot Details", expected.arrCLICKGRAPHItems, 2);
    write("Display Text: 2", spot.stText);
    type("Text Alternative for Hot Spot", spot.stAlt);
    click("Reset", spot.stArea, "", 2);
    inDialog([](QWidget& form) {
        const QPoint corner = form.findChild<QScrollArea*>()->viewport()->mapTo(&form, QPoint());
        press(form, "Rect");
        QTest::mousePress(form.windowHandle(), Qt::LeftButton, {}, corner + QPoint(20, 30));
        QTest::mouseMove(form.windowHandle(), corner + QPoint(80, 90));
        QTest::mouseRelease(form.windowHandle(), Qt::LeftButton, {}, corner + QPoint(80, 90));
        press(form, "OK");
    });
    click("Set", spot.stArea, "rect:20,30,80,90");
    user.expect("The hot spots may not fit this picture.");
    picture(graphic.recImage, false);
    pick("Display Type", "Overlay", graphic.iPageStyle, 2);
}

TEST_F(PanelEdits, MediaPages) {
    auto& movie = begin<MOVIE>();
    write("Text", movie.stText);
    file(movie.stVideoFile, "new.avi");

    auto& old = begin<FLASH>();
    type<ui::TextArea>("Text", old.stText);
    file(old.stFlashFile, "new one.swf");

    auto& flash = begin<FLASH_TEXT>();
    textsAround(flash);
    file(flash.stFlashFile, "new.swf");
    pick("Vertical Alignment", "Bottom", flash.iVAlign, 3);
    pick("Horizontal Alignment", "Centre", flash.iAlign, 2);
    click("Manual resize", flash.bManualSize, kTrue);
    typeNumber("Width", flash.iFlashWidth);
    typeNumber("Height", flash.iFlashHeight);

    auto& embedded = begin<YOUTUBE>();
    textsAround(embedded);
    type<ui::TextArea>("Insert a video stream", embedded.stEmbedCode);
    QGuiApplication::clipboard()->setText("  <iframe>  ");
    click("Paste", embedded.stEmbedCode, "<iframe>");
    click("Reset", embedded.stEmbedCode, "");

    auto& jukebox = begin<JUKEBOX>();
    write("Text", jukebox.stText);
    pick("Text and Graphic Orientation", "Text Wrap Left", jukebox.iOrientation, 5);

    auto& timeline = begin<TIMELINE>();
    write("Introduction", timeline.stText);
    click("Linear", timeline.iOption, 0);
}

TEST_F(PanelEdits, Questions) {
    auto& choice = begin<MCQ>();
    choice.bCountsToScore = project().arrMCQ[2].bCountsToScore = 1;  // as other programs store it; such a page scores
    window->showPanel();
    write("Question Stem", choice.stText);
    auto& answer = item("Options", expected.arrMCQItems, 3);
    type("Option 3", answer.stText);
    write("Feedback 3", answer.stFeedback);
    write("Final incorrect feedback", choice.stFinalFeedback);
    pick("Number of Attempts", "4", choice.iMaxAttempts, 3);
    picture(choice.Image);
    configuration(choice);

    auto& list = begin<SELECTLIST>();
    write("Question Stem", list.stText);
    type("Option: 4", item("Options", expected.arrSELECTLISTItems, 4).stText);
    picture(list.Image);
    feedback(list);

    auto& board = begin<DRAGDROP>();
    write("Question Stem", board.stText);
    tab("Column Headings", 2);
    type("Column 2 Heading", board.arrColumns[1].stName);
    pick("Theme", "Marble", board.iPageStyle, 8);
    auto& dragged = item("Drag Items", expected.arrDRAGDROPItems, 2);
    type("Drag item: 2", dragged.stText);
    pick("Correct Column", dragged.iColumn == 1 ? "Column 2" : "Column 1", dragged.iColumn, 3 - dragged.iColumn);
    picture(dragged.Image, false);
    feedback(board);

    auto& order = begin<SINGLECOL>();
    write("Question Stem", order.stText);
    auto& step = item("Drag items", expected.arrSINGLECOLItems, 4);
    type("Drag item: 4", step.stText);
    type("Match Item", step.stTarget);
    feedback(order);

    auto& gaps = begin<FILLGAP>();
    write("Introduction", gaps.stText);
    write("Content", gaps.stGapText);
    click("Dropdown menu answers", gaps.iInputType, 1);
    feedback(gaps);

    auto& results = begin<QUIZRESULTS>();
    write("Page Text (All Correct)", results.stTextFull);
    picture(results.recImageFull);
    tab("Result", 2);
    write("Page Text (Partial Correct)", results.stTextPartial);
    picture(results.recImagePartial);
    tab("Result", 3);
    write("Page Text (All Wrong)", results.stTextZero);
    picture(results.recImageZero);
    pick("Select a Picture File", "Text on Top", results.iOrientation, 3);
    pick("Navigation", "Lock page back button", results.iLockMode, LOCK_BACK);
}
