#include "editor/words/spelling/windows/SpellCommands.h"

#include <QScopeGuard>

#include "common/Reporter.h"
#include "common/windows/ProgressWindow.h"
#include "document/DialogArrays.h"
#include "editor/project/WindowSlots.h"
#include "editor/words/spelling/CourseCheck.h"
#include "editor/words/spelling/windows/SpellDialog.h"
#include "platform/ui/Application.h"

namespace {

CheckedText doShowSpell_Display(TextCheck& check, std::string_view caption, QWidget& owner) {
    cvSpellChecker form(caption, owner);
    form.LoadTxt(check);
    if (form.tag.empty()) modVorl::DisplayModal(form);
    return {.store = form.tag == "OK" || form.tag == "SAVECANCEL",
            .goOn = form.tag != "CANCEL" && form.tag != "SAVECANCEL"};
}

}  // namespace

void SpellCheckProject(ProjectView& view) {
    Proofreader reader;
    if (!reader.open()) return;
    Project& project = view.open().project;
    {
        const BusyWindow busy(view.open().slot);
        frmProgressBar progress(&view.widget(), "Spell Checking...", 1);
        progress.offerHalt();
        checkCourse(project, kSpellWalk, reader, progress, [&](TextCheck& check, int entry) {
            return doShowSpell_Display(check, spellCaption(project, entry), view.widget());
        });
    }
    view.showTexts();
}

void DoSpellChecker(ProjectView& view, Proofreader& reader) {
    const auto erase = qScopeGuard(DialogArrays_Erase);
    reported("cvMain", "DoSpellChecker", [&] {
        if (!reader.open()) return;
        DialogArrays_Populate(view.open().project, false);
        const BusyWindow busy(view.open().slot);
        frmProgressBar progress(&view.widget(), "Spell Checking ...", 1);
        const ui::BusyPointer hourglass;
        checkCourse(garrDialog, kCopySpellWalk, reader, progress,
                    [&](TextCheck& check, int) { return doShowSpell_Display(check, "Check Spelling", view.widget()); });
        DialogArrays_Populate2(view.open().project);
        view.showTexts();
    });
}
