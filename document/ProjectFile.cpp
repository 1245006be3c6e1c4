#include "document/ProjectFile.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "document/PageTypes.h"
#include "platform/Text.h"

namespace {

constexpr std::string_view kHeaderStart = "CV BRISA ";
constexpr std::string_view kHeaderEnd = ": HEADER";
const std::string kFooter = "CV BRISA v5: FOOTER";
constexpr int kBlocks = 33;  // in every file: those behind the last template hold a 0

struct Tag {
    std::string_view name;
    Version version;
};
constexpr Tag kTags[] = {{"v5", Version::v5}, {"x5", Version::x5}, {"z5", Version::z5}, {"a5", Version::a5},
                         {"b5", Version::b5}, {"c5", Version::c5}, {"d5", Version::d5}, {"e5", Version::e5},
                         {"a6", Version::a6}, {"b6", Version::a6}, {"c6", Version::c6}, {"d6", Version::d6}};

std::string_view tagOf(int code) {
    switch (code) {
        case kFormat64:
            return "d6";
        case kFormat60:
            return "c6";
        case kFormat54:
            return "d5";
        case kFormat53:
            return "b5";
        default:
            return "a5";
    }
}

Version versionOf(std::string_view header) {
    for (const Tag& tag : kTags) {
        if (header == std::string(kHeaderStart).append(tag.name).append(kHeaderEnd)) return tag.version;
    }
    throw UnknownFile();
}

Version readHeader(FieldReader& file) {
    std::string header;
    try {
        file(header);
    } catch (const DamagedFile&) {
        throw UnknownFile();
    }
    return versionOf(header);
}

// The texts in the order of the file; each row tells from which version code on the block holds it. A new text needs a
// new code, since the files of the older ones end without it.
struct TextRow {
    ButtonText field;
    int sinceCode;
};
constexpr TextRow kTextRows[] = {
    {ALT_CLOSETHECOURSE, 1},
    {ALT_GLOSSARY, 1},
    {ALT_GOBACKTOPREVIOUS, 1},
    {ALT_GOFORWARDTONEXT, 1},
    {ALT_POWEREDBY, 1},
    {ALT_PRINTPAGE, 1},
    {ALT_RETURNTOTHEMENU, 1},
    {ALT_VIEWCOURSEGLOSSARY, 1},
    {ALT_VIEWEXTERNALGLOSSARY, 1},
    {ALT_VIEWHELPPAGE, 1},
    {ALT_CONFIRM, 1},
    {TEMP_CLICKABLE_GRAPHIC, 1},
    {TEMP_DRAG_AND_DROP, 1},
    {TEMP_SINGLE_COL_DRAG_AND_DROP, 1},
    {TEMP_FLASH_TEXT, 1},
    {TEMP_HOT_TEXT, 1},
    {TEMP_INTRO_AND_SUMMARY, 1},
    {TEMP_MULTIPLE_CHOICE_WITH_FEEDBACK, 1},
    {TEMP_MOVIE, 1},
    {TEMP_OPEN_INPUT, 1},
    {TEMP_OPEN_INPUT_FEEDBACK, 1},
    {TEMP_SELECT_LIST_WITH_FEEDBACK, 1},
    {TEMP_TEXT_ONLY, 1},
    {TEMP_TEXT_AND_GRAPHICS, 1},
    {TEMP_YOUTUBE, 1},
    {TEMP_QUIZRESULTS, 1},
    {TEMP_MISSINGWORDS, 59},
    {TEMP_JUKEBOX, 59},
    {TEMP_TIMELINE, 59},
    {ALT_GOBACKTOPREVIOUSSECT, 57},
    {ALT_GOFORWARDTONEXTSECT, 57},
    {ALT_ACCESSIBILITY, 58},
};
static_assert(std::size(kTextRows) == BUTTON_TEXT_COUNT);

// The block names its own version, since one tag stands for two of them.
void writeTexts(FieldWriter& file, const ButtonTexts& texts, int code) {
    file.number(code);
    for (const TextRow& row : kTextRows) {
        if (code >= row.sinceCode) {
            file(texts[row.field]);
        } else {
            file.lacks(texts[row.field], modAccessFiles::builtInText(row.field));
        }
    }
}

void readTexts(FieldReader& file, ButtonTexts& texts) {
    const int code = file.number(0);
    if (code <= 0) return;
    for (const TextRow& row : kTextRows) {
        if (code >= row.sinceCode) {
            file(texts[row.field]);
        } else {
            texts[row.field] = modAccessFiles::builtInText(row.field);
        }
    }
}

template <class File, class AnyProject>
void exchangeGlossary(File& file, AnyProject& project) {
    file(project.recProject.iGlossaryKind, project.recProject.stGlossaryAddress);
    file.list(project.arrGlossary, [](const GlossaryEntry&) { return -1; });
}

// The glossary's block stands between those of the templates.
constexpr TemplateCode kBehindGlossary = YOUTUBE;

void exchangeFreeBlocks(auto& file) {
    for (std::size_t i = pageTypes().size(); i < kBlocks; ++i) file.number(0);
}

void writeBlocks(FieldWriter& file, const Project& project) {
    for (const PageType& type : pageTypes()) {
        if (type.code == kBehindGlossary) exchangeGlossary(file, project);
        if (file.since(type.since)) {
            type.write(file, project);
        } else {
            file.lacks(type.pages(project).empty(), true);
            file.number(0);
        }
    }
    exchangeFreeBlocks(file);
}

void readBlocks(FieldReader& file, Project& project) {
    for (const PageType& type : pageTypes()) {
        if (type.code == kBehindGlossary) exchangeGlossary(file, project);
        type.read(file, project);
    }
    exchangeFreeBlocks(file);
}

void addMissingQuizResults(Project& project) {
    std::vector<int> pages;
    for (int i = 1; i <= project.arrPageIndex.upperBound(); ++i) {
        if (project.arrPageIndex[i].TemplateType == QUIZRESULTS) pages.push_back(i);
    }
    modPage_QUIZRESULTS::HardDisk_FileGet_QUIZRESULTS_GetMissing(pages, project.arrQUIZRESULTS);
}

// The index is stored by its upper bound, one less than the count.
void writeIndex(FieldWriter& file, const Project& project) {
    file.number(project.arrPageIndex.upperBound());
    for (int i = 0; i <= project.arrPageIndex.upperBound(); ++i) {
        file.onPage(i);
        fields(file, project.arrPageIndex[i]);
    }
    file.onPage(-1);
}

void readIndex(FieldReader& file, Project& project) {
    const int last = file.number(0);
    if (last < 0) throw DamagedFile();
    file.records(project.arrPageIndex, last + 1);
}

void writeAll(FieldWriter& file, const Project& project, int code) {
    const std::string header = std::string(kHeaderStart).append(tagOf(code)).append(kHeaderEnd);
    file.setVersion(versionOf(header));
    file(header);
    fields(file, project.recProject);
    writeIndex(file, project);
    writeBlocks(file, project);
    if (file.since(Version::d5)) {
        writeTexts(file, project.recButtonTexts, code);
    } else {
        file.number(0);
    }
    file(kFooter);
}

FieldWriter measured(const Project& project, int code) {
    FieldWriter file(FieldWriter::Pass::Measure);
    writeAll(file, project, code);
    return file;
}

}  // namespace

std::string writeProject(const Project& project, int code) {
    FieldWriter file(FieldWriter::Pass::Write, measured(project, code).size());
    writeAll(file, project, code);
    return std::move(file).bytes();
}

std::string writeProject(const Project& project) {
    return writeProject(project, measured(project, kFormat60).leftOut() ? kFormat64 : kFormat60);
}

Version versionOfProject(std::string_view start) {
    FieldReader file(start);
    return readHeader(file);
}

Project readProject(std::string_view bytes, const ButtonTexts& defaults) {
    FieldReader file(bytes);
    file.setVersion(readHeader(file));

    Project project;
    project.recButtonTexts = defaults;
    fields(file, project.recProject);
    readIndex(file, project);
    readBlocks(file, project);
    addMissingQuizResults(project);
    readTexts(file, project.recButtonTexts);
    std::string footer;
    file(footer);
    if (footer != kFooter) throw DamagedFile();
    return project;
}
