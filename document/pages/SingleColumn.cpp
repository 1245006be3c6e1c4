#include "document/pages/SingleColumn.h"

#include <algorithm>
#include <numeric>
#include <vector>

#include "platform/Machine.h"
#include "platform/Text.h"

namespace modPage_SINGLECOL {

Exercise gWriteHTML_SINGLE_COL_DRAG_AND_DROP_Reorder(Records<SINGLECOLItemRecord> items) {
    std::ranges::stable_sort(items, {}, &SINGLECOLItemRecord::iOrder);
    Exercise exercise;
    for (const SINGLECOLItemRecord& item : items) {
        exercise.answers.append({text::trim(item.stText), exercise.answers.count() + 1});
        exercise.targets.append(text::trim(item.stTarget));
        exercise.hasTargetTexts |= !text::isBlank(item.stTarget);
    }
    return exercise;
}

void gWriteHTML_SINGLE_COL_DRAG_AND_DROP_ReorderAnswers(Records<SINGLECOLAnswer>& answers) {
    std::vector<int> places(answers.count());
    std::iota(places.begin(), places.end(), 1);
    Records<SINGLECOLAnswer> shuffled = answers;
    for (const SINGLECOLAnswer& answer : answers) {
        const int left = static_cast<int>(places.size());
        const int drawn = std::min<int>(number::toInteger(machine::random() * left + 1), left) - 1;
        shuffled[places[drawn]] = answer;
        places.erase(places.begin() + drawn);
    }
    answers = std::move(shuffled);
}

std::string answerString(const Records<SINGLECOLAnswer>& answers) {
    std::vector<std::string> places(answers.count());
    for (int place = 1; place <= answers.upperBound(); ++place) {
        places.at(answers[place].iCorrectPos - 1) = std::to_string(place);
    }
    return text::join(places, "_");
}

}  // namespace modPage_SINGLECOL
