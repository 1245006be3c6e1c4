#include "platform/zip/ZipArchive.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zip.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <future>
#include <memory>
#include <set>
#include <system_error>
#include <vector>

#include "platform/Text.h"
#include "platform/files/FolderLock.h"
#include "platform/files/MachinePaths.h"
#include "platform/files/OpenFile.h"
#include "platform/files/SystemErrors.h"
#include "platform/media/PictureKinds.h"

namespace fs = std::filesystem;

namespace archives {
namespace {

constexpr int kLevel = 6;
constexpr std::size_t kBlock = 256 * 1024;
constexpr int kWritingShare = 80;  // per cent of the work; the rest is reading back

// Closes what is still open, without writing.
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using PackedFile = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;

// The steps throw what the machine says of the failure.
class Failure : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
    explicit Failure(zip_error_t* error) : Failure(zip_error_strerror(error)) { system = zip_error_code_system(error); }

    int system = 0;  // its number of the failure, if it has one
};

// The library takes and frees some 400 KB for each file. A heap that hands them back to the system every time doubles
// the work of packing; it keeps twice the largest block that was ever freed (see M_MMAP_THRESHOLD in mallopt(3)).
void letHeapKeepItsRoom() {
    void* volatile block = std::malloc(2 * 1024 * 1024);
    std::free(block);
}

Archive opened(const fs::path& path, int flags) {
    int code = 0;
    Archive archive(zip_open(path.c_str(), flags, &code), &zip_discard);
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        const Failure failure(&error);
        zip_error_fini(&error);
        throw failure;
    }
    return archive;
}

struct Source {
    fs::path path;
    std::string name;  // in the archive
    bool isFolder;
    double size;
    double before;  // the size of all earlier ones
};

// How much of all bytes lies before a place, which counts sources: 2.5 is the middle of the third.
double shareBefore(const std::vector<Source>& sources, double place) {
    const double all = sources.empty() ? 0 : sources.back().before + sources.back().size;
    const auto index = static_cast<std::size_t>(place);
    if (all == 0 || index >= sources.size()) return 1;
    return (sources[index].before + (place - index) * sources[index].size) / all;
}

std::vector<Source> sourcesIn(const std::string& programPath, const std::vector<std::string>& only,
                              const fs::path& leftOut) {
    const fs::path folder = files::toMachine(programPath);
    std::set<fs::path> wanted;
    for (const std::string& name : only) wanted.insert(files::toMachine(files::joined(programPath, name)));
    std::vector<Source> sources;
    double before = 0;
    for (fs::recursive_directory_iterator entry(folder), end; entry != end; ++entry) {
        const bool isWanted = only.empty() || entry.depth() > 0 || wanted.contains(entry->path());
        if (!isWanted || entry->path() == leftOut) {
            entry.disable_recursion_pending();
            continue;
        }
        const bool isFolder = entry->is_directory();
        const bool isNamedFile = !isFolder && wanted.contains(entry->path());
        if (entry->is_symlink() && !isNamedFile && (isFolder || !files::leadsInto(folder, entry->path()))) continue;
        if (isFolder || entry->is_regular_file()) {
            const double size = isFolder ? 0 : entry->file_size();
            sources.push_back(
                {entry->path(), entry->path().lexically_relative(folder).string(), isFolder, size, before});
            before += size;
        }
    }
    return sources;
}

// Deflating these takes five times as long as storing them, and gains nothing.
bool isCompressedAlready(const std::string& name) {
    static const std::set<std::string> kEndings{".mp3",  ".m4a",  ".ogg",  ".wma",  ".flv", ".f4v", ".mp4", ".m4v",
                                                ".webm", ".mov",  ".mpg",  ".mpeg", ".avi", ".wmv", ".zip", ".gz",
                                                ".7z",   ".docx", ".xlsx", ".pptx", ".odt", ".ods", ".odp"};
    const std::string ending = text::lower(fs::path(name).extension().string());
    const PictureKind* const picture = pictureKindNamed(ending);
    return picture ? picture->isPacked : kEndings.contains(ending);
}

