#include "platform/files/SafeFolder.h"

#include <fcntl.h>
#include <linux/openat2.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/xattr.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <set>
#include <tuple>

#include "platform/Text.h"
#include "platform/files/Links.h"
#include "platform/files/MachinePaths.h"
#include "platform/files/OpenFile.h"
#include "platform/files/SystemErrors.h"

namespace fs = std::filesystem;

namespace {

// The end of the hidden name that a folder's former content has between the two steps of a commit.
const std::string kAside = ".new.old";

bool sameContent(const std::string& first, const std::string& second) {
    const auto same = [&](const files::Entry& a, const files::Entry& b) {
        if (a.name != b.name || a.isFolder != b.isFolder || a.isLink != b.isLink) return false;
        if (a.isLink) return true;
        const std::string one = files::joined(first, a.name), other = files::joined(second, b.name);
        if (a.isFolder) return sameContent(one, other);
        return files::isSameFile(one, other) || files::read(one) == files::read(other);
    };
    return std::ranges::equal(files::list(first, "*", files::Listed::Everything),
                              files::list(second, "*", files::Listed::Everything), same);
}

// The draft of a program that was killed, in every letter case: the draft's path would lead to any of them.
void clearAway(const std::string& draft) {
    std::error_code error;
    do {
        files::removeFolder(draft).orThrow();
    } while (fs::exists(fs::symlink_status(files::toMachine(draft), error)));
}

// Every name below the folder, a subfolder before its content.
std::set<fs::path> namesIn(const fs::path& folder, std::error_code& error) {
    std::set<fs::path> names;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        names.insert(entry->path().lexically_relative(folder));
    }
    return names;
}

// Stands for the content: a disk may change a file's date or number by itself. 0 is nothing.
std::size_t markOf(const fs::path& path) {
    std::error_code error;
    const fs::file_status status = fs::symlink_status(path, error);
    const std::hash<std::string_view> hash;
    if (fs::is_symlink(status)) return hash(fs::read_symlink(path, error).string());
    if (!fs::is_regular_file(status)) return fs::is_directory(status) ? 1 : 0;
    files::OpenFile file(path.string(), O_RDONLY);
    std::string room(256 * 1024, '\0');
    std::size_t mark = 2;
    for (std::string_view block = file.read(room); !block.empty(); block = file.read(room)) {
        mark = mark * 31 + hash(block);
    }
    return mark;
}

// These return the system's number of the failure, 0 after success.

int flush(const fs::path& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC);
    if (file < 0) return errno;
    const int failure = ::fsync(file) == 0 ? 0 : errno;
    ::close(file);
    return failure;
}

int flushContent(const fs::path& folder) {
    std::error_code error;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        if (!fs::is_regular_file(entry->symlink_status())) continue;
        if (const int failure = flush(entry->path())) return failure;
    }
    return error.value();
}

// One level. A program that is writing the file goes on in the copy, where the disk can give it a second name.
int copied(const fs::path& from, const fs::path& to) {
    std::error_code error;
    if (fs::is_directory(fs::symlink_status(from, error))) {
        fs::create_directory(to, error);
        return error.value();
    }
    using enum fs::copy_options;
    fs::copy(from, to, copy_symlinks | create_hard_links, error);
    if (!error) return 0;
    fs::copy(from, to, copy_symlinks, error);
    if (!error) return flush(to);
    // Some other program's temporary file is gone again.
    std::error_code missing;
    return fs::exists(fs::symlink_status(from, missing)) ? error.value() : 0;
}

int renamed(const std::string& from, const std::string& to) {
    return ::rename(from.c_str(), to.c_str()) == 0 ? 0 : errno;
}

// Afterwards the former content, if there was any, lies under the draft's name.
int exchange(const std::string& draft, const std::string& target) {
    if (::renameat2(AT_FDCWD, draft.c_str(), AT_FDCWD, target.c_str(), RENAME_EXCHANGE) == 0) return 0;
    if (errno == ENOENT) return renamed(draft, target);
    // Network disks and memory sticks know no exchange.
    const std::string aside = files::besideOf(target, kAside);
    std::error_code ignored;
    fs::remove_all(aside, ignored);
    if (const int failure = renamed(target, aside)) return failure;
    const int failure = renamed(draft, target);
    renamed(aside, failure == 0 ? draft : target);
    return failure;
}

// A folder that was made anew is as open to the colleagues as its namesake was, whose owner goes on as one of the group
// that may change the folder around. Where the user cannot give it their group, or an access list says more than the
// permissions do, it stays as it is. So does one that is more closed than this user would have made it: a colleague may
// have moved a private one here.
void keepAccess(const fs::path& former, int made) {
    struct stat old {};
    struct stat now {};
    struct stat around {};
    if (::lstat(former.c_str(), &old) != 0 || !S_ISDIR(old.st_mode) || ::fstat(made, &now) != 0) return;
    if (::getxattr(former.c_str(), "system.posix_acl_access", nullptr, 0) > 0) return;
    const mode_t mask = ::umask(0077);
    ::umask(mask);
    if ((old.st_mode & ~mask & ~now.st_mode & 0077) != 0) return;
    if (old.st_gid != now.st_gid && ::fchown(made, static_cast<uid_t>(-1), old.st_gid) != 0) return;
    const bool isTeams =
        ::fstatat(made, "..", &around, 0) == 0 && around.st_gid == old.st_gid && (around.st_mode & S_IWGRP) != 0;
    const mode_t owners = isTeams && old.st_uid != now.st_uid ? (old.st_mode & 0700) >> 3 : 0;
    std::ignore = ::fchmod(made, ((old.st_mode | owners) & 02077) | (now.st_mode & 0700));
}

