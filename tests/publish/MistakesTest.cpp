// Courses that are whole but wrong: the build says so, each time.
#include "platform/Text.h"
#include "platform/rtf/RichText.h"
#include "publish/checks/QuizChecks.h"
#include "tests/publish/BuiltCourse.h"
#include "tests/tools/SampleChanges.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Mistakes : public BuiltCourse {
  protected:
    // Of a second build too, which writes no page.
    std::vector<std::string> warnings() {
        const BuildResult first = tryBuild();
        EXPECT_TRUE(first);
        EXPECT_EQ(tryBuild().warnings, first.warnings);
        return first.warnings;
    }
    auto names(TemplateCode code, const std::string& what) const {
        return AllOf(testing::StartsWith("Page "),
                     HasSubstr("\"" + project.arrPageIndex[sample.entryOf(code)].Title + "\" " + what));
    }
};

}  // namespace

TEST_F(Mistakes, AScoredQuestionWithoutARightAnswerThatALearnerSees) {
    for (MCQItemRecord& answer : project.arrMCQItems) answer.bCorrect = flag(answer.stText.empty());
    for (SELECTLISTItemRecord& option : project.arrSELECTLISTItems) option.bCorrect = kFalse;
    const std::string what = "counts to the score, but has no right answer";
    EXPECT_THAT(warnings(), ElementsAre(names(MCQ, what), names(SELECTLIST, what)));

    project.arrSELECTLIST[1].bCountsToScore = kFalse;
    const std::vector<std::string> left = warnings();
    ASSERT_THAT(left, ElementsAre(names(MCQ, what), names(SELECTLIST, "has no right answer: its feedback")));
    const std::string page = left[0].substr(0, left[0].find(" \""));
    const Quiz quiz = modAssessment::Publish_QuizExamine(project);
    for (const auto check :
         {modAssessment::Publish_QuizExplore_SCO_SINGLE, modAssessment::Publish_QuizExplore_SCO_MULTI}) {
        EXPECT_EQ(check(quiz).serious, "Section 3: " + page + " has no right answer.\r\n");
    }
}

TEST_F(Mistakes, AScoredPageWithNothingToAnswer) {
    project.arrDRAGDROPItems.clear();
    for (SINGLECOLItemRecord& item : project.arrSINGLECOLItems) item.stText = " ";
    RichText passage = RichText::fromText(u"No word for ____ and __  __, no __gap <hr class=\"a__b\">");
    passage.paragraphs[0].runs.push_back(richtext::link(u"here", u"http://a.org/__init__"));
    project.arrFILLGAP[1].stGapText = passage.toRtf();
    const std::string what = "counts to the score, but has nothing to answer";
    EXPECT_THAT(warnings(), ElementsAre(names(DRAGDROP, what), names(SINGLECOL, what), names(FILLGAP, what)));
    EXPECT_THAT(modAssessment::Publish_QuizExplore_SCO_SINGLE(modAssessment::Publish_QuizExamine(project)).serious,
                HasSubstr(" has nothing to answer."));
}

TEST_F(Mistakes, APageWithoutWhatItIsAbout) {
    project.arrTEXTGRAPH[1].recImage.stFile = " ";
    project.arrCLICKGRAPH[1].recImage.stFile = "";
    project.arrMOVIE[1].stVideoFile = "";
    project.arrFLASH_TEXT[1].stFlashFile = "";
    project.arrYOUTUBE[1].stEmbedCode = "";
    project.arrJUKEBOXItems.clear();
    project.arrOPENFEED[1].iStatement2 = 7;
    EXPECT_THAT(warnings(), testing::UnorderedElementsAre(
                                names(TEXTGRAPH, "has no picture"), names(CLICKGRAPH, "has no picture"),
                                names(MOVIE, "has no film"), names(FLASH_TEXT, "has no Flash film"),
                                names(YOUTUBE, "has no embed code"), names(JUKEBOX, "has no item to play"),
                                names(OPENFEED, "shows input index 7 on the right")));
    order.settings.IsPublish = false;
    EXPECT_THAT(warnings(), IsEmpty()) << "a preview shows work as it goes on";
}

TEST_F(Mistakes, AnItemThatLacksItsOtherHalf) {
    project.arrHOTTEXTItems[1].stTitle = " ";
    project.arrHOTTEXTItems[3].stText = asRichText(" ");
    project.arrCLICKGRAPHItems[1].stArea = "";
    project.arrCLICKGRAPHItems[3].stText = "";
    EXPECT_THAT(warnings(), ElementsAre(names(HOTTEXT, "has display text 1, but no hot text for it."),
                                        names(HOTTEXT, "has hot text 3, but no display text for it."),
                                        names(CLICKGRAPH, "has display text 1, but no hot spot for it."),
                                        names(CLICKGRAPH, "has hot spot 3, but no display text for it.")));
}

