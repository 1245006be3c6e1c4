#include "pagetypes/VideoEmbed.h"

#include <algorithm>

#include "catalogue/VideoAddresses.h"
#include "platform/Numbers.h"
#include "platform/Text.h"

namespace {

constexpr std::size_t kNone = std::string_view::npos;

// From a position to the next double quote; "" without one.
std::string upToQuote(std::string_view code, std::size_t from) {
    const std::size_t end = code.find('"', from);
    return std::string(end == kNone ? "" : code.substr(from, end - from));
}

// Where an address below a folder of the catalogue starts, and that address's beginning.
std::pair<std::size_t, std::string> findAddress(std::string_view code, std::string_view folder) {
    std::string start;
    for (const std::string_view host : kVideoCatalogueHosts) {
        start = std::string("http://").append(host).append(kVideoCatalogue).append(folder);
        if (code.find(start) != kNone) break;
    }
    return {code.find(start), start};
}

double sizeIn(std::string_view code, std::string_view pair, double otherwise) {
    const std::size_t at = code.find(pair);
    return at == kNone ? otherwise : number::parse(upToQuote(code, at + pair.size())).value_or(otherwise);
}

}  // namespace

bool isEmbedCode(std::string_view source) {
    return text::trim(source).ends_with('>');
}

namespace modPage_YOUTUBE {

bool gYouTube_CheckEmbedCode(std::string_view code) {
    const auto opened = std::ranges::count(code, '<');
    return text::isBlank(code) || (opened > 0 && opened == std::ranges::count(code, '>'));
}

VideoEmbedInfo gVideo_GetEmbedDetails(std::string_view code) {
    VideoEmbedInfo info;
    const std::size_t thumbnail = findAddress(code, "thumbs/").first;
    auto [video, videoStart] = findAddress(code, "");
    if (video != kNone && video == thumbnail) video = code.find(videoStart, thumbnail + 1);
    info.stVideoUrl = upToQuote(code, video);

    if (thumbnail == kNone) {
        info.stThumbnailUrl = modPage_JUKEBOX::gVideo_GetEmbedValue(code, "kq_thumb");
    } else if (const std::string address = upToQuote(code, thumbnail); text::endsWithIgnoringCase(address, ".jpg")) {
        info.stThumbnailUrl = address;
    }
    info.sngWidth = sizeIn(code, R"("width":")", info.sngWidth);
    info.sngHeight = sizeIn(code, R"("height":")", info.sngHeight);
    return info;
}

}  // namespace modPage_YOUTUBE

namespace modPage_JUKEBOX {

std::string gVideo_GetEmbedValue(std::string_view code, std::string_view name) {
    constexpr std::size_t kToValue = std::string_view(R"(kq_title" value=)").size();
    const std::size_t at = code.find(name), end = code.find("/>", at);
    if (end == kNone || end < at + kToValue) return {};
    const std::string_view rest = code.substr(at + kToValue, end - at - kToValue);
    const std::size_t quote = rest.find('"');
    return quote == kNone ? "" : text::trim(upToQuote(rest, quote + 1));
}

std::string gVideo_Clean_CVTV(std::string_view code) {
    constexpr std::string_view kEnd = "</object>";
    if (const std::size_t start = code.find("<object"); start != kNone) code.remove_prefix(start);
    if (const std::size_t end = code.find(kEnd); end != kNone && end > 0) code = code.substr(0, end + kEnd.size());
    return text::trim(code);
}

}  // namespace modPage_JUKEBOX