void keepAccessOfFolders(const fs::path& former, const fs::path& made) {
    // Colleagues may put a link to this user's own folders in the place of any of these, at any moment.
    const open_how unlinked{.flags = O_RDONLY | O_DIRECTORY | O_CLOEXEC, .mode = 0, .resolve = RESOLVE_NO_SYMLINKS};
    std::error_code error;
    std::set<fs::path> names = namesIn(made, error);
    names.insert("");
    for (const fs::path& name : names) {
        const int folder =
            static_cast<int>(::syscall(SYS_openat2, AT_FDCWD, (made / name).c_str(), &unlinked, sizeof unlinked));
        if (folder < 0) continue;
        keepAccess(former / name, folder);
        ::close(folder);
    }
}

}  // namespace

void putBackFolders(const std::string& parent) {
    const std::string pattern = ".?*" + kAside;
    for (const auto& [name, isFolder, isLink] : files::list(parent, pattern, files::Listed::Everything)) {
        if (!isFolder || isLink) continue;
        const std::string missing = name.substr(1, name.size() - 1 - kAside.size());
        static_cast<void>(files::rename(files::joined(parent, name), files::joined(parent, missing)));
    }
}

SafeFolder::SafeFolder(std::string folder) : folder_(std::move(folder)) {
    std::error_code error;
    fs::path target = fs::weakly_canonical(files::toMachine(folder_), error);
    if (!target.has_filename()) target = target.parent_path();
    if (!target.has_filename()) throw RuntimeError(errors::kPathNotFound);
    // What is still a link here leads nowhere: its disk may be away.
    if (fs::is_symlink(target, error)) files::outcome(folder_, ENOENT).orThrow();
    target_ = target.string();
    beside_ = files::besideOf(target);
    draft_ = files::joined(files::fromMachine(beside_), "");
    const std::string parent = files::fromMachine(target.parent_path().string());
    files::createFolders(parent).orThrow();
    changing_.emplace(files::besideOf(target, ".lock"));
    if (changing_->refused()) {
        files::Outcome{errors::kPermissionDenied, folder_, "Another program is changing this folder"}.orThrow();
    }
    putBackFolders(parent);

    clearAway(draft_);
    if (!files::folderExists(folder_)) {
        files::createFolders(draft_).orThrow();
        return;
    }
    using enum fs::copy_options;
    fs::copy(target_, beside_, recursive | copy_symlinks | create_hard_links, error);
    // Not every disk can give a file a second name.
    const bool isShared = !error;
    if (!isShared) fs::remove_all(beside_, error);
    const files::Outcome made = isShared ? files::removeLinksOutOf(draft_) : files::copyFolder(folder_, draft_);
    if (!made) fs::remove_all(beside_, error);
    made.orThrow();
    for (const fs::path& name : namesIn(beside_, error)) start_[name] = markOf(beside_ / name);
}

SafeFolder::~SafeFolder() {
    std::error_code ignored;
    fs::remove_all(beside_, ignored);
}

bool SafeFolder::differs() const {
    return !sameContent(folder_, draft_);
}

int SafeFolder::takeForeignChanges() {
    std::error_code error;
    // Gone as a whole, it comes back with all that it had.
    if (fs::status(target_, error).type() == fs::file_type::not_found) return 0;
    std::set<fs::path> names = namesIn(target_, error);
    if (error) return error.value();
    for (const auto& [name, mark] : start_) names.insert(name);
    std::vector<fs::path> changed;
    for (const fs::path& name : names) {
        const fs::path theirs = target_ / name, ours = beside_ / name;
        const bool leadsOut = fs::is_symlink(theirs, error) && !files::leadsInto(target_, theirs);
        if (leadsOut || fs::equivalent(theirs, ours, error)) continue;
        const auto known = start_.find(name);
        const std::size_t start = known == start_.end() ? 0 : known->second;
        if (markOf(theirs) != start && markOf(ours) == start) changed.push_back(name);
    }
    // A subfolder stays while it holds a change of the draft.
    std::for_each(changed.rbegin(), changed.rend(), [&](const fs::path& name) { fs::remove(beside_ / name, error); });
    for (const fs::path& name : changed) {
        if (const int failure = copied(target_ / name, beside_ / name)) return failure;
    }
    return 0;
}

files::Outcome SafeFolder::commit() {
    int failure = flushContent(beside_);
    if (failure == 0) failure = takeForeignChanges();
    keepAccessOfFolders(target_, beside_);
    if (failure == 0) failure = exchange(beside_, target_);
    if (failure != 0) return {errors::kNoAccess, folder_, text::fromUtf8(std::generic_category().message(failure))};
    files::flushFolderOf(target_);
    return {};
}
