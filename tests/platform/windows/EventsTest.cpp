#include "platform/ui/Events.h"

#include <gtest/gtest.h>

#include <QPushButton>

#include "platform/Errors.h"
#include "tests/support/ScriptedQuestions.h"

TEST(Events, AnErrorInAHandlerIsReportedAndTheProgramGoesOn) {
    ScriptedQuestions user;
    user.expect("Form: cvMain\rRoutine: Command1_Click\rError 9");
    QPushButton button;
    int later = 0;
    ui::on(&button, &QPushButton::clicked, &button, "cvMain", "Command1_Click",
           [] { throw RuntimeError(errors::kOutsideList); });
    ui::on(&button, &QPushButton::clicked, &button, "cvMain", "Command1_Click", [&](bool) { ++later; });
    button.click();
    EXPECT_EQ(later, 1);
}
