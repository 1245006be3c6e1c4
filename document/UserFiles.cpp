#include "document/UserFiles.h"

#include <string_view>
#include <unordered_set>

#include "document/EachText.h"
#include "document/PageLists.h"
#include "platform/Text.h"
#include "platform/media/PictureKinds.h"
#include "platform/rtf/LinkTargets.h"
#include "platform/rtf/RichText.h"

namespace {

class Names {
  public:
    explicit Names(const int& entry) : entry_(entry) {}
    void add(std::string_view name) {
        const std::string trimmed = text::trim(name);
        if (!trimmed.empty() && seen_.insert(trimmed).second) entries.push_back({trimmed, entry_});
    }
    std::vector<UserFileEntry> entries;

  private:
    const int& entry_;
    std::unordered_set<std::string> seen_;
};

// Finds the files that texts name.
class TextSearch {
  public:
    template <class Record>
    void searchIn(const Record& record) {
        eachText(record, [this](std::string_view text) { search(text); });
    }

    int entry = 0;  // whose texts and fields are searched
    Names images{entry};
    Names included{entry};
    Names outside{entry};

  private:
    void search(std::string_view rtf) {
        // Reading a rich text takes long, and few name any file.
        const auto holds = [&](std::string_view sign) { return rtf.find(sign) != std::string_view::npos; };
        if (!holds("\\protect") && !holds("HYPERLINK") && !holds("=\"")) return;
        const RichText rich = RichText::fromRtf(rtf);
        for (const richtext::Link& link : rich.links()) {
            included.add(richtext::includedFile(link.target));
            const std::string target = text::trim(text::fromUtf16(link.target));
            if (richtext::isFilePath(target) || target.starts_with("file:")) outside.add(target);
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
        if (pictureKindNamed(address)) images.add(address.substr(address.rfind('/') + 1));
    }
};

// Calls `visit` with every field that names a media file, whichever records have it.
template <class Record, class Visit>
void eachMediaName(Record& record, Visit visit) {
    // Some fields hold an embed code in place of a name.
    const auto visitUnlessCode = [&](auto& name) {
        if (!text::trim(name).starts_with('<')) visit(name);
    };
    if constexpr (requires { record.stAudio; }) visit(record.stAudio);
    if constexpr (std::is_same_v<std::remove_const_t<Record>, FLASHRecord>) visit(record.stText3);  // its sound
    if constexpr (requires { record.Image; }) visit(record.Image.stFile);
    if constexpr (requires { record.recImage; }) visit(record.recImage.stFile);
    if constexpr (requires { record.recImageFull; }) {
        for (auto* image : {&record.recImageFull, &record.recImagePartial, &record.recImageZero}) visit(image->stFile);
    }
    if constexpr (requires { record.arrColumns; }) {
        for (auto& column : record.arrColumns) visit(column.stImg);
    }
    if constexpr (requires { record.stVideoFile; }) visit(record.stVideoFile);
    if constexpr (requires { record.stFlashFile; }) visit(record.stFlashFile);
    if constexpr (requires { record.stPath; }) visitUnlessCode(record.stPath);
    if constexpr (requires { record.stThumbnail; }) visit(record.stThumbnail);
    if constexpr (requires { record.stImageFile; }) visit(record.stImageFile);
    if constexpr (requires { record.stMediaSource; }) visitUnlessCode(record.stMediaSource);
    if constexpr (requires { record.stPodcastImage; }) visit(record.stPodcastImage);
}

// The old Flash page shows no film, and keeps its sound in a field of another name.
template <class Record>
void addPlayed(const Record& record, int entry, std::vector<PlayedFile>& played) {
    [[maybe_unused]] const auto add = [&](const std::string& name, PlayedFile::As as) {
        if (!text::isBlank(name)) played.push_back({text::trim(name), entry, as});
    };
    if constexpr (requires { record.stAudio; }) add(record.stAudio, PlayedFile::Sound);
    if constexpr (std::is_same_v<Record, FLASHRecord>) add(record.stText3, PlayedFile::Sound);
    if constexpr (std::is_same_v<Record, MOVIERecord>) add(record.stVideoFile, PlayedFile::Video);
    if constexpr (std::is_same_v<Record, FLASH_TEXTRecord>) add(record.stFlashFile, PlayedFile::Flash);
    if constexpr (std::is_same_v<Record, JUKEBOXItemRecord>) {
        add(record.stPath, record.iMediaType == JUKEBOX_PODCAST ? PlayedFile::Sound : PlayedFile::Video);
    }
    if constexpr (std::is_same_v<Record, TIMELINEItemRecord>) {
        if (record.iMediaType == TIMELINE_PODCAST) add(record.stMediaSource, PlayedFile::Sound);
        if (record.iMediaType == TIMELINE_VIDEO) add(record.stMediaSource, PlayedFile::Video);
    }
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
    found.images.add(project.recProject.Logo.stFile);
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
            eachMediaName(record, [&](const std::string& name) { found.images.add(name); });
            addPlayed(record, found.entry, played);
            found.searchIn(record);
        }
        owners = std::move(entries);
    });
    return {std::move(found.images.entries), std::move(found.included.entries), std::move(found.outside.entries),
            std::move(played)};
}

void useNamesInProject(Project& project, const MediaFolders& folders) {
    const auto use = [&](std::string& stored) {
        if (stored.find('\\') == std::string::npos) return;
        const std::string name = nameInProject(stored, folders);
        if (!name.empty()) stored = name;
    };
    use(project.recProject.Logo.stFile);
    forEachList(project, [&](auto& records) {
        for (auto& record : records) eachMediaName(record, use);
    });
}
