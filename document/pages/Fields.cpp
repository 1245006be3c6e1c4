#include "document/pages/Fields.h"

#include <array>
#include <bit>
#include <cmath>

#include "platform/rtf/OpenFormats.h"

namespace {

// The file is little-endian whatever the machine is.
template <class Unsigned>
Unsigned fromBytes(std::string_view bytes) {
    Unsigned value = 0;
    for (std::size_t i = 0; i < sizeof value; ++i) {
        value |= static_cast<Unsigned>(static_cast<Unsigned>(static_cast<unsigned char>(bytes[i])) << (8 * i));
    }
    return value;
}

// Like text::trim, but without a copy: a project has many long texts.
std::string_view withoutBlanks(std::string_view text) {
    const std::size_t first = text.find_first_not_of(' ');
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(' ') + 1 - first);
}

}  // namespace

void FieldReader::read(Integer& value) {
    value = static_cast<Integer>(fromBytes<std::uint16_t>(take(sizeof value)));
}
void FieldReader::read(Long& value) {
    value = static_cast<Long>(fromBytes<std::uint32_t>(take(sizeof value)));
}
void FieldReader::read(double& value) {
    value = std::bit_cast<double>(fromBytes<std::uint64_t>(take(sizeof value)));
    if (!std::isfinite(value)) value = 0;  // nothing could be sorted by it
}

void FieldReader::read(std::string& value) {
    Integer length = 0;
    read(length);
    value = length > 0 ? withoutBlanks(take(length)) : std::string_view();
    if (value.starts_with("{\\rtf")) value = richtext::withoutOpenFormats(std::move(value));
}

template <class Unsigned>
void FieldWriter::addNumber(Unsigned value) {
    std::array<char, sizeof value> bytes{};
    for (char& byte : bytes) {
        byte = static_cast<char>(value);
        value = static_cast<Unsigned>(static_cast<std::uint64_t>(value) >> 8);
    }
    add({bytes.data(), bytes.size()});
}
void FieldWriter::write(Integer value) {
    addNumber(static_cast<std::uint16_t>(value));
}
void FieldWriter::write(Long value) {
    addNumber(static_cast<std::uint32_t>(value));
}
void FieldWriter::write(double value) {
    addNumber(std::bit_cast<std::uint64_t>(value));
}

void FieldWriter::write(const std::string& value) {
    const std::string_view trimmed = withoutBlanks(value);
    if (trimmed.size() > kLongestText) throw TextTooLong(trimmed, pageIndex_);
    write(static_cast<Integer>(trimmed.size()));
    add(trimmed);
}

void FieldWriter::add(std::string_view bytes) {
    size_ += bytes.size();
    if (pass_ == Pass::Write) bytes_ += bytes;
}

bool FieldWriter::reads(const std::string& value, const std::string& readBack) {
    return withoutBlanks(value) == readBack;
}
