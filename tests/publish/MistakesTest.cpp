// Courses that are whole but wrong: the build says so, each time.
#include "publish/checks/QuizChecks.h"
#include "tests/publish/BuiltCourse.h"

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
    ASSERT_THAT(left, ElementsAre(names(MCQ, what)));
    const std::string page = left[0].substr(0, left[0].find(" \""));
    const Quiz quiz = modAssessment::Publish_QuizExamine(project);
    for (const auto check :
         {modAssessment::Publish_QuizExplore_SCO_SINGLE, modAssessment::Publish_QuizExplore_SCO_MULTI}) {
        EXPECT_THAT(check(quiz).serious, HasSubstr(page + " has no right answer."));
    }
}

TEST_F(Mistakes, AnEmbedCodeThatThePageDoesNotShow) {
    project.arrYOUTUBE[1].stEmbedCode = "https://video.invalid/watch?v=1";
    EXPECT_THAT(warnings(), ElementsAre(names(YOUTUBE, "shows \"[Invalid Object Code Entered]\"")));
    project.arrYOUTUBE[1].stEmbedCode = "";
    EXPECT_THAT(warnings(), IsEmpty());
}

TEST_F(Mistakes, APictureThatIsNone) {
    project.arrMCQ[1].Image.stFile = "letter.JPG";
    files::write(order.source.ImagesUser + "letter.jpg", "Dear Anna,").orThrow();
    files::write(order.source.ImagesSystem + "next.png", "").orThrow();
    EXPECT_THAT(warnings(), ElementsAre(names(MCQ, "names the file \"letter.JPG\", which is no picture"),
                                        HasSubstr("/Sample/images/system/next.png is no picture")));
}

TEST_F(Mistakes, AProjectWithoutTheButtonsThatItNeeds) {
    files::removeFile(order.source.ImagesSystem + "nexts.png").orThrow();
    EXPECT_THAT(warnings(), IsEmpty());
    for (const char* name : {"next.png", "btn_ok_rollover.png"})
        files::removeFile(order.source.ImagesSystem + name).orThrow();
    EXPECT_THAT(warnings(), ElementsAre(HasSubstr("pictures of its buttons: next.png, btn_ok_rollover.png.")));
}