TEST_F(Mistakes, TextsThatTheLearnersWordsReplace) {
    project.arrOPENFEED[1].iStatement1 = 1;
    const int copy = sample.entryOf(TEXT);  // earlier in the course
    project.arrPageIndex[copy].TemplateType = OPEN_IN;
    project.arrTEXT.clear();
    project.arrOPEN_IN.append(OPEN_INRecord(project.arrOPEN_IN[1]));
    project.arrOPEN_IN[2].iPageIndex = number::toInteger(copy);
    const std::string original = project.arrPageIndex[project.arrOPEN_IN[1].iPageIndex].Title;
    EXPECT_THAT(warnings(), ElementsAre(HasSubstr(original + "\" has the same input index 1 as an earlier page"),
                                        names(OPENFEED, "shows input index 1 on the left, and not its own \"Text")));
}

TEST_F(Mistakes, AResultsPageWithoutAQuestionInItsPackage) {
    askEarlier(project, 1);
    shortenQuiz(project, 0);
    EXPECT_THAT(warnings(), IsEmpty());
    order.settings.PublishType = PUBLISH_MULTI_SCO;
    const auto isEmptyScore = names(QUIZRESULTS, "shows a score, but nothing counts to it");
    EXPECT_THAT(warnings(), ElementsAre(isEmptyScore));
    order.settings.PublishType = PUBLISH_SINGLE_SCO;
    project.arrMCQ[2].bCountsToScore = kFalse;
    EXPECT_THAT(warnings(), ElementsAre(isEmptyScore));
}

TEST_F(Mistakes, SoundsThatNoLearnerHears) {
    project.recProject.bAudio = kFalse;
    EXPECT_THAT(warnings(),
                ElementsAre(AllOf(HasSubstr("a sound that no learner hears"), HasSubstr("\"Allow Audio Files\""))));
}

TEST_F(Mistakes, EachLinkToAFileInAPackage) {
    const auto linkTo = [](const std::string& target) {
        RichText rich;
        rich.paragraphs[0].runs = {richtext::link(u"form", text::toUtf16(target))};
        return rich.toRtf();
    };
    const std::string there = order.source.Root + "there.doc";
    files::write(there, "x").orThrow();
    project.arrMCQ[1].stText = linkTo(there);
    project.arrINTRO[1].stText = project.arrTEXT[1].stText1 = linkTo("C:\\Forms\\form.doc");
    EXPECT_THAT(warnings(), IsEmpty());
    order.settings.PublishType = PUBLISH_SINGLE_SCO;
    // A path of other machines stays as it is, although a program path begins like it.
    const std::string form = "links to the file C:\\Forms\\form.doc,";
    EXPECT_THAT(warnings(), ElementsAre(names(INTRO, form), names(TEXT, form),
                                        names(MCQ, "links to the file " + files::shown(there))));
}

TEST_F(Mistakes, AnEmbedCodeThatThePageDoesNotShow) {
    project.arrYOUTUBE[1].stEmbedCode = "https://video.invalid/watch?v=1";
    EXPECT_THAT(warnings(), ElementsAre(names(YOUTUBE, "shows \"[Invalid Object Code Entered]\"")));
}

TEST_F(Mistakes, APictureThatIsNone) {
    project.arrMCQ[1].Image.stFile = "letter.JPG";
    files::write(order.source.ImagesUser + "letter.jpg", "Dear Anna,").orThrow();
    files::write(order.source.ImagesSystem + "next.png", "").orThrow();
    EXPECT_THAT(warnings(), ElementsAre(names(MCQ, "names the file \"letter.JPG\", which is no picture"),
                                        HasSubstr("/Sample/images/system/next.png is no picture")));
}

// A Mac keeps such a file beside each file on a disk of another system.
TEST_F(Mistakes, HiddenFilesAreNone) {
    project.recProject.bIncludeAllFiles = kTrue;
    const ProjectFolders& folders = order.source;
    for (const std::string& folder :
         {folders.ImagesSystem, folders.ImagesUser, folders.Images + "menu\\", folders.IncludedFiles}) {
        for (const files::Entry& file : files::list(folder)) files::write(folder + "._" + file.name, "Mac").orThrow();
    }
    EXPECT_THAT(warnings(), IsEmpty());
}

TEST_F(Mistakes, ASoundThatIsNone) {
    project.arrTEXT[1].stAudio = "letter.MP3";
    project.arrMCQ[1].stAudio = "letter.wav";
    for (const char* name : {"letter.mp3", "letter.wav"}) {
        files::write(order.source.ImagesUser + name, "Dear Anna,").orThrow();
    }
    EXPECT_THAT(warnings(), ElementsAre(names(TEXT, "names the file \"letter.MP3\", which is no sound"),
                                        names(MCQ, "names the file \"letter.wav\", which is no sound")));
}

TEST_F(Mistakes, AProjectWithoutTheButtonsThatItNeeds) {
    files::removeFile(order.source.ImagesSystem + "nexts.png").orThrow();
    EXPECT_THAT(warnings(), IsEmpty());
    for (const char* name : {"next.png", "btn_ok_rollover.png"})
        files::removeFile(order.source.ImagesSystem + name).orThrow();
    EXPECT_THAT(warnings(), ElementsAre(HasSubstr("pictures of its buttons: next.png, btn_ok_rollover.png.")));
}
