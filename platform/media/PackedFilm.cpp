#include "platform/media/PackedFilm.h"

#include <fcntl.h>
#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <new>

#include "platform/files/OpenFile.h"
#include "platform/files/SystemErrors.h"

namespace converter {
namespace {

constexpr std::size_t kBlock = 256 * 1024;
constexpr std::chrono::milliseconds kLeastWork(15);  // for one who does not wait
constexpr long long kLargestFilm = 350'000'000;      // a browser's longest text holds little more

std::string base64(std::string_view bytes) {
    constexpr char kDigits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string digits((bytes.size() + 2) / 3 * 4, '=');
    for (std::size_t from = 0, to = 0; from < bytes.size(); from += 3, to += 4) {
        const std::size_t count = std::min<std::size_t>(3, bytes.size() - from);
        std::uint32_t group = 0;
        for (std::size_t i = 0; i < count; ++i) group |= static_cast<unsigned char>(bytes[from + i]) << (16 - 8 * i);
        for (std::size_t i = 0; i <= count; ++i) digits[to + i] = kDigits[group >> (18 - 6 * i) & 63];
    }
    return digits;
}

// No character of a name can end the script's text this way.
std::string inPercents(std::string_view utf8) {
    constexpr char kDigits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const unsigned char byte : utf8) escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
    return escaped;
}

class PackedFilm : public WebCopy {
  public:
    PackedFilm(const std::string& source, const std::string& target)
        : source_(source),
          target_(target),
          size_(files::size(source)),
          film_(files::toMachine(source), O_RDONLY),
          script_(files::toMachine(target)) {
        constexpr int kGzip = 16 + MAX_WBITS, kMemoryLevel = 8;
        // Most of a film is compressed already.
        if (deflateInit2(&stream_, Z_BEST_SPEED, Z_DEFLATED, kGzip, kMemoryLevel, Z_DEFAULT_STRATEGY) != Z_OK) {
            throw std::bad_alloc();
        }
        const std::string name = files::nameToMachine(files::nameOnDisk(source));
        script_.write("courseFile(decodeURIComponent(\"" + inPercents(name) + "\"), \"");
    }
    ~PackedFilm() override { deflateEnd(&stream_); }

    bool advance(std::chrono::milliseconds longest) override {
        const auto end = std::chrono::steady_clock::now() + std::max(longest, kLeastWork);
        while (!hasEnded_ && std::chrono::steady_clock::now() < end) packNextBlock();
        return hasEnded_;
    }
    int percent() const override { return static_cast<int>(std::min(100LL, 100 * read_ / std::max(size_, 1LL))); }
    files::Outcome keep() override { return files::outcome(target_, script_.commit()); }

  private:
    void packNextBlock() {
        const std::string_view block = film_.read(room_);
        if (film_.error() != 0) {
            verdict_.badSource = files::outcome(source_, film_.error()).detail;
        } else if (read_ == 0) {
            judgeHeader(block);
        }
        read_ += std::ssize(block);
        hasEnded_ = block.size() < kBlock || !verdict_.badSource.empty();
        pack(block);
        const std::size_t ready = hasEnded_ ? packed_.size() : packed_.size() / 3 * 3;
        script_.write(base64(std::string_view(packed_).substr(0, ready)) + (hasEnded_ ? "\");\r\n" : ""));
        packed_.erase(0, ready);
        verdict_.written = files::outcome(target_, script_.error());
        hasEnded_ = hasEnded_ || !verdict_.written;
    }

    // The emulator takes any bytes without a word. A film starts with its kind, its version and its unpacked length.
    void judgeHeader(std::string_view start) {
        constexpr std::size_t kShortestFilm = 13;
        const std::string_view kind = start.substr(0, 3);
        if (start.size() < kShortestFilm || (kind != "FWS" && kind != "CWS" && kind != "ZWS")) {
            verdict_.badSource = "It is no Flash film.";
            return;
        }
        long long length = 0;
        for (int at = 7; at >= 4; --at) length = length << 8 | static_cast<unsigned char>(start[at]);
        if (size_ > kLargestFilm) verdict_.badSource = "It is too large for a browser.";
        if (kind == "FWS" && size_ < length) verdict_.flaws = "Its end is missing.";
    }

    void pack(std::string_view block) {
        std::string out(kBlock, '\0');
        stream_.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(block.data()));
        stream_.avail_in = static_cast<uInt>(block.size());
        do {
            stream_.next_out = reinterpret_cast<Bytef*>(out.data());
            stream_.avail_out = kBlock;
            deflate(&stream_, hasEnded_ ? Z_FINISH : Z_NO_FLUSH);
            packed_.append(out, 0, kBlock - stream_.avail_out);
        } while (stream_.avail_out == 0);
    }

    std::string source_, target_;
    long long size_, read_ = 0;
    files::OpenFile film_;
    SafeFile script_;
    z_stream stream_{};
    std::string room_ = std::string(kBlock, '\0');
    std::string packed_;  // and not yet written: base64 takes three bytes at a time
    bool hasEnded_ = false;
};

}  // namespace

std::unique_ptr<WebCopy> packFilm(const std::string& source, const std::string& target) {
    return std::make_unique<PackedFilm>(source, target);
}

}  // namespace converter
