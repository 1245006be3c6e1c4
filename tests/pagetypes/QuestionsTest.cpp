// Which answer a question page takes for the right one. The sample's questions have a blank item in between.
#include "output/QuestionScripts.h"
#include "tests/pagetypes/WrittenPages.h"

using testing::HasSubstr;

TEST_F(WrittenPages, TheRightChoiceGoesByItsPlaceOnThePage) {
    EXPECT_THAT(pageOf(MCQ), HasSubstr(R"(<label for="option2" >Raise the alarm)"));
    EXPECT_THAT(pageOf(MCQ), HasSubstr("page_ans= \"" + modPage_new::new_encode_answer("2") + "\""));
    EXPECT_THAT(pageOf(MCQ, Design::Classic), HasSubstr(R"(aString="2")"));
    EXPECT_THAT(pageOf(MCQ, Design::Accessible), HasSubstr("Answer 2 - Raise the alarm"));
}
