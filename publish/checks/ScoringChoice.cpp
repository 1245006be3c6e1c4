#include "publish/checks/ScoringChoice.h"

#include "common/Reporter.h"
#include "output/Lines.h"
#include "platform/Questions.h"

namespace scoring {

std::string passMarkText(int passMark, int questions) {
    return Lines::line("Passmark ", passMark - 1, " out of ", questions);
}

std::array<std::string, 4> details(const ScoringSettings& entry) {
    static constexpr const char* kStatus[] = {"Full SCORM (pass/fail/materyscore) implementation",
                                              "Status is incomplete until passmark the passed",
                                              "Status is incomplete until passmark the completed"};
    const bool hasMark = entry.PassMark != 0;
    return {kRecordings[entry.RecordScore],
            hasMark ? passMarkText(entry.PassMark, entry.QuestionCount) : "No Passmark Set",
            hasMark ? kStatus[entry.StatusMode] : "No LMS passmark set",
            entry.ReleaseLocking ? "Any page locking is lifted after first student attempt"
                                 : "Any page locking is constant for all student attempts"};
}

Doubt enteredCorrectly(const ScoringSettings& entry) {
    if (entry.RecordScore == DO_NOT_RECORD) {
        if (entry.PassMark == 0) return Doubt::None;
        modVorl::ShowWarning("If no student score recorded then no passmark can be set.");
        return Doubt::Recording;
    }
    const auto isSure = [](const std::string& wish, const std::string& title) {
        return questions::confirm("Are you sure you " + wish + "?", title);
    };
    if (entry.PassMark == 0) {
        return isSure("don't want to set a pass mark", "No Pass/Fail") ? Doubt::None : Doubt::PassMark;
    }
    const std::string status = entry.StatusMode == INCOMPLETE_OR_COMPLETED ? "completed" : "passed";
    if (entry.PassMark == 1 && !isSure("want everyone to always get " + status + " status", "Everyone to Pass")) {
        return Doubt::PassMark;
    }
    if (entry.PassMark == entry.QuestionCount + 1 &&
        !isSure("want only those students who get everything right to get " + status + " status",
                "Maximum Marks to Pass")) {
        return Doubt::PassMark;
    }
    if (entry.StatusMode != PASSED_OR_FAILED &&
        !isSure("want incomplete and " + status + " status available to students", "LMS recording " + status)) {
        return Doubt::Status;
    }
    return Doubt::None;
}

}  // namespace scoring
