#include "platform/rtf/CodePages.h"

#include <bit>
#include <cerrno>
#include <utility>

#include "platform/Text.h"

namespace {

constexpr int kMacintosh = 10000;
const iconv_t kUnknown = reinterpret_cast<iconv_t>(-1);

iconv_t opened(int codePage) {
    const std::string name = codePage == kMacintosh ? "MACINTOSH" : "CP" + std::to_string(codePage);
    return iconv_open(std::endian::native == std::endian::little ? "UTF-16LE" : "UTF-16BE", name.c_str());
}

}  // namespace

int CodePages::ofCharacterSet(int set) {
    constexpr std::pair<int, int> kPages[] = {{1, 0},      {77, kMacintosh}, {128, 932},  {129, 949},  {134, 936},
                                              {136, 950},  {161, 1253},      {162, 1254}, {163, 1258}, {177, 1255},
                                              {178, 1256}, {186, 1257},      {204, 1251}, {222, 874},  {238, 1250}};
    for (const auto& [known, page] : kPages) {
        if (known == set) return page;
    }
    return kWestern;
}

CodePages::~CodePages() {
    for (const auto& [page, converter] : opened_) {
        if (converter != kUnknown) iconv_close(converter);
    }
}

std::u16string CodePages::decode(int codePage, char byte) {
    if (codePage != kWestern && !opened_.contains(codePage)) opened_[codePage] = opened(codePage);
    const iconv_t converter = codePage == kWestern ? kUnknown : opened_[codePage];
    std::string bytes = std::exchange(begun_, {}) + byte;
    if (converter == kUnknown) return text::toUtf16({&byte, 1});

    char16_t units[4];
    char *in = bytes.data(), *out = reinterpret_cast<char*>(units);
    std::size_t unread = bytes.size(), room = sizeof units;
    if (iconv(converter, &in, &unread, &out, &room) == static_cast<std::size_t>(-1)) {
        if (errno != EINVAL) return u"\uFFFD";
        begun_ = std::move(bytes);
        return {};
    }
    iconv(converter, nullptr, nullptr, &out, &room);  // some hold a letter back for an accent that may follow
    return {units, (sizeof units - room) / sizeof units[0]};
}
