#include "document/pages/Fields.h"

#include <bit>
#include <cmath>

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

template <class Unsigned>
void addBytes(std::string& bytes, Unsigned value) {
    for (std::size_t i = 0; i < sizeof value; ++i) bytes += static_cast<char>(value >> (8 * i) & 0xFF);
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
    if (!std::isfinite(value)) throw DamagedFile();
}

void FieldReader::read(std::string& value) {
    Integer length = 0;
    read(length);
    value = length > 0 ? withoutBlanks(take(length)) : std::string_view();
}

void FieldWriter::write(Integer value) {
    addBytes(bytes_, static_cast<std::uint16_t>(value));
}
void FieldWriter::write(Long value) {
    addBytes(bytes_, static_cast<std::uint32_t>(value));
}
void FieldWriter::write(double value) {
    addBytes(bytes_, std::bit_cast<std::uint64_t>(value));
}

void FieldWriter::write(const std::string& value) {
    const std::string_view trimmed = withoutBlanks(value);
    if (trimmed.size() > kLongestText) throw TextTooLong(trimmed, pageIndex_);
    write(static_cast<Integer>(trimmed.size()));
    bytes_ += trimmed;
}

bool FieldWriter::reads(const std::string& value, const std::string& readBack) {
    return withoutBlanks(value) == readBack;
}