void add(zip_t* archive, const Source& source) {
    if (source.isFolder) {
        const zip_int64_t index = zip_dir_add(archive, source.name.c_str(), ZIP_FL_ENC_GUESS);
        if (index < 0) throw Failure(zip_get_error(archive));
        // Left to the library, everybody could write into the unpacked folder.
        zip_file_set_external_attributes(archive, index, 0, ZIP_OPSYS_UNIX, (S_IFDIR | 0755u) << 16);
        return;
    }
    zip_source_t* const content = zip_source_file(archive, source.path.c_str(), 0, -1);
    const zip_int64_t index = content ? zip_file_add(archive, source.name.c_str(), content, ZIP_FL_ENC_GUESS) : -1;
    if (index < 0) {
        zip_source_free(content);
        throw Failure(zip_get_error(archive));
    }
    // A document that was opened from a preview is read-only there, but not on a web server.
    const auto mode = S_IFREG | S_IWUSR | static_cast<unsigned>(fs::status(source.path).permissions());
    zip_file_set_external_attributes(archive, index, 0, ZIP_OPSYS_UNIX, mode << 16);
    const bool stored = isCompressedAlready(source.name);
    zip_set_file_compression(archive, index, stored ? ZIP_CM_STORE : ZIP_CM_DEFLATE, stored ? 0 : kLevel);
}

void write(const std::vector<Source>& sources, const fs::path& target, const Watcher& watcher) {
    letHeapKeepItsRoom();
    Archive archive = opened(target, ZIP_CREATE | ZIP_EXCL);
    for (const Source& source : sources) add(archive.get(), source);
    struct State {
        const std::vector<Source>& sources;
        const Watcher& watcher;
        bool stopped = false;
    } state{sources, watcher};
    const auto progressed = [](zip_t*, double done, void* given) {
        auto& run = *static_cast<State*>(given);
        const double share = shareBefore(run.sources, done * run.sources.size());
        run.stopped = run.stopped || !run.watcher(static_cast<int>(share * kWritingShare));
    };
    const auto isStopped = [](zip_t*, void* given) -> int { return static_cast<State*>(given)->stopped; };
    // At every block: the library counts files, and one film can be nearly all of the work.
    zip_register_progress_callback_with_state(archive.get(), 0, progressed, nullptr, &state);
    zip_register_cancel_callback_with_state(archive.get(), isStopped, nullptr, &state);
    if (zip_close(archive.get()) != 0) throw Failure(zip_get_error(archive.get()));
    static_cast<void>(archive.release());
}

// Reading to the end compares the content with its check sum.
template <class Take>
void readWhole(zip_t* archive, zip_int64_t index, Take&& take) {
    const PackedFile file(index < 0 ? nullptr : zip_fopen_index(archive, index, 0), &zip_fclose);
    if (!file) throw Failure(zip_get_error(archive));
    // Not filled first: most files are far shorter.
    const auto block = std::make_unique_for_overwrite<char[]>(kBlock);
    zip_int64_t length = 0;
    while ((length = zip_fread(file.get(), block.get(), kBlock)) > 0) take({block.get(), std::size_t(length)});
    if (length < 0) throw Failure(zip_file_get_error(file.get()));
}

std::string contentOf(zip_t* archive, const std::string& name) {
    std::string content;
    readWhole(archive, zip_name_locate(archive, name.c_str(), ZIP_FL_ENC_GUESS),
              [&](std::string_view block) { content += block; });
    return content;
}

void check(const std::vector<Source>& sources, const fs::path& target, const Watcher& watcher) {
    const Archive archive = opened(target, ZIP_RDONLY | ZIP_CHECKCONS);
    for (std::size_t done = 0; done < sources.size(); ++done) {
        const Source& source = sources[done];
        if (source.isFolder) continue;
        std::uintmax_t size = 0;
        // By its place: the library does not find a name again that is no UTF-8.
        readWhole(archive.get(), done, [&](std::string_view block) {
            size += block.size();
            const double share = shareBefore(sources, done + std::min(1.0, size / std::max(1.0, source.size)));
            if (!watcher(kWritingShare + static_cast<int>(share * (100 - kWritingShare))))
                throw Failure("Operation cancelled");
        });
        if (size != fs::file_size(source.path)) throw Failure(source.path.string() + " has changed meanwhile");
    }
}

