#include "editor/course/windows/SettingsCommands.h"

#include "common/LinkedFolders.h"
#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/FontChoice.h"
#include "designs/windows/ColoursDialog.h"
#include "designs/windows/DesignDialog.h"
#include "designs/windows/LogoDialog.h"
#include "designs/windows/PackageDialogs.h"
#include "editor/course/ProjectDocuments.h"
#include "editor/panels/PageFiles.h"
#include "editor/panels/windows/PictureResizing.h"
#include "editor/windows/Frame.h"
#include "editor/words/windows/GlossaryDialog.h"
#include "media/MediaSelection.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"
#include "richtext/FernBox.h"

namespace {

constexpr char kHelpFilter[] =
    "Word Document (*.doc; etc)|*.docx;*.dotx;*.dotm;*.doc;*.dot;*.rtf;*.RTF;*.DOCX;*.DOTX;*.DOTM;*.DOC;*.DOT;*.mht;"
    "*.MHT|Adobe documents (*.pdf)|*.pdf;*.PDF;|All Document |*.docx;*.dotx;*.dotm;*.doc;*.dot;*.rtf;*.RTF;*.DOCX;"
    "*.DOTX;*.DOTM;*.DOC;*.DOT;*.pdf;*.PDF;|All Files(*.*)|*.*";

std::string menuFolder(const ProjectFolders& folders) {
    return folders.Images + "menu\\";
}

template <class Work>
void run(ProjectView& view, const char* routine, Work work) {
    reported("cvMain", routine, [&] { work(view.open()); });
    view.showPanel();
}

}  // namespace

void DoDesignsUpdate(ProjectView& view) {
    run(view, "DoDesignsUpdate", [](OpenProject& open) {
        if (!checkNoLinkedFolders(open.ProjectFolder, "The design cannot be changed.")) return;
        cvDesigns form(designChoicesOf(open.project.recProject), open.ProjectFolder.ImagesSystem);
        if (modVorl::DisplayModal(form)) storeDesign(open.project, form.choices(), form.pictures());
    });
}

void DoFontColours(ProjectView& view) {
    run(view, "DoFontColours", [](OpenProject& open) {
        ColoursAndTexts edited = coloursAndTextsOf(open.project);
        if (modAccessFiles::gDoProjectColours(edited, false)) storeColoursAndTexts(open.project, edited);
    });
}

void DoGlossaryUpdate(ProjectView& view) {
    run(view, "DoGlossaryUpdate", [](OpenProject& open) {
        Glossary edited = glossaryOf(open.project);
        if (editGlossary(edited)) storeGlossary(open.project, edited);
    });
}

// The project file holds nothing of the menu, and every build copies it.
void SelectFlashMenu(ProjectView& view) {
    run(view, "DisplayFlashMenuName", [](OpenProject& open) {
        if (!checkNoLinkedFolders(open.ProjectFolder, "The menu cannot be changed.")) return;
        modFlashMenu::gFlashMenuSelect(menuFolder(open.ProjectFolder), PackageKind::Menu);
    });
}

void Logo_Select(ProjectView& view) {
    run(view, "Logo_Select", [](OpenProject& open) {
        const ProjectHeader& header = open.project.recProject;
        const std::string former = userFile(header.Logo.stFile, open.ProjectFolder);
        LogoChoice logo{former, header.Logo.stAlt, header.bResizeLogo != kFalse};
        const questions::FileDialog browsing{
            .title = "Please select a logo...", .filter = kImageFilter, .folder = open.ProjectFolder.ImagesUser};
        const auto resizeFile = [&] { resizePicture(open, files::nameOnDisk(former), SIZE_LOGO, false); };
        if (!modLogo::gLogo_Select(logo, browsing, resizeFile)) return;
        std::string name = logo.picture == former ? header.Logo.stFile : "";
        if (logo.picture != former && !logo.picture.empty()) {
            name = bringIntoProject(logo.picture, open.ProjectFolder, open.WorkFolder);
            if (name.empty()) return;
        }
        storeLogo(open.project, name, logo.alternative, logo.resize);
    });
}

void selectCourseFont(ProjectView& view, ui::Label& label) {
    run(view, "cmdHelp_Click", [&](OpenProject& open) {
        FontSettings font = open.project.recProject.CourseFont;
        if (modSetup::gChangeFonts(font, false, label)) storeCourseFont(open.project, font);
    });
}

void selectHelpFile(ProjectView& view) {
    run(view, "cmdHelp_Click", [](OpenProject& open) {
        const std::string name =
            DoDocSelect(editor::frame().CD(), kHelpFilter, "A Help File", open.ProjectFolder.IncludedFiles);
        if (!name.empty()) storeHelpFile(open.project, name);
    });
}

void resetHelpFile(ProjectView& view) {
    run(view, "cmdHelp_Click", [](OpenProject& open) { storeHelpFile(open.project, ""); });
}

void DoFontColoursOld(ProjectView& view) {
    run(view, "DoFontColoursOld", [](OpenProject& open) {
        ColoursAndTexts edited = coloursAndTextsOf(open.project);
        if (!modAccessFiles::gDoProjectColours(edited, false)) return;
        storeColoursAndTexts(open.project, {open.project.recButtonTexts, edited.colours});
    });
}

void loadFontsTypes(ProjectView& view) {
    run(view, "loadFontsTypes", [&view](OpenProject&) {
        const QString name = ui::toQt(program().gstEditorFont);
        for (QWidget* control : view.widget().findChildren<QWidget*>()) {
            if (auto* const box = qobject_cast<fernBox*>(control)) box->Font().setName(name);
            if (!qobject_cast<ui::TextBox*>(control) && !qobject_cast<ui::TextArea*>(control)) continue;
            QFont font = control->font();
            font.setFamily(name);
            control->setFont(font);
        }
    });
}

void stripResources(ProjectView& view, PackageKind kind) {
    const ProjectFolders& folders = view.open().ProjectFolder;
    if (!checkNoLinkedFolders(folders, "No package can be made of this project.")) return;
    modFlashMenu::gFlashMenuStrip(kind == PackageKind::Menu ? menuFolder(folders) : folders.ImagesSystem, kind);
}
