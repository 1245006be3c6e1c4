#include "publish/building/CourseFolder.h"

#include <algorithm>

#include "platform/Text.h"
#include "platform/cmyk/CmykPhotograph.h"

using files::KnownFolder;

namespace {

constexpr std::string_view kJpegStart = "\xFF\xD8";

bool isMade(const files::Outcome& outcome, BuildLog& log) {
    return outcome || log.succeeded(outcome, "Could not create folder at " + files::shown(outcome.path));
}

KnownFolder made(const std::string& path, BuildLog& log) {
    if (!isMade(files::createFolders(path), log)) throw BuildLog::Ended();
    return KnownFolder(path);
}

// Other programs keep their own files beside the user's: locks, versions, thumbnails.
bool isForLearners(const std::string& name) {
    return !name.starts_with('.') && name != "Thumbs.db";
}

}  // namespace

SourceFolder::SourceFolder(KnownFolder place, BuildLog& log) : folder(std::move(place)) {
    const files::Outcome listed = folder.list(entries);
    if (listed) return;
    // Going on would take every file in it for missing.
    log.fail("Could not read " + listed.reason() + ".");
    throw BuildLog::Ended();
}

const KnownFolder::Entries::value_type* SourceFolder::file(const std::string& name) const {
    auto found = entries.find(name);
    if (found == entries.end()) {
        found = std::ranges::find_if(entries,
                                     [&](const auto& entry) { return text::equalIgnoringCase(entry.first, name); });
    }
    if (found == entries.end() || found->second.kind != KnownFolder::Entry::File) return nullptr;
    return found->second.isLink && files::inside(folder.path(), found->first).empty() ? nullptr : &*found;
}

CourseFolder::CourseFolder(const std::string& path, KnownCopies& copies, BuildLog& log)
    : CourseFolder(made(path, log), copies, log) {}

CourseFolder::CourseFolder(KnownFolder folder, KnownCopies& copies, BuildLog& log)
    : folder_(std::move(folder)), copies_(copies), log_(log) {
    found_ = SourceFolder(folder_, log).entries;
}

CourseFolder* CourseFolder::subfolder(const std::string& name) {
    if (!wanted_.insert(name).second) return subfolders_[name].get();
    const auto found = found_.find(name);
    if (found == found_.end() || found->second.kind != Entry::Folder || found->second.isLink) {
        if (!isMade(vacate(name), log_) || !isMade(folder_.createFolder(name), log_)) return nullptr;
    }
    subfolders_[name].reset(new CourseFolder(folder_.below(name), copies_, log_));
    subfolders_[name]->holdsDocuments_ = holdsDocuments_;
    return subfolders_[name].get();
}

const files::Stamp* CourseFolder::present(const std::string& name) const {
    const auto found = found_.find(name);
    const bool isFile = found != found_.end() && found->second.kind == Entry::File && !found->second.isLink;
    return isFile ? &found->second.stamp : nullptr;
}

files::Outcome CourseFolder::vacate(const std::string& name) {
    return found_.erase(name) > 0 ? folder_.remove(name) : files::Outcome();
}

bool CourseFolder::keep(const std::vector<std::string>& names) {
    const bool all = std::ranges::all_of(names, [&](const std::string& name) { return present(name) != nullptr; });
    if (all) wanted_.insert(names.begin(), names.end());
    return all;
}

bool CourseFolder::write(const std::string& name, const Lines& lines, const std::string& what) {
    wanted_.insert(name);
    return log_.succeeded(put(name, modJS::contentOf(lines, name)), what);
}

files::Outcome CourseFolder::put(const std::string& name, const std::string& content) {
    const files::Stamp* const old = present(name);
    if (old && old->size == std::ssize(content) && folder_.holds(name, content)) return {};
    const files::Outcome free = vacate(name);
    return free ? folder_.create(name, content) : free;
}

