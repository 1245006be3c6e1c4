#include "platform/files/SafeFolder.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>

#include "platform/Text.h"
#include "platform/files/Links.h"
#include "platform/files/MachinePaths.h"

namespace fs = std::filesystem;

namespace {

bool sameContent(const std::string& first, const std::string& second) {
    const auto same = [&](const files::Entry& a, const files::Entry& b) {
        if (a.name != b.name || a.isFolder != b.isFolder || a.isLink != b.isLink) return false;
        if (a.isLink) return true;
        const std::string one = files::joined(first, a.name), other = files::joined(second, b.name);
        return a.isFolder ? sameContent(one, other) : files::read(one) == files::read(other);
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

int renamed(const std::string& from, const std::string& to) {
    return ::rename(from.c_str(), to.c_str()) == 0 ? 0 : errno;
}

// Afterwards the former content, if there was any, lies under the draft's name.
int exchange(const std::string& draft, const std::string& target) {
    if (::renameat2(AT_FDCWD, draft.c_str(), AT_FDCWD, target.c_str(), RENAME_EXCHANGE) == 0) return 0;
    if (errno == ENOENT) return renamed(draft, target);
    // Network disks and memory sticks know no exchange.
    const std::string aside = draft + ".old";
    std::error_code ignored;
    fs::remove_all(aside, ignored);
    if (const int failure = renamed(target, aside)) return failure;
    const int failure = renamed(draft, target);
    renamed(aside, failure == 0 ? draft : target);
    return failure;
}

}  // namespace

SafeFolder::SafeFolder(std::string folder) : folder_(std::move(folder)) {
    std::error_code error;
    fs::path target = fs::weakly_canonical(files::toMachine(folder_), error);
    if (!target.has_filename()) target = target.parent_path();
    if (!target.has_filename()) throw RuntimeError(errors::kPathNotFound);
    target_ = target.string();
    beside_ = files::besideOf(target);
    draft_ = files::joined(files::fromMachine(beside_), "");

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
}

SafeFolder::~SafeFolder() {
    std::error_code ignored;
    fs::remove_all(beside_, ignored);
}

bool SafeFolder::differs() const {
    return !sameContent(folder_, draft_);
}

files::Outcome SafeFolder::commit() {
    int failure = flushContent(beside_);
    if (failure == 0) failure = exchange(beside_, target_);
    if (failure != 0) return {errors::kNoAccess, folder_, text::fromUtf8(std::generic_category().message(failure))};
    flush(fs::path(target_).parent_path());
    return {};
}
