#include "pagetypes/PageWriters.h"

#include <algorithm>
#include <array>

#include "document/PageLists.h"
#include "pagetypes/Templates.h"

namespace {

using Writer = PageFiles (*)(const CoursePage& page);

struct Row {
    TemplateCode code;
    ButtonText description;
    const std::string& (*sound)(const CoursePage& page);
    std::array<Writer, 3> writers;  // by Design; null for one that the template lacks
};

template <TemplateCode code>
const auto& recordOf(const CoursePage& page) {
    return (page.project().*PageLists<code>::pages)[page.record];
}

template <TemplateCode code, auto writer>
PageFiles withRecord(const CoursePage& page) {
    return writer(page, recordOf<code>(page));
}

template <TemplateCode code>
const std::string& soundField(const CoursePage& page) {
    if constexpr (code == FLASH) {
        return recordOf<code>(page).stText3;
    } else {
        return recordOf<code>(page).stAudio;
    }
}

// The writers stand in the order current, accessible, classic.
template <TemplateCode code, auto... writers>
constexpr Row row(ButtonText description) {
    return {code, description, soundField<code>, {withRecord<code, writers>...}};
}

// clang-format off
constexpr std::array kRows{
    row<MCQ, modPage_MCQ::new_gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK,
        modPage_MCQ::gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK2,
        modPage_MCQ::gWriteHTML_MULTIPLE_CHOICE_WITH_FEEDBACK>(TEMP_MULTIPLE_CHOICE_WITH_FEEDBACK),
    row<SELECTLIST, modPage_SELECTLIST::new_gWriteHTML_SELECT_LIST_WITH_FEEDBACK,
        modPage_SELECTLIST::gWriteHTML_SELECT_LIST_WITH_FEEDBACK2,
        modPage_SELECTLIST::gWriteHTML_SELECT_LIST_WITH_FEEDBACK>(TEMP_SELECT_LIST_WITH_FEEDBACK),
    row<DRAGDROP, modPage_DRAGDROP::new_gWriteHTML_DRAG_AND_DROP,
        modPage_DRAGDROP::gWriteHTML_DRAG_AND_DROP2>(TEMP_DRAG_AND_DROP),
    row<SINGLECOL, modPage_SINGLECOL::gWriteHTML_SINGLE_COL_DRAG_AND_DROP,
        modPage_SINGLECOL::gWriteHTML_SINGLE_COL_DRAG_AND_DROP2>(TEMP_SINGLE_COL_DRAG_AND_DROP),
    row<FILLGAP, modPage_FillGap::gWriteHTML_FILLGAP>(TEMP_MISSINGWORDS),
    row<QUIZRESULTS, modPage_QUIZRESULTS::gWriteHTML_QUIZRESULTS,
        modPage_QUIZRESULTS::gWriteHTML_QUIZRESULTS2>(TEMP_QUIZRESULTS),

    row<OPEN_IN, modPage_OPEN_IN::new_gWriteHTML_OPEN_INPUT,
        modPage_OPEN_IN::gWriteHTML_OPEN_INPUT2,
        modPage_OPEN_IN::gWriteHTML_OPEN_INPUT>(TEMP_OPEN_INPUT),
    row<OPENFEED, modPage_OPENFEED::new_gWriteHTML_OPEN_INPUT_FEEDBACK,
        modPage_OPENFEED::gWriteHTML_OPEN_INPUT_FEEDBACK2>(TEMP_OPEN_INPUT_FEEDBACK),
    row<HOTTEXT, modPage_HOTTEXT::new_gWriteHTML_HOT_TEXT,
        modPage_HOTTEXT::gWriteHTML_HOT_TEXT2,
        modPage_HOTTEXT::gWriteHTML_HOT_TEXT>(TEMP_HOT_TEXT),
    row<CLICKGRAPH, modPage_CLICKGRAPH::new_gWriteHTML_CLICKABLE_GRAPHIC,
        modPage_CLICKGRAPH::gWriteHTML_CLICKABLE_GRAPHIC2,
        modPage_CLICKGRAPH::gWriteHTML_CLICKABLE_GRAPHIC>(TEMP_CLICKABLE_GRAPHIC),

    row<INTRO, modPage_INTRO::new_gWriteHTML_INTRO_AND_SUMMARY,
        modPage_INTRO::gWriteHTML_INTRO_AND_SUMMARY2,
        modPage_INTRO::gWriteHTML_INTRO_AND_SUMMARY>(TEMP_INTRO_AND_SUMMARY),
    row<TEXT, modPage_TEXT::new_gWriteHTML_TEXT_ONLY,
        modPage_TEXT::gWriteHTML_TEXT_ONLY2,
        modPage_TEXT::gWriteHTML_TEXT_ONLY>(TEMP_TEXT_ONLY),
    row<TEXTGRAPH, modPage_TEXTGRAPH::new_gWriteHTML_TEXT_AND_GRAPHICS,
        modPage_TEXTGRAPH::gWriteHTML_TEXT_AND_GRAPHICS2,
        modPage_TEXTGRAPH::gWriteHTML_TEXT_AND_GRAPHICS>(TEMP_TEXT_AND_GRAPHICS),
    row<MOVIE, modPage_MOVIE::gWriteHTML_MOVIE, modPage_MOVIE::gWriteHTML_MOVIE2>(TEMP_MOVIE),
    row<FLASH, modPage_FLASH::gWriteHTML_FLASH, modPage_FLASH::gWriteHTML_FLASH2>(TEMP_FLASH_TEXT),
    row<FLASH_TEXT, modPage_Flash_Text::gWriteHTML_FLASH_TEXT,
        modPage_Flash_Text::gWriteHTML_FLASH_TEXT2>(TEMP_FLASH_TEXT),
    row<YOUTUBE, modPage_YOUTUBE::gWriteHTML_YOUTUBE, modPage_YOUTUBE::gWriteHTML_YOUTUBE2>(TEMP_YOUTUBE),
    row<JUKEBOX, modPage_JUKEBOX::gWriteHTML_JUKEBOX>(TEMP_JUKEBOX),
    row<TIMELINE, modPage_TIMELINE::gWriteHTML_TIMELINE>(TEMP_TIMELINE),
};
// clang-format on

constexpr const Row* rowOf(int code) {
    const auto found = std::ranges::find(kRows, code, &Row::code);
    return found == kRows.end() ? nullptr : &*found;
}

constexpr bool everyTemplateHasARow() {
    bool all = true;
    forEachTemplate([&](auto lists) { all = all && rowOf(lists.code); });
    return all;
}
static_assert(everyTemplateHasARow(), "a template of PageTable has no row in kRows");

Writer writerOf(int code, Design design) {
    const Row* const found = rowOf(code);
    return found ? found->writers[static_cast<std::size_t>(design)] : nullptr;
}

int templateOf(const CoursePage& page) {
    return page.project().arrPageIndex[page.entry].TemplateType;
}

}  // namespace

std::string_view descriptionOf(const CoursePage& page) {
    const Row* const found = rowOf(templateOf(page));
    return found ? page.project().recButtonTexts[found->description] : std::string_view();
}

const std::string& soundOf(const CoursePage& page) {
    static const std::string kNone;
    const Row* const found = rowOf(templateOf(page));
    return found ? found->sound(page) : kNone;
}

bool hasWriter(int templateCode, Design design) {
    return writerOf(templateCode, design) != nullptr;
}

PageFiles pageFiles(const CoursePage& page) {
    const Writer writer = writerOf(templateOf(page), page.course.design);
    if (!writer) throw RuntimeError(errors::kOwnText, "Pages of this kind cannot be published");
    if (page.record < 1) throw RuntimeError(errors::kOwnText, "The page has lost its content");
    return writer(page);
}
