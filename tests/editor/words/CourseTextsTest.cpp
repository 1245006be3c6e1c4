// Which texts each walk changes, in which order and as which kind, and that the next preview shows it.
#include "document/EachText.h"
#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/ProjectFile.h"
#include "document/UserFiles.h"
#include "editor/words/find/Replacing.h"
#include "editor/words/spelling/CourseCheck.h"
#include "publish/course/CourseOptions.h"
#include "tests/publish/Rebuild.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

// Gives every text of a record a misspelt word, the record's name and a number of its own. It is RTF, so a change shows
// which kind it was taken for.
class Marker : public VersionedFields<Marker> {
  public:
    static constexpr bool kReading = false;
    template <class... Values>
    void operator()(Values&&... values) {
        (mark(values), ...);
    }
    void lacks(auto&, const auto&) {}
    int number(int value) { return value; }
    void records(auto& all, int) {
        for (auto& record : all) {
            owner_ = typeid(record).name();
            fields(*this, record);
        }
    }

  private:
    void mark(const auto&) {}
    void mark(std::string& text) { text = "{\\rtf1 zzq " + owner_ + " " + std::to_string(++count_) + " }"; }
    std::string owner_;
    int count_ = 0;
};

Project markedCourse() {
    Project project = SampleCourse().project;
    Marker marker;
    forEachList(project, [&](auto& list) { marker.records(list, 0); });
    marker.records(project.arrPageIndex, 0);
    marker.records(project.arrGlossary, 0);
    fields(marker, project.recProject);
    marker(project.recProject.stGlossaryAddress);
    return project;
}

// Makes by hand the changes that a walk is to make.
class ByHand {
  public:
    ByHand(Project before, TextWalkKind walk) : project(std::move(before)), walk_(walk) {
        for (int entry = 0; project.arrPageIndex.has(entry); ++entry) {
            PageEntry& each = project.arrPageIndex[entry];
            each.Changed = true;
            plain(each.Title);
            if (entry == 0) front(project.recProject);
            if (each.Kind == PAGE_ENTRY) page(each.TemplateType, findInMain(project, entry));
        }
        project.bProjectChanged = true;
    }

    Project project;
    std::vector<std::string> visited;

  private:
    void plain(std::string& text, int walks = ~0) {
        if (!(walks & walk_)) return;
        visited.push_back(text);
        text = text::replaceAll(text, "zzq", "fine");
    }
    void rich(auto&... texts) { ((plain(texts), texts = RichText::fromRtf(texts).toRtf()), ...); }
    void feedback(auto& q) { rich(q.stFeedbackCorrect, q.stFeedbackFinalIncorrect, q.stFeedbackIncorrect1); }
    void around(TextsAround& p) { rich(p.stTextTop, p.stTextRight, p.stTextLeft, p.stTextBottom); }
    void alt(PageImage& image) { plain(image.stAlt, kSpellWalk); }

    void front(ProjectHeader& header) {
        for (auto* text : {&header.stFrontInstruction, &header.stFrontTitle, &header.stGlossaryAddress}) {
            plain(*text, kSpellWalk);
        }
        rich(header.stFrontDescription);
        alt(header.Logo);
    }

