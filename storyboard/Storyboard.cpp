#include "storyboard/Storyboard.h"

#include <algorithm>

#include "common/LinkedFolders.h"
#include "common/Paths.h"
#include "common/ProjectFolders.h"
#include "common/Reporter.h"
#include "platform/Text.h"
#include "publish/course/CourseOptions.h"
#include "storyboard/PageRows.h"

namespace storyboard {
namespace {

constexpr int kPagesShare = 70;  // per cent of the work; the rest is packing

// Moves a bar of a hundred steps.
class Percent {
  public:
    explicit Percent(Progress& progress) : progress_(progress) { progress.setMaximum(100); }
    void reach(int percent) {
        for (; done_ < percent; ++done_) progress_.step();
    }

  private:
    Progress& progress_;
    int done_ = 0;
};

ProjectFolders foldersOf(const std::string& projectFile) {
    return projectFolders(modMain::GetFolderOfPath(projectFile));
}

void addFrontRows(Rows& rows, const ProjectHeader& header, const std::string& projectFile) {
    rows.plain("Author's Name", header.stAuthor);
    rows.file("Project File", modMain::GetFileNameOfPath(projectFile));
    rows.plain("Front Page Title", header.stFrontTitle);
    rows.rich("Front Page Description", header.stFrontDescription);
    if (header.iMenuStyle == LIST_MENU) rows.plain("Front Page Instruction", header.stFrontInstruction);
    if (header.iMenuStyle != FLASH_MENU) rows.picture("Logo File", header.Logo);
    rows.file("Help File", header.stHelpFile);
    rows.rich("Review Notes", header.stReviewNotes);
}

files::Outcome write(Progress& progress, const std::string& path, const std::string& projectFile,
                     const Project& project) {
    const std::string pictures = foldersOf(projectFile).ImagesUser;
    const auto& index = project.arrPageIndex;
    Percent percent(progress);
    docx::Document document;

    document.addTitle(index[0].Title);
    Rows front(document, pictures);
    addFrontRows(front, project.recProject, projectFile);
    document.addTable(front.all());

    for (int entry = 1, section = 0, page = 0; entry <= index.upperBound(); ++entry) {
        if (index[entry].Kind == SECTION_ENTRY) {
            ++section;
            page = 0;
            document.addHeading(1, index[entry].Title);
            const RichText description = RichText::fromRtf(index[entry].Description);
            if (!isBlank(description)) document.addText(description);
        } else {
            // A page before the first section has no number.
            const std::string number = section == 0 ? "" : std::to_string(section) + "." + std::to_string(++page) + " ";
            document.addHeading(2, number + index[entry].Title);
            Rows rows(document, pictures);
            addPageRows(rows, project, entry);
            document.addTable(rows.all());
        }
        percent.reach(entry * kPagesShare / index.upperBound());
    }
    return document.save(path, [&](int packed) { percent.reach(kPagesShare + packed * (100 - kPagesShare) / 100); });
}

}  // namespace
}  // namespace storyboard

namespace modTools {

bool isWordDocument(const std::string& path) {
    return text::endsWithIgnoringCase(path, ".doc") || text::endsWithIgnoringCase(path, ".docx");
}

bool gDoWordOutput(Progress& progress, const std::string& documentPath, const std::string& projectFile,
                   const Project& project) {
    return reported("modTools", "gDoWordOutput", false, [&] {
        if (std::ranges::count(project.arrPageIndex, SECTION_ENTRY, &PageEntry::Kind) == 0) {
            modVorl::ShowWarning("No sections found.");
            return false;
        }
        if (!checkNoLinkedFolders(storyboard::foldersOf(projectFile), "No storyboard was written.")) return false;
        const files::Outcome written = storyboard::write(progress, documentPath, projectFile, project);
        if (written) return true;
        const char* const failed =
            files::exists(documentPath) ? "Can not over-write Word document." : "Can not write Word document.";
        modVorl::ShowWarning(failed + ("\n\n" + written.reason()));
        return false;
    });
}

}  // namespace modTools
