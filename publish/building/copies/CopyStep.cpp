#include "publish/building/copies/CopyStep.h"

#include <algorithm>

#include "output/Escapes.h"
#include "platform/Text.h"
#include "platform/media/WebRecipes.h"

using converter::WebCopy;
using Kind = WebCopy::Kind;

namespace {

// In a preview the players show a word in place of a file with this ending (runtime/players/parts.js, cv_video.js).
constexpr char kDue[] = ".converting";

}  // namespace

std::map<std::string, std::string> CopyStep::run(const UserFiles& named) {
    for (const PlayedFile& file : named.played) wishFor(file);
    if (build_.order.waitsForCopies) copies_.forgetFailures();
    lookUp();
    if (wishes_.empty()) return {};
    if (build_.order.waitsForCopies) waitForCopies();

    for (const auto& [name, entry] : source_.entries) taken_.insert(text::lower(name));
    for (const UserFileEntry& file : named.images) taken_.insert(text::lower(file.FileName));
    std::map<std::string, std::string> names;
    for (const Wish& wish : wishes_) {
        const std::string name = nameInPages(wish);
        if (name.empty()) continue;
        for (const std::string& spelling : wish.spellings) names[spelling] = name;
    }
    return names;
}

// The pages of the older designs play sounds only. A Flash page plays any other file than a Flash film as a video.
void CopyStep::wishFor(const PlayedFile& played) {
    const auto& [name, entry, as] = played;
    if (as == PlayedFile::Sound) {
        if (text::endsWithIgnoringCase(name, ".wav")) wish(name, Kind::Sound, entry);
    } else if (build_.course.design != Design::Current) {
        return;
    } else if (as == PlayedFile::Flash && text::endsWithIgnoringCase(name, ".swf")) {
        wish(name, Kind::Flash, entry);
        for (const std::string& companion : modWrite::updateFolder_UserImages_Skins(name, {}, source_.folder.path())) {
            wish(companion, Kind::Flash, entry);
        }
    } else {
        wish(name, Kind::Video, entry);
    }
}

// A file that is missing is told of with the others.
void CopyStep::wish(const std::string& name, Kind kind, int entry) {
    const auto* const file = isBareName(name) ? source_.file(name) : nullptr;
    if (!file) return;
    auto known = std::ranges::find(wishes_, file->first, &Wish::name);
    if (known == wishes_.end()) {
        const std::string path = files::joined(source_.folder.path(), file->first);
        if (kind == Kind::Sound && !converter::isUnplayableWav(path)) return;
        known = wishes_.insert(known, Wish{{{kind, path, file->second.stamp}, file->first}});
    }
    known->entries.insert(entry);
    known->spellings.insert(name);
}

void CopyStep::lookUp() {
    std::vector<WantedCopy> due;
    for (Wish& wish : wishes_) {
        wish.copy = copies_.find(wish.original);
        if (wish.copy.state == WebCopies::Copy::Due) due.push_back(wish);
    }
    copies_.await(due);
}

// A store may be emptied while the last copies are made, so they are looked up until none is due.
void CopyStep::waitForCopies() {
    constexpr std::chrono::milliseconds kBetweenLooks(50);
    try {
        for (; copies_.isAwaiting(); lookUp()) {
            for (; copies_.isAwaiting(); copies_.advance(kBetweenLooks)) build_.log.now(copies_.doing());
        }
    } catch (...) {
        copies_.await({});
        throw;
    }
}

// Puts the copy into the course, if there is one. "" when the original has to serve.
std::string CopyStep::nameInPages(const Wish& wish) {
    const auto& [state, folder, verdict] = wish.copy;
    if (state == WebCopies::Copy::Due) return wish.name + kDue;
    if (!verdict.written && build_.order.waitsForCopies) {
        // A good archive must not give way to one without its films.
        build_.log.succeeded(verdict.written, "Could not convert " + files::shown(wish.original.path));
        return {};
    }
    if (state == WebCopies::Copy::Failed) {
        tell(wish, "which could not be converted and may not play",
             verdict.written ? verdict.badSource : verdict.written.reason());
        return {};
    }
    if (!verdict.flaws.empty()) tell(wish, "which is damaged and may play only in part", verdict.flaws);
    const std::string name = freeName(wish);
    target_.copyAs(name, *folder, wish.original.copyName());
    if (wish.original.kind != Kind::Flash) return name;
    films_.add(R"(    <film name=")", escapes::xml(escapes::fileAddress(wish.name)), R"(" copy=")",
               escapes::xml(escapes::fileAddress(name)), R"("/>)");
    return wish.name;
}

// "drill.avi.mp4", or "drill.avi.2.mp4" where the user has a file of that name.
std::string CopyStep::freeName(const Wish& wish) {
    constexpr std::size_t kLongestStem = 240;  // bytes; a name has room for 255
    const std::string stem = files::nameToMachine(wish.name).size() <= kLongestStem ? wish.name : "copy";
    const char* const ending = WebCopy::ending(wish.original.kind);
    std::string name = stem + ending;
    for (int number = 2; !taken_.insert(text::lower(name)).second; ++number) {
        name = Lines::line(stem, ".", number, ending);
    }
    return name;
}

void CopyStep::tell(const Wish& wish, const std::string& what, std::string reason) {
    if (!reason.ends_with('.')) reason += '.';
    build_.log.warn(build_.nameOf(*wish.entries.begin()) + " names the file \"" + wish.name + "\", " + what + ": " +
                    reason);
}

Lines CopyStep::filmList() const {
    if (films_.count() == 0) return {};
    return filledLines("\n<films>\n@films@\n</films>", {{"films", films_}});
}
