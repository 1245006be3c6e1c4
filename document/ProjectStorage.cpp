#include "document/ProjectStorage.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "document/PageIndex.h"
#include "document/PageNumber.h"
#include "document/ProjectFile.h"
#include "document/Repair.h"
#include "platform/Machine.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/rtf/RichText.h"

namespace {

const std::string kVersion6Title = "Save Project to Version 6";

// Shows in the status bar how far a save is, and clears it at the end.
class progressWriter {
  public:
    progressWriter(Progress& statusBar, int steps) : statusBar_(statusBar), steps_(steps) {}
    ~progressWriter() { statusBar_.text(""); }
    progressWriter(const progressWriter&) = delete;

    void nextP() { nextPer(++done_ * 100 / steps_); }
    void nextPer(int percent) { statusBar_.text(percent < 100 ? "Saving: " + std::to_string(percent) + "%" : ""); }

  private:
    Progress& statusBar_;
    int steps_;
    int done_ = 0;
};

// The user knows a text by what its box shows.
std::string beginningOf(const std::string& text) {
    constexpr std::size_t kShown = 60;
    const bool isRich = text.starts_with("{\\rtf");
    std::string plain = isRich ? text::fromUtf16(RichText::fromRtf(text).text()) : text;
    plain.erase(0, plain.find_first_not_of(" \t\r\n"));
    return plain.substr(0, std::min(plain.find_first_of("\r\n\x16"), kShown));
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

// One line for each record that held text.
std::vector<std::string> linesOf(const std::vector<LostRecord>& lost) {
    std::vector<std::string> lines;
    for (const LostRecord& record : lost) {
        for (const std::string& text : record.texts) {
            const std::string beginning = beginningOf(text);
            if (beginning.empty()) continue;
            lines.push_back((record.isPage ? "The content of a page: \"" : "An item of a page: \"") + beginning + "\"");
            break;
        }
    }
    return lines;
}

// The first name that is free or holds this very file.
std::string nameOfCopy(const std::string& path, const std::string& bytes) {
    for (int number = 1;; ++number) {
        const std::string copy = path + ".before-repair" + (number == 1 ? "" : "-" + std::to_string(number));
        if (!files::exists(copy) || files::read(copy) == bytes) return copy;
    }
}

// False when text went and the file as it was could not be kept.
bool accountForRepair(const std::string& path, const std::string& bytes, const std::vector<LostRecord>& lost) {
    const std::vector<std::string> lines = linesOf(lost);
    if (lines.empty()) return true;
    const std::string copy = nameOfCopy(path, bytes);
    const files::Outcome kept = files::exists(copy) ? files::Outcome() : files::write(copy, bytes);
    const std::string where =
        kept ? "The file as it was is kept as:\r" + files::shown(copy)
             : "Copy the file before you change the project. No copy could be kept:\r" + kept.reason();
    modVorl::ShowWarning("This project's file was damaged and has been repaired. " + where +
                         "\r\rThe repair has left out:\r" + text::join(lines, "\r"));
    return bool(kept);
}

}  // namespace

bool modVersion6::gConfirmVersion6_Save() {
    return questions::confirm("Are you ready to save this project to the new version of the Brisa?", kVersion6Title);
}

namespace modHardDisk {

bool mayReplace(const std::string& path, const std::string& title) {
    return !files::exists(path) ||
           questions::confirmLoss("The project's folder holds a version " + path.substr(path.size() - 1) +
                                      " file of this name already:\r\r" + files::shown(path) +
                                      "\r\rDo you want to replace it?",
                                  title);
}

bool HardDisk_FileSave(int versionCode, ProjectPlace& place, Project& project, Progress& statusBar) {
    return reported("modHardDisk", "HardDisk_FileSave", false, [&] {
        const bool ordinary = versionCode >= kFormat60;
        const bool becomesVersion6 = ordinary && !place.bCurrentFormatFile;
        const std::string target = place.pub_stPath + place.pub_stFile + (ordinary ? ".qx6" : ".qx5");
        if (becomesVersion6 && !(modVersion6::gConfirmVersion6_Save() && mayReplace(target, kVersion6Title)))
            return false;

        std::string& cookie = project.recProject.stCookieExtra;
        if (text::isBlank(cookie)) cookie = machine::timeStamp();

        progressWriter progress(statusBar, 2);
        try {
            const std::string bytes = ordinary ? writeProject(project) : writeProject(project, versionCode);
            progress.nextP();
            files::KnownFile extra;  // beside the project's own file
            files::KnownFile& known = ordinary || !place.bCurrentFormatFile ? place.known : extra;
            if (const files::Outcome written = known.write(target, bytes, [&] { place.openMarks.clear(); }); !written) {
                modVorl::ShowWarning("The project was not saved.\r\r" + written.reason());
                return false;
            }
        } catch (const TextTooLong& error) {
            tellTooLong(error, project);
            return false;
        }
        if (becomesVersion6) modSetup::delFile(place.file());
        place.bCurrentFormatFile = place.bCurrentFormatFile || ordinary;
        return true;
    });
}

bool HardDisk_FileGet(const std::string& path, files::KnownFile& known, Project& project) {
    return reported("cvMain", "HardDisk_FileGet", false, [&] {
        std::string bytes;
        const auto inFile = [&] { return readProject(bytes, modAccessFiles::gRegistry_GetHTML_Labels().texts); };
        Project read;
        try {
            bytes = known.read(path);
            read = inFile();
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
        // The timer saves a changed project, and must not write over the only copy of what went.
        read.bProjectChanged = repaired && accountForRepair(path, bytes, lostInRepair(inFile(), read));
        project = std::move(read);
        return true;
    });
}

}  // namespace modHardDisk
