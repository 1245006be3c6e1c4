#include "storyboard/Rows.h"

#include <algorithm>

#include "catalogue/PageStyles.h"
#include "platform/Text.h"
#include "platform/Unicode.h"

namespace storyboard {
namespace {

bool showsNothing(const richtext::Paragraph& paragraph) {
    return std::ranges::all_of(paragraph.runs, [](const richtext::Run& run) {
        return !run.target && run.text.find_first_not_of(u" \t\u00A0") == std::u16string::npos;
    });
}

RichText fromPlain(std::string_view text) {
    return RichText::fromText(text::toUtf16(text));
}

// A stored name holds a character outside Windows-1252 as a code; the reader gets the character.
RichText fileName(std::string_view stored, std::u16string_view remark = u"") {
    return RichText::fromText(unicode::toUtf16(files::nameToMachine(stored)).append(remark));
}

}  // namespace

bool isBlank(const RichText& text) {
    return std::ranges::all_of(text.paragraphs, showsNothing);
}

bool isBlankText(std::string_view richText) {
    return isBlank(RichText::fromRtf(richText));
}

Rows::Rows(docx::Document& document, std::string pictureFolder)
    : document_(document), pictureFolder_(std::move(pictureFolder)) {}

void Rows::plain(std::string label, std::string_view text) {
    if (!text.empty()) rich(std::move(label), fromPlain(text));
}

void Rows::rich(std::string label, std::string_view richText) {
    if (!richText.empty()) rich(std::move(label), RichText::fromRtf(richText));
}

void Rows::rich(std::string label, RichText text) {
    if (isBlank(text)) return;
    while (text.paragraphs.back().cell == 0 && showsNothing(text.paragraphs.back())) text.paragraphs.pop_back();
    rows_.push_back({std::move(label), std::move(text)});
}

void Rows::answer(std::string label, std::string_view text, std::string_view solution) {
    RichText whole = fromPlain(text);
    if (!solution.empty()) whole.paragraphs.back().runs.push_back({u" " + text::toUtf16(solution), {.bold = true}});
    rich(std::move(label), std::move(whole));
}

void Rows::file(std::string label, std::string_view name) {
    if (!name.empty()) rich(std::move(label), fileName(name));
}

void Rows::yesOrNo(std::string label, Integer flag) {
    plain(std::move(label), flag != kFalse ? "Yes" : "No");
}

void Rows::picture(std::string label, const std::string& file, const std::string& description) {
    const std::string name = text::trim(file);
    if (name.empty()) return;
    const docx::Picture* const shown = document_.picture(files::inside(pictureFolder_, name));
    rows_.push_back({std::move(label), fileName(name, shown ? u"" : u" (not shown)"), shown, description});
}

void Rows::picture(std::string label, const PageImage& image) {
    picture(std::move(label), image.stFile, image.stAlt);
    plain("Text Alternative for image", image.stAlt);
    if (text::isBlank(image.stFile)) return;
    if (image.iEffect == 0) return plain("Image Effect", "<None>");
    choice("Image Effect", garrImageEffects, &ImageEffect::stLabel, image.iEffect);
}

}  // namespace storyboard