void flush(const fs::path& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const int failure = file < 0 || ::fsync(file) != 0 ? errno : 0;
    if (file >= 0) ::close(file);
    if (failure != 0) throw std::system_error(failure, std::generic_category());
}

// Replaces no other program's file, and leaves none that is not whole.
void copy(const fs::path& whole, const fs::path& target, const Watcher& watcher) {
    files::OpenFile from(whole, O_RDONLY), to(target, O_WRONLY | O_CREAT | O_EXCL);
    if (to.error() != 0) throw std::system_error(to.error(), std::generic_category());
    bool goesOn = true;
    while (goesOn && to.writeFrom(from, kBlock)) goesOn = watcher(kWritingShare);
    to.close();
    // Some servers get the file only now. Until they have it, every look at it waits.
    const auto sizeOf = [](const fs::path& path) {
        std::error_code missing;
        return fs::file_size(path, missing);
    };
    std::future<std::uintmax_t> arrived = std::async(std::launch::async, sizeOf, target);
    while (arrived.wait_for(std::chrono::milliseconds(50)) != std::future_status::ready) {
        goesOn = watcher(kWritingShare) && goesOn;
    }
    const bool isWhole = arrived.get() == sizeOf(whole);
    if (goesOn && to.error() == 0 && isWhole) return;
    std::error_code ignored;
    fs::remove(target, ignored);
    throw std::system_error(!goesOn ? ECANCELED : to.error() != 0 ? to.error() : EIO, std::generic_category());
}

// The library reads and writes a file by turns. A network disk that the file manager has connected does not allow that,
// so there the archive comes as a copy.
void writeAnywhere(const std::vector<Source>& sources, const fs::path& target, const Watcher& watcher) {
    try {
        return write(sources, target, watcher);
    } catch (const Failure& failure) {
        if (failure.system != EOPNOTSUPP) throw;
    }
    std::string folder = files::places().temporary + "/zip.XXXXXX";
    if (!::mkdtemp(folder.data())) throw std::system_error(errno, std::generic_category(), folder);
    const auto remove = [](const std::string* made) {
        std::error_code ignored;
        fs::remove_all(*made, ignored);
    };
    const std::unique_ptr<std::string, decltype(remove)> made(&folder, remove);
    const std::string whole = folder + "/whole.zip";
    try {
        write(sources, whole, watcher);
    } catch (const Failure& failure) {
        throw Failure(whole + ": " + failure.what());  // the disk that is full may be this one
    }
    copy(whole, target, watcher);
}

// Writes the file `first`, and gives it the archive's name when it is whole.
files::Outcome packBy(const fs::path& first, const std::string& folder, const std::string& archive,
                      const Watcher& watcher, const std::vector<std::string>& only = {}) {
    bool written = false;
    try {
        const std::vector<Source> sources = sourcesIn(folder, only, first.parent_path());
        writeAnywhere(sources, first, watcher);
        written = true;
        check(sources, first, watcher);
        flush(first);
        fs::rename(first, files::toMachine(archive));
        return {};
    } catch (const std::exception& error) {
        std::error_code ignored;
        if (written) fs::remove(first, ignored);
        return {errors::kDevice, archive, text::fromUtf8(error.what())};
    }
}

void add(zip_t* archive, const Member& member) {
    zip_source_t* const content = zip_source_buffer(archive, member.content.data(), member.content.size(), 0);
    const zip_int64_t index = content ? zip_file_add(archive, member.name.c_str(), content, 0) : -1;
    if (index < 0) {
        zip_source_free(content);
        throw Failure(zip_get_error(archive));
    }
    zip_set_file_compression(archive, index, member.isCompressed ? ZIP_CM_STORE : ZIP_CM_DEFLATE, kLevel);
}