    // The sample course has one page of each template, so all items are that page's.
    // clang-format off
    void page(int code, int at) {
        Project& p = project;
        switch (code) {
        case MCQ: rich(p.arrMCQ[at].stText, p.arrMCQ[at].stFinalFeedback), alt(p.arrMCQ[at].Image);
            for (auto& item : p.arrMCQItems) rich(item.stFeedback), plain(item.stText);
            break;
        case INTRO: return rich(p.arrINTRO[at].stText);
        case OPEN_IN: return rich(p.arrOPEN_IN[at].stText, p.arrOPEN_IN[at].stSideText);
        case TEXT: return rich(p.arrTEXT[at].stText1, p.arrTEXT[at].stText2);
        case TEXTGRAPH: return rich(p.arrTEXTGRAPH[at].stText), alt(p.arrTEXTGRAPH[at].recImage);
        case HOTTEXT: rich(p.arrHOTTEXT[at].stText);
            for (auto& item : p.arrHOTTEXTItems) plain(item.stTitle), rich(item.stText);
            break;
        case CLICKGRAPH: rich(p.arrCLICKGRAPH[at].stText), alt(p.arrCLICKGRAPH[at].recImage);
            for (auto& item : p.arrCLICKGRAPHItems) rich(item.stText);
            break;
        case SELECTLIST: rich(p.arrSELECTLIST[at].stText), feedback(p.arrSELECTLIST[at]), alt(p.arrSELECTLIST[at].Image);
            for (auto& item : p.arrSELECTLISTItems) plain(item.stText);
            break;
        case DRAGDROP: rich(p.arrDRAGDROP[at].stText), feedback(p.arrDRAGDROP[at]);
            for (auto& item : p.arrDRAGDROPItems) plain(item.stText);
            break;
        case MOVIE: return rich(p.arrMOVIE[at].stText);
        case SINGLECOL: rich(p.arrSINGLECOL[at].stText), feedback(p.arrSINGLECOL[at]);
            for (auto& item : p.arrSINGLECOLItems) plain(item.stText);
            break;
        case OPENFEED: plain(p.arrOPENFEED[at].stTitle1), plain(p.arrOPENFEED[at].stTitle2);
            return rich(p.arrOPENFEED[at].stColumnText1, p.arrOPENFEED[at].stText);
        case FLASH_TEXT: return around(p.arrFLASH_TEXT[at]);
        case YOUTUBE: return around(p.arrYOUTUBE[at]), plain(p.arrYOUTUBE[at].stEmbedCode, kReplaceWalk);
        case QUIZRESULTS: { auto& q = p.arrQUIZRESULTS[at];
            rich(q.stTextFull, q.stTextPartial, q.stTextZero);
            return alt(q.recImageZero), alt(q.recImageFull), alt(q.recImagePartial); }
        case JUKEBOX: rich(p.arrJUKEBOX[at].stText);
            for (auto& item : p.arrJUKEBOXItems) plain(item.stSubtitles), rich(item.stTranscript);
            break;
        case TIMELINE: rich(p.arrTIMELINE[at].stText);
            for (auto& item : p.arrTIMELINEItems) {
                if (walk_ == kReplaceWalk) plain(item.stTitle), plain(item.stToolTip);
                rich(item.stBody);
                if (walk_ == kCopySpellWalk) plain(item.stToolTip), plain(item.stTitle);
            }
            break;
        case FILLGAP: return feedback(p.arrFILLGAP[at]), plain(p.arrFILLGAP[at].stPlainText), rich(p.arrFILLGAP[at].stGapText);
        }
    }
    // clang-format on

    TextWalkKind walk_;
};

// Returns the texts as the user was shown them.
std::vector<std::string> correct(Project& project, TextWalkKind walk) {
    std::vector<std::string> visited;
    if (walk == kReplaceWalk) {
        EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"zzq", u"fine"}, [&](Hits& hits) {
            visited.push_back(hits.text().stored());
            hits.replace();
            return Confirmed::Take;
        }));
        return visited;
    }
    Proofreader reader;
    Progress silent;
    checkCourse(project, walk, reader, silent, [&](TextCheck& check, int) {
        visited.push_back(check.text().stored());
        check.change(u"fine");
        return CheckedText{.store = true};
    });
    return visited;
}

using ChangedWords = Rebuild;

}  // namespace

TEST(CourseTexts, EachWalkChangesItsOwnTextsAndNoOthers) {
    for (const TextWalkKind walk : {kReplaceWalk, kSpellWalk, kCopySpellWalk}) {
        SCOPED_TRACE(walk);
        Project project = markedCourse();
        const ByHand expected(project, walk);
        project.bAutoSaveDue = true;
        const std::vector<std::string> visited = correct(project, walk);
        const auto [found, wanted] = std::ranges::mismatch(visited, expected.visited);
        EXPECT_EQ(found == visited.end() ? "none" : *found, wanted == expected.visited.end() ? "none" : *wanted)
            << "A new text belongs into ByHand, too.";
        EXPECT_GT(expected.visited.size(), 100U);
        EXPECT_TRUE(project == expected.project);
    }
}

