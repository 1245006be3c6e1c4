#include "document/UserFiles.h"

#include <algorithm>
#include <optional>
#include <string_view>
#include <unordered_set>

#include "document/EachText.h"
#include "document/PageLists.h"
#include "platform/Text.h"
#include "platform/media/PictureKinds.h"
#include "platform/rtf/LinkTargets.h"
#include "platform/rtf/RichText.h"

namespace {

using Uses = std::vector<UserFileEntry>;

void addTo(Uses& uses, std::string_view name, int entry) {
    const std::string trimmed = text::trim(name);
    if (!trimmed.empty()) uses.push_back({trimmed, entry});
}

template <class Use>
std::vector<Use> inOrder(std::vector<Use> uses) {
    std::ranges::stable_sort(uses, {}, &Use::entry);
    return uses;
}

Uses eachNameOnce(const Uses& uses) {
    std::unordered_set<std::string> seen;
    Uses first = inOrder(uses);
    std::erase_if(first, [&](const UserFileEntry& use) { return !seen.insert(use.FileName).second; });
    return first;
}

// Finds the files that texts name.
class TextSearch {
  public:
    template <class Record>
    void searchIn(const Record& record) {
        eachText(record, [this](std::string_view text) { search(text); });
    }

    int entry = 0;  // whose texts and fields are searched
    Uses images, included, outside;

  private:
    void search(std::string_view rtf) {
        // Reading a rich text takes long, and few name any file.
        const auto holds = [&](std::string_view sign) { return rtf.find(sign) != std::string_view::npos; };
        if (!holds("\\protect") && !holds("HYPERLINK") && !holds("=\"")) return;
        const RichText rich = RichText::fromRtf(rtf);
        for (const richtext::Link& link : rich.links()) {
            addTo(included, richtext::includedFile(link.target), entry);
            const std::string target = text::trim(text::fromUtf16(link.target));
            if (richtext::isFilePath(target) || target.starts_with("file:")) addTo(outside, target, entry);
        }
        searchPictures(text::fromUtf16(rich.text()));
    }
    // Designers write pictures as HTML too: src="...".
    void searchPictures(std::string_view plain) {
        for (std::size_t at = 0; (at = plain.find("=\"", at)) != std::string_view::npos;) {
            const bool isSource = text::endsWithIgnoringCase(plain.substr(0, at), "src");
            at += 2;
            const std::size_t end = plain.find('"', at);
            if (end == std::string_view::npos) return;
            if (isSource) addPicture(plain.substr(at, end - at));
        }
    }
    void addPicture(std::string_view address) {
        if (address.find("//") != std::string_view::npos) return;  // on a web server
        if (pictureKindNamed(address)) addTo(images, address.substr(address.rfind('/') + 1), entry);
    }
};

using As = PlayedFile::As;
constexpr std::optional<As> kNotPlayed;

// Calls `visit` with every field that names a media file, whichever records have it, and with what plays that file.
template <class Record, class Visit>
void eachMediaName(Record& record, Visit visit) {
    constexpr bool isOldFlash = std::is_same_v<std::remove_const_t<Record>, FLASHRecord>;
    // Some fields hold an embed code in place of a name.
    const auto visitUnlessCode = [&](auto& name, std::optional<As> as) {
        if (!text::trim(name).starts_with('<')) visit(name, as);
    };
    if constexpr (requires { record.stAudio; }) visit(record.stAudio, As::Sound);
    if constexpr (isOldFlash) visit(record.stText3, As::Sound);
    if constexpr (requires { record.Image; }) visit(record.Image.stFile, kNotPlayed);
    if constexpr (requires { record.recImage; }) visit(record.recImage.stFile, kNotPlayed);
    if constexpr (requires { record.recImageFull; }) {
        for (auto* image : {&record.recImageFull, &record.recImagePartial, &record.recImageZero}) {
            visit(image->stFile, kNotPlayed);
        }
    }
    if constexpr (requires { record.arrColumns; }) {
        for (auto& column : record.arrColumns) visit(column.stImg, kNotPlayed);
    }
    if constexpr (requires { record.stVideoFile; }) visit(record.stVideoFile, As::Video);
    if constexpr (requires { record.stFlashFile; }) {
        visit(record.stFlashFile, isOldFlash ? kNotPlayed : As::Flash);  // the old page shows no film
    }
    if constexpr (requires { record.stPath; }) {
        visitUnlessCode(record.stPath, record.iMediaType == JUKEBOX_PODCAST ? As::Sound : As::Video);
    }
    if constexpr (requires { record.stThumbnail; }) visit(record.stThumbnail, kNotPlayed);
    if constexpr (requires { record.stImageFile; }) visit(record.stImageFile, kNotPlayed);
    if constexpr (requires { record.stMediaSource; }) {
        const auto kind = record.iMediaType;
        visitUnlessCode(record.stMediaSource, kind == TIMELINE_PODCAST ? As::Sound
                                              : kind == TIMELINE_VIDEO ? As::Video
                                                                       : kNotPlayed);
    }
    if constexpr (requires { record.stPodcastImage; }) visit(record.stPodcastImage, kNotPlayed);
}

template <class Record>
int entryOf(const Record& record, const Records<int>& entriesOfOwners) {
    if constexpr (requires { record.iPageIndex; }) {
        return record.iPageIndex;
    } else {
        return entriesOfOwners.has(record.iOwner) ? entriesOfOwners[record.iOwner] : 0;
    }
}

}  // namespace

UserFiles modPage::Publish_CreatePreview_GetUserImages(const Project& project) {
    TextSearch found;
    addTo(found.images, project.recProject.Logo.stFile, 0);
    found.searchIn(project.recProject);
    for (const PageEntry& entry : project.arrPageIndex) {
        found.searchIn(entry);
        ++found.entry;
    }

    // A list of items follows the list of their owners.
    Records<int> owners;
    std::vector<PlayedFile> played;
    forEachList(project, [&](const auto& records) {
        Records<int> entries;
        for (const auto& record : records) {
            found.entry = entryOf(record, owners);
            entries.append(found.entry);
            eachMediaName(record, [&](const std::string& name, std::optional<As> as) {
                addTo(found.images, name, found.entry);
                if (as && !text::isBlank(name)) played.push_back({text::trim(name), found.entry, *as});
            });
            found.searchIn(record);
        }
        owners = std::move(entries);
    });
    return {eachNameOnce(found.images), eachNameOnce(found.included), inOrder(found.outside), inOrder(played)};
}

void useNamesInProject(Project& project, const MediaFolders& folders) {
    const auto use = [&](std::string& stored, std::optional<As> = {}) {
        if (stored.find('\\') == std::string::npos) return;
        const std::string name = nameInProject(stored, folders);
        if (!name.empty()) stored = name;
    };
    use(project.recProject.Logo.stFile);
    forEachList(project, [&](auto& records) {
        for (auto& record : records) eachMediaName(record, use);
    });
}