std::string packedInMemory(const std::vector<Member>& members, std::function<void(int)> progress) {
    const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> memory(
        zip_source_buffer_create(nullptr, 0, 0, nullptr), &zip_source_free);
    Archive archive(memory ? zip_open_from_source(memory.get(), ZIP_TRUNCATE, nullptr) : nullptr, &zip_discard);
    if (!archive) throw std::bad_alloc();
    zip_source_keep(memory.get());  // the archive has taken it over, and would free it
    for (const Member& member : members) add(archive.get(), member);
    const auto progressed = [](zip_t*, double done, void* given) {
        (*static_cast<std::function<void(int)>*>(given))(static_cast<int>(done * 100));
    };
    zip_register_progress_callback_with_state(archive.get(), 0.01, progressed, nullptr, &progress);
    if (zip_close(archive.get()) != 0) throw Failure(zip_get_error(archive.get()));
    static_cast<void>(archive.release());

    zip_stat_t whole;
    if (zip_source_stat(memory.get(), &whole) != 0 || zip_source_open(memory.get()) != 0) {
        throw Failure(zip_source_error(memory.get()));
    }
    std::string bytes(whole.size, '\0');
    if (zip_source_read(memory.get(), bytes.data(), bytes.size()) != std::ssize(bytes)) {
        throw Failure(zip_source_error(memory.get()));
    }
    return bytes;
}

}  // namespace

files::Outcome packMembers(const std::vector<Member>& members, const std::string& archive,
                           const std::function<void(int percent)>& progress) {
    try {
        return files::write(archive, packedInMemory(members, progress));
    } catch (const Failure& failure) {
        return {errors::kDevice, archive, text::fromUtf8(failure.what())};
    }
}

files::Outcome pack(const std::string& folder, const std::string& archive, const Watcher& watcher,
                    const std::vector<std::string>& only) {
    const Watcher nobody = [](int) { return true; };
    return packBy(files::toMachine(archive), folder, archive, watcher ? watcher : nobody, only);
}

files::Outcome packOver(const std::string& folder, const std::string& archive, const Watcher& watcher) {
    const fs::path target = files::toMachine(archive);
    if (files::isReadOnly(target)) return files::outcome(archive, EACCES);
    const fs::path beside = files::besideOf(target);
    // Programs that pack into a folder share its lock, and one that tidies up needs it alone.
    const files::FolderLock packing(beside.parent_path(), LOCK_SH | LOCK_NB);
    std::error_code ignored;
    fs::remove(beside, ignored);  // of a program that was killed
    return packBy(beside, folder, archive, watcher);
}

void removeLeftovers(const std::string& folder) {
    const files::FolderLock alone(files::toMachine(folder), LOCK_EX | LOCK_NB);
    if (alone.refused()) return;
    // The library writes under a name of its own first.
    for (const char* pattern : {".*.zip.new", "*.zip.new.??????"}) {
        for (const files::Entry& entry : files::list(folder, pattern, files::Listed::Everything)) {
            static_cast<void>(files::removeFile(files::joined(folder, entry.name)));  // the next publish tries again
        }
    }
}

std::optional<std::string> read(const std::string& archive, const std::string& name) {
    try {
        return contentOf(opened(files::toMachine(archive), ZIP_RDONLY).get(), name);
    } catch (const Failure&) {
        return {};
    }
}

bool holds(const std::string& archive, const std::string& folder, const std::vector<std::string>& names) {
    try {
        const Archive open = opened(files::toMachine(archive), ZIP_RDONLY);
        return std::ranges::all_of(names, [&, root = fs::path(files::toMachine(folder))](const std::string& name) {
            const std::string file = files::joined(folder, name);
            const fs::path nameInside = fs::path(files::toMachine(file)).lexically_relative(root);
            return contentOf(open.get(), nameInside) == files::read(file);
        });
    } catch (const Failure&) {
        return false;
    }
}

}  // namespace archives