bool CourseFolder::writeList(const std::string& name, const Lines& lines, const std::string& what) {
    return write(name, lines, what) && write(name + ".js", modJS::listScript(lines, name), what);
}

bool CourseFolder::copy(const SourceFolder& source, const std::string& name, files::Existing existing) {
    const auto* const file = source.file(name);
    if (file) copyFile(name, source.folder, file->first, file->second.stamp, existing);
    return file != nullptr;
}

void CourseFolder::copyAs(const std::string& name, const KnownFolder& source, const std::string& sourceName) {
    copyFile(name, source, sourceName, source.entry(sourceName).stamp, files::Existing::Replace);
}

void CourseFolder::copyFile(const std::string& name, const KnownFolder& source, const std::string& sourceName,
                            files::Stamp original, files::Existing existing) {
    if (!names_.admits(name, files::joined(source.path(), sourceName))) return;
    if (!wanted_.insert(name).second) return;
    const std::string path = files::joined(folder_.path(), name);
    const files::Stamp* const old = present(name);
    if (old && (existing == files::Existing::Keep || copies_[path] == std::pair(original, *old))) return;

    const files::Outcome copied = putCopy(name, source, sourceName, original.size);
    if (copied) {
        copies_[path] = {original, folder_.entry(name).stamp};
    } else {
        log_.succeeded(copied, "Could not copy " + files::shown(files::joined(source.path(), sourceName)));
    }
}

files::Outcome CourseFolder::putCopy(const std::string& name, const KnownFolder& source, const std::string& sourceName,
                                     long long size) {
    const auto pause = [&] { log_.now(); };
    pause();
    if (!holdsDocuments_ && source.start(sourceName, kJpegStart.size()) == kJpegStart) {
        CmykPhotograph photograph(files::toMachine(files::joined(source.path(), sourceName)));
        const std::string ordinary = photograph.asOrdinaryJpeg(pause);
        if (!ordinary.empty()) return put(name, ordinary);
    }
    const files::Stamp* const old = present(name);
    if (old && old->size == size && folder_.holdsCopy(name, source, sourceName, pause)) return {};
    const files::Outcome free = vacate(name);
    return free ? folder_.createCopy(name, source, sourceName, pause) : free;
}

void CourseFolder::copyFiles(const SourceFolder& source, files::Existing existing, const std::string& label) {
    double done = 0;
    for (const auto& [name, entry] : source.entries) {
        const double percent = number::rounded(++done / static_cast<double>(source.entries.size()) * 100);
        if (!label.empty()) log_.now(text::replaceAll(label, "#C", Lines::line(name, "  ", percent, "%")));
        if (!isForLearners(name) || (entry.kind == Entry::Folder && !entry.isLink)) continue;
        if (!copy(source, name, existing)) {
            log_.warn(files::shown(files::joined(source.folder.path(), name)) +
                      " was left out of the course: it only leads to something outside its folder.");
        }
    }
}

void CourseFolder::copyAll(const SourceFolder& source, files::Existing existing, const std::string& label) {
    copyFiles(source, existing, label);
    for (const auto& [name, entry] : source.entries) {
        if (!isForLearners(name) || entry.kind != Entry::Folder || entry.isLink) continue;
        if (!names_.admits(name, files::joined(source.folder.path(), name))) continue;
        CourseFolder* const below = subfolder(name);
        if (below) below->copyAll({source.folder.below(name), log_}, existing, label);
    }
}

void CourseFolder::remove(const std::string& name) {
    const files::Outcome removed = vacate(name);
    if (!removed) log_.succeeded(removed, "Could not delete " + files::shown(removed.path));
}

void CourseFolder::removeOthers() {
    std::vector<std::string> others;
    for (const auto& [name, entry] : found_) {
        if (!wanted_.contains(name)) others.push_back(name);
    }
    for (const std::string& name : others) remove(name);
    for (const auto& [name, below] : subfolders_) {
        if (below) below->removeOthers();
    }
}