// A field that this names is unknown to CourseTexts.cpp, so nobody spells or searches it, and to UserFiles.cpp, so its
// file is not in the course.
TEST(CourseTexts, EveryTextOfARecordIsSearchedOrNamesAFileButForThese) {
    Project project;
    project.arrPageIndex.append();
    forEachTemplate([&](auto lists) {
        const int entry = project.arrPageIndex.append({.Kind = PAGE_ENTRY, .TemplateType = lists.code});
        auto& pages = project.*lists.pages;
        pages[pages.append()].iPageIndex = number::toInteger(entry);
    });
    Marker marker;
    std::map<std::string, std::string> fieldsByText;
    const auto passOver = [&](const auto&... texts) { (fieldsByText.erase(texts), ...); };
    const auto mark = [&](auto& record) {
        fields(marker, record);
        int number = 0;
        eachText(record, [&](std::string_view text) {
            fieldsByText.emplace(text, typeid(record).name() + (", text " + std::to_string(++number)));
        });
        if constexpr (requires { record.stAltContent; }) passOver(record.stAltContent, record.stReserved);
    };
    mark(project.recProject);
    forEachList(project, [&](auto& records) {
        if constexpr (requires { records[1].iOwner; }) records[records.append()].iOwner = 1;
        mark(records[1]);
    });

    const ProjectHeader& header = project.recProject;
    passOver(header.stAuthor, header.CourseFont.stName, header.stHelpFile, header.stCookieExtra, header.stManifestTitle,
             header.stSpare3, header.stSpare4, header.stReviewNotes);
    const DRAGDROPRecord& sorting = project.arrDRAGDROP[1];
    passOver(sorting.stOldColumn1, sorting.stOldColumn2, sorting.arrColumns[0].stName, sorting.arrColumns[1].stName);
    passOver(project.arrDRAGDROPItems[1].Image.stAlt, project.arrSINGLECOLItems[1].stTarget);
    passOver(project.arrCLICKGRAPHItems[1].stArea, project.arrCLICKGRAPHItems[1].stAlt);
    passOver(project.arrTEXTGRAPH[1].stOverlayColour, project.arrFLASH[1].stText, project.arrFILLGAP[1].stText);
    passOver(project.arrJUKEBOXItems[1].stToolTip, project.arrJUKEBOXPictures[1].stCaption);

    for (const TextWalkKind walk : {kReplaceWalk, kSpellWalk, kCopySpellWalk}) {
        for (const auto& texts : textsOf(project, walk)) {
            for (const CourseText& text : texts) fieldsByText.erase(*text.field);
        }
    }
    for (const UserFileEntry& file : modPage::Publish_CreatePreview_GetUserImages(project).images) {
        fieldsByText.erase(file.FileName);
    }
    EXPECT_THAT(fieldsByText, testing::IsEmpty());
}

TEST(CourseTexts, ItemsGoWithTheirPageWhereverTheyAreStored) {
    Project project;
    const PageEntry page{.Kind = PAGE_ENTRY, .TemplateType = HOTTEXT};
    project.arrPageIndex = {{}, {.Kind = SECTION_ENTRY}, page, page};
    project.arrHOTTEXT = {{.iPageIndex = 3}, {.iPageIndex = 2}, {.iPageIndex = 9, .stText = "zzq of no page"}};
    project.arrHOTTEXTItems = {{.iOwner = 1, .stTitle = "zzq c"},
                               {.iOwner = 2, .stTitle = "zzq a"},
                               {.iOwner = 7, .stTitle = "zzq of nobody"},
                               {.iOwner = 2, .stTitle = "zzq b"}};
    EXPECT_THAT(correct(project, kReplaceWalk), testing::ElementsAre("zzq a", "zzq b", "zzq c"));
}

TEST_F(ChangedWords, ShowInTheNextBuild) {
    for (const int menuStyle : {1, 2, 3}) {
        project = SampleCourse(" zzq").project;
        project.recProject.iMenuStyle = number::toInteger(menuStyle);
        build();
        // The project, a section and a page, each by itself: the marks of one must not do the work of another.
        for (const int entry : {0, 1, 2}) {
            SCOPED_TRACE(testing::Message() << "menu " << menuStyle << ", entry " << entry);
            EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"zzq", u"fine", kCurrentPage, entry}, [](Hits& hits) {
                while (!hits.atEnd()) hits.replace();
                return Confirmed::Take;
            }));
            build();
            expectSameAsNew();
        }
    }
}

// A replacement marks the section alone, while the menus of these designs belong to the whole course.
TEST_F(ChangedWords, NoFileOfAnOlderDesignKeepsTheFormerTitleOfASection) {
    const auto filesWith = [&](const std::string& title) {
        std::vector<std::string> paths;
        for (const auto& [path, content] : filesIn(order.folders)) {
            if (content.find(title) != std::string::npos) paths.push_back(path);
        }
        return paths;
    };
    for (const Design older : {Design::Classic, Design::Accessible}) {
        design = older;
        for (const auto& [menu, isWhole] :
             {std::pair{LIST_MENU, false}, {LIST_MENU, true}, {INTERACTIVE_MENU, false}}) {
            SCOPED_TRACE(testing::Message() << static_cast<int>(design) << ", menu " << menu << ", whole " << isWhole);
            header.iMenuStyle = menu;
            order.settings.FullCourse = isWhole;
            project.arrPageIndex[1].Title = "Zzqfirst";
            MarkChanged(project, 1);
            build();
            const std::vector<std::string> titled = filesWith("Zzqfirst");
            EXPECT_THAT(titled, testing::Not(testing::IsEmpty()));
            EXPECT_TRUE(EnteredCorrectly_SearchForText(project, {u"Zzqfirst", u"Zzqsecond"}, [](Hits& hits) {
                hits.replace();
                return Confirmed::Take;
            }));
            build();
            EXPECT_THAT(filesWith("Zzqfirst"), testing::IsEmpty());
            EXPECT_EQ(filesWith("Zzqsecond"), titled);
        }
    }
}
