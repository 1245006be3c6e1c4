// How a course that runs in a learning management system is scored: one record for the course, or one for each section.
#pragma once

enum ScoreRecording { DO_NOT_RECORD, RECORD_FIRST_ATTEMPT, RECORD_INCREASING, RECORD_EACH_ATTEMPT };
enum StatusReport { PASSED_OR_FAILED, INCOMPLETE_OR_PASSED, INCOMPLETE_OR_COMPLETED };

struct ScoringSettings {
    ScoreRecording RecordScore = RECORD_INCREASING;
    StatusReport StatusMode = PASSED_OR_FAILED;
    int PassMark = 0;  // 0 none; otherwise one more than the right answers that pass
    int QuestionCount = 0;
    int Section = 0;             // counts every section of the course from 1
    bool ReleaseLocking = true;  // a page that was answered once locks no more

    bool operator==(const ScoringSettings&) const = default;
};
