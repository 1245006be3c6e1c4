#include "document/ProjectStorage.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "document/PageIndex.h"
#include "document/PageNumber.h"
#include "document/ProjectFile.h"
#include "document/Repair.h"
#include "platform/Files.h"
#include "platform/Machine.h"
#include "platform/Questions.h"
#include "platform/RichText.h"
#include "platform/Text.h"

namespace {

const std::string kVersion6Title = "Save Project to Version 6";

// Shows in the status bar how far a save is, and clears it at the end.
class progressWriter {
  public:
    progressWriter(Progress& statusBar, int steps) : statusBar_(statusBar), steps_(steps) {}
    ~progressWriter() { statusBar_.text(""); }
    progressWriter(const progressWriter&) = delete;

    void nextP() { statusBar_.text("Saving: " + std::to_string(++done_ * 100 / steps_) + "%"); }

  private:
    Progress& statusBar_;
    int steps_;
    int done_ = 0;
};

// An earlier save for older versions leaves both files in the folder, and the other one may be the newer.
bool mayReplace(const std::string& path) {
    return !files::exists(path) ||
           questions::confirm("The project's folder holds a version 6 file of this name already:\r\r" +
                                  files::shown(path) + "\r\rDo you want to replace it?",
                              kVersion6Title);
}

// The user knows a text by what its box shows.
std::string beginningOf(const std::string& text) {
    constexpr std::size_t kShown = 60;
    const bool isRich = text.starts_with("{\\rtf");
    const std::string plain = text::trim(isRich ? text::fromUtf16(RichText::fromRtf(text).text()) : text);
    return plain.substr(0, std::min(plain.find_first_of("\r\n"), kShown));
}

std::string placeOf(const Project& project, int entry) {
    if (!project.arrPageIndex.has(entry)) return "the project itself";
    const std::string number = modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, ".");
    return (number.empty() ? "" : "page " + number + " ") + "\"" + project.arrPageIndex[entry].Title + "\"";
}

void tellTooLong(const TextTooLong& error, const Project& project) {
    modVorl::ShowWarning("The project was not saved, because a text of " + placeOf(project, error.pageIndex()) +
                         " is too long:\r\r" + beginningOf(error.text()) + "...\r\rWith its formatting it has " +
                         std::to_string(error.text().size()) + " characters, and there is room for " +
                         std::to_string(FieldWriter::kLongestText) + ".");
}

}  // namespace

bool modVersion6::gConfirmVersion6_Save() {
    return questions::confirm("Are you ready to save this project to the new version of the Brisa?", kVersion6Title);
}

namespace modHardDisk {

bool HardDisk_FileSave(int versionCode, bool& bVersion6, std::string& path, Project& project, Progress& statusBar) {
    return reported("modHardDisk", "HardDisk_FileSave", false, [&] {
        const bool ordinary = versionCode >= kFormat60;
        const bool becomesVersion6 = ordinary && !bVersion6;
        const std::string target = path + (ordinary ? ".qx6" : ".qx5");
        if (becomesVersion6 && !(modVersion6::gConfirmVersion6_Save() && mayReplace(target))) return false;

        std::string& cookie = project.recProject.stCookieExtra;
        if (text::isBlank(cookie)) cookie = machine::timeStamp();

        progressWriter progress(statusBar, 2);
        try {
            const std::string bytes = ordinary ? writeProject(project) : writeProject(project, versionCode);
            progress.nextP();
            if (const files::Outcome written = files::write(target, bytes); !written) {
                modVorl::ShowWarning("The project was not saved.\r\r" + written.reason());
                return false;
            }
        } catch (const TextTooLong& error) {
            tellTooLong(error, project);
            return false;
        }
        if (becomesVersion6) modSetup::delFile(path + ".qx5");
        bVersion6 = bVersion6 || ordinary;
        path = target;
        return true;
    });
}

bool HardDisk_FileGet(const std::string& path, Project& project) {
    return reported("cvMain", "HardDisk_FileGet", false, [&] {
        Project read;
        try {
            read = readProject(files::read(path), modAccessFiles::gRegistry_GetHTML_Labels().texts);
        } catch (const DamagedFile& error) {
            modVorl::ShowWarning(error.what());
            return false;
        } catch (const RuntimeError& error) {
            modVorl::ShowWarning("The project was not opened.\r\r" + std::string(error.what()));
            return false;
        }
        bool repaired = false;
        try {
            repaired = RepairArraysAfterLoad(read);
        } catch (const RuntimeError&) {
            modVorl::ShowWarning("This project appears to be corrupted");
            return false;
        }
        MarkChanged(read, kWholeProject);
        read.bProjectChanged = repaired;
        project = std::move(read);
        return true;
    });
}

}  // namespace modHardDisk
