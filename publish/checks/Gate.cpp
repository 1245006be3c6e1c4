#include "publish/checks/Gate.h"

#include <algorithm>

#include "common/Reporter.h"
#include "platform/Questions.h"

std::vector<ExamSection> sectionsOf(const Project& project) {
    std::vector<ExamSection> sections;
    for (const PageEntry& entry : project.arrPageIndex) {
        if (entry.Kind == SECTION_ENTRY) {
            sections.push_back({entry.Title});
        } else if (entry.Kind != ROOT_ENTRY && !sections.empty()) {
            ++sections.back().Pages;
        }
    }
    return sections;
}

namespace modPublish {

Gate ecCanDoPublishPreview(const Project& project, Mode mode) {
    const std::vector<ExamSection> sections = sectionsOf(project);
    if (sections.empty() || std::ranges::count(sections, 0, &ExamSection::Pages) > 0) {
        const std::string lack = sections.empty() ? "no Pages" : "at least one Section with no Pages";
        modVorl::ShowWarning("Project has " + lack + ".  Cannot " + (mode == Mode::Preview ? "Preview." : "Publish."));
        return Gate::Refused;
    }
    if (mode == Mode::Preview || !project.bProjectChanged) return Gate::Open;

    using questions::Answer;
    const Answer answer = questions::ask(
        {"Do you want to save outstanding changes before publishing this project?\n\nThis is recommended.",
         "Save Changes", questions::Buttons::YesNoCancel});
    return answer == Answer::Yes ? Gate::SaveFirst : answer == Answer::No ? Gate::Open : Gate::Refused;
}

}  // namespace modPublish
