#include "common/Reporter.h"

#include <gtest/gtest.h>

#include "platform/Errors.h"
#include "tests/support/ScriptedQuestions.h"

TEST(Reporter, LaysTheReportOutInLines) {
    ScriptedQuestions user;
    const std::string text = errors::message(53);
    const struct {
        int number;
        std::string extra, expected;
    } cases[] = {
        {53, "", "Warning|Form: MDIForm1\rRoutine: DoNew\rError 53: " + text},
        {53, " a ", "Error 53: " + text + "\rAlso:  a "},
        {4000, "a", "Error 4000\rdbError "},
    };
    for (const auto& row : cases) {
        user.expect(row.expected);
        modVorl::ReportError("MDIForm1", "DoNew", row.number, row.extra);
    }
    EXPECT_EQ(user.asked()[0].text.find("Also"), std::string::npos);
    EXPECT_EQ(user.asked()[2].text.find("Also"), std::string::npos);
}

TEST(Reporter, AnErrorGivesTheFailureValueAndOneReport) {
    ScriptedQuestions user;
    user.expect("Form: modMain\rRoutine: work\rError 9");
    EXPECT_EQ(reported("modMain", "work", -1, []() -> int { throw RuntimeError(errors::kOutsideList); }), -1);
    EXPECT_EQ(reported("modMain", "work", -1, [] { return 3; }), 3);
}
