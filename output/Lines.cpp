#include "output/Lines.h"

#include <cctype>
#include <span>

#include "output/AsciiFiles.h"
#include "output/Escapes.h"
#include "platform/Text.h"

namespace {

using HoleValues = std::span<const Hole>;

// The name of the hole that the text starts with; "" when it starts with none.
std::string_view holeAt(std::string_view text) {
    if (!text.starts_with('@')) return {};
    const auto end = std::find_if_not(text.begin() + 1, text.end(), [](unsigned char c) { return std::isalnum(c); });
    return end != text.end() && *end == '@' ? std::string_view(text.begin() + 1, end) : "";
}

const Hole& valueOf(std::string_view name, HoleValues holes) {
    const auto hole = std::ranges::find(holes, name, &Hole::name);
    if (hole == holes.end()) throw RuntimeError(errors::kInvalidArgument, Lines::line("No value for @", name, "@"));
    return *hole;
}

// The lines for a line that holds nothing but their hole.
const Lines* linesFor(std::string_view line, HoleValues holes) {
    line.remove_prefix(std::min(line.find_first_not_of(' '), line.size()));
    const std::string_view name = holeAt(line);
    return !name.empty() && line.size() == name.size() + 2 ? valueOf(name, holes).lines : nullptr;
}

// Without a way out of the loop the processor takes many bytes at a time.
bool isAscii(std::string_view text) {
    unsigned char bits = 0;
    for (const unsigned char c : text) bits |= c;
    return bits < 0x80;
}

std::string filledLine(std::string_view text, HoleValues holes) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t at; (at = text.find('@')) != std::string_view::npos;) {
        const std::string_view name = holeAt(text.substr(at));
        if (name.empty()) {
            result += text.substr(0, at + 1);
            text.remove_prefix(at + 1);
            continue;
        }
        const Hole& hole = valueOf(name, holes);
        if (hole.lines) throw RuntimeError(errors::kInvalidArgument, Lines::line("@", name, "@ needs its own line"));
        result.append(text.substr(0, at)).append(hole.text);
        text.remove_prefix(at + name.size() + 2);
    }
    return result += text;
}

void fillInto(Lines& lines, std::string_view text, HoleValues holes) {
    if (text.starts_with('\n')) text.remove_prefix(1);
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        if (const Lines* const others = linesFor(line, holes)) {
            lines.addAll(*others);
        } else {
            lines.add(filledLine(line, holes));
        }
        text.remove_prefix(std::min(line.size() + 1, text.size()));
    }
}

}  // namespace

std::string filled(std::string_view text, std::initializer_list<Hole> holes) {
    return filledLine(text, holes);
}

void Lines::fill(std::string_view text, std::initializer_list<Hole> holes) {
    fillInto(*this, text, holes);
}

void Lines::fill(std::string_view text, const Holes& holes) {
    fillInto(*this, text, holes);
}

Lines filledLines(std::string_view text, std::initializer_list<Hole> holes) {
    Lines lines;
    lines.fill(text, holes);
    return lines;
}

namespace modJS {

std::string contentOf(const Lines& lines, std::string_view fileName) {
    std::size_t length = 0;
    for (const std::string& line : lines) length += line.size() + 2;
    std::string content;
    content.reserve(length);
    for (const std::string& line : lines) content.append(line).append("\r\n");
    if (isAscii(content)) return content;
    if (fileName.ends_with(".htm")) return ascii::page(content);
    if (fileName.ends_with(".js")) return ascii::script(content);
    if (fileName.ends_with(".css")) return ascii::styleSheet(content);
    return fileName.ends_with(".xml") ? text::toUtf8(content) : content;
}

files::Outcome DoFiles_FileWrite(const Lines& lines, const std::string& path) {
    return files::writeUnflushed(path, contentOf(lines, path));
}

Lines listScript(const Lines& lines, std::string_view name) {
    Lines script;
    script.add("courseFile(\"", name, "\", \"");
    for (const std::string& line : lines) {
        // A typed text may bring line breaks of its own.
        for (const std::string& part : text::split(line, "\r\n")) {
            script.last().append(modRTF2HTML3::EscapeForJavaScript(part)).append("\\n");
        }
    }
    script.last() += "\");";
    return script;
}

}  // namespace modJS
