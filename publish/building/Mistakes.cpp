// What makes a course wrong although every file of it was written.
#include "designs/Packages.h"
#include "pagetypes/PageWriters.h"
#include "pagetypes/VideoEmbed.h"
#include "platform/Text.h"
#include "platform/media/PictureKinds.h"
#include "platform/media/SoundKinds.h"
#include "platform/rtf/LinkTargets.h"
#include "publish/building/Build.h"
#include "publish/checks/UnfinishedPages.h"
#include "publish/course/CourseOptions.h"

namespace {

// Of a file that is missing or could not be copied it has been told already.
bool isFalseSound(const SourceFolder& source, const std::string& name) {
    const auto* const file = source.file(name);
    const std::optional<std::string> start = file ? source.folder.start(file->first, kSoundStartLength) : std::nullopt;
    return start && !startsASound(*start);
}

// The same.
bool isFalsePicture(const SourceFolder& source, const std::string& name) {
    const auto* const file = pictureKindNamed(name) ? source.file(name) : nullptr;
    if (!file) return false;
    const std::optional<std::string> start = source.folder.start(file->first, kPictureStartLength);
    return start && !pictureKindOf(*start);
}

}  // namespace

void Build::warnOfMistakes() {
    if (order.settings.IsPublish) warnOfUnfinishedWork();  // a preview shows work as it goes on
    for (const YOUTUBERecord& page : project.arrYOUTUBE) {
        if (modPage_YOUTUBE::gYouTube_CheckEmbedCode(page.stEmbedCode)) continue;
        log.warn(nameOf(page.iPageIndex) +
                 R"( shows "[Invalid Object Code Entered]". Paste the whole embed code, from "<" to ">".)");
    }
    for (const UserFileEntry& file : named_.images) {
        if (!isFalsePicture(userPictures_, file.FileName)) continue;
        log.warn(nameOf(file.entry) + " names the file \"" + file.FileName +
                 "\", which is no picture. Choose another.");
    }
    std::map<std::string, bool> falseSounds;  // each is read once, however many pages play it
    for (const PlayedFile& sound : named_.played) {
        if (sound.as != PlayedFile::Sound) continue;
        const auto [known, isNew] = falseSounds.try_emplace(sound.name);
        if (isNew) known->second = isFalseSound(userPictures_, sound.name);
        if (!known->second) continue;
        log.warn(nameOf(sound.entry) + " names the file \"" + sound.name +
                 "\", which is no sound that browsers play. Choose another.");
    }
    for (const auto& [name, entry] : systemPictures_.entries) {
        if (name.starts_with('.') || !isFalsePicture(systemPictures_, name)) continue;  // no course gets hidden ones
        log.warn(files::shown(order.source.ImagesSystem + name) + R"( is no picture. Choose another under "Design".)");
    }
    const std::vector<std::string> buttons = missingFiles(PackageKind::Buttons, order.source.ImagesSystem).required;
    if (buttons.empty()) return;
    log.warn("The project lacks pictures of its buttons: " + text::join(buttons, ", ") + ". Put them back into " +
             files::shown(order.source.ImagesSystem) + R"(, or choose buttons under "Design".)");
}

void Build::warnOfUnfinishedWork() {
    for (const UnfinishedPage& page : unfinishedPages(project, isMultiSco(order.settings))) {
        log.warn(nameOf(page.entry) + " " + page.lack);
    }
    warnOfUnheardSounds();
    if (!isSingleSco(order.settings) && !isMultiSco(order.settings)) return;
    for (const UserFileEntry& link : named_.outside) {
        const std::string& target = link.FileName;
        log.warn(nameOf(link.entry) + " links to the file " +
                 (richtext::isHere(target) ? files::shown(target) : target) +
                 ", which browsers open only from a course on a disk. Include the file, and link to that.");
    }
}

void Build::warnOfUnheardSounds() {
    if (project.recProject.bAudio != kFalse) return;
    const auto hasSound = [](const CoursePage& page) { return page.record > 0 && !text::isBlank(soundOf(page)); };
    const auto first = std::ranges::find_if(pages, hasSound);
    if (first == pages.end()) return;
    const auto others = std::count_if(first + 1, pages.end(), hasSound);
    log.warn(nameOf(first->entry) + (others ? Lines::line(" and ", others, " more have") : " has") +
             R"( a sound that no learner hears: "Allow Audio Files" is off under "Design".)");
}
