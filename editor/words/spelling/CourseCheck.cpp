#include "editor/words/spelling/CourseCheck.h"

#include <utility>

#include "common/Reporter.h"
#include "document/PageNumber.h"

namespace {

struct Walk {
    void run(TextWalkKind kind, Progress& progress) {
        progress.setMaximum(project.arrPageIndex.count());
        for (const std::vector<CourseText>& entry : textsOf(project, kind)) {
            for (const CourseText& text : entry) {
                if (progress.stopped() || !doShowSpell(text)) return;
            }
            progress.step();
        }
    }

    // False when the user ends the walk.
    bool doShowSpell(const CourseText& text) {
        TextCheck check(*text.field, text.kind, reader);
        const CheckedText checked = check.atEnd() ? CheckedText{.store = true} : shown(check, text.entry);
        if (checked.store && check.text().isChanged()) {
            std::string corrected = check.text().stored();
            if (guard.admits(text, corrected)) storeText(project, text, std::move(corrected));
        }
        return checked.goOn;
    }

    // A dialog that fails costs only its own text.
    CheckedText shown(TextCheck& check, int entry) const {
        return reported("cvMain", "doShowSpell_Display", CheckedText(), [&] { return ask(check, entry); });
    }

    Project& project;
    Proofreader& reader;
    const AskAboutText& ask;
    ChangeGuard guard;
};

}  // namespace

void checkCourse(Project& project, TextWalkKind kind, Proofreader& reader, Progress& progress,
                 const AskAboutText& ask) {
    Walk walk{project, reader, ask};
    reported("cvMain", kind == kSpellWalk ? "SpellCheckProject" : "DoSpellChecker", [&] { walk.run(kind, progress); });
    walk.guard.warn(project);
}

std::string spellCaption(const Project& project, int entry) {
    if (entry == 0) return "Spell Checker (Project Title)";
    const std::string number = modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, " Page ");
    return number.empty() ? "Spell Checker" : "Spell Checker (Section " + number + ")";
}
