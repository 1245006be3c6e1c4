// Made projects for the tests of the project file, the fuzzer's first files and the benchmark: pages of every template,
// every field filled, the same for the same seed.
#pragma once

#include <algorithm>
#include <random>

#include "document/PageLists.h"
#include "document/PageTypes.h"

// Goes through a record as a reader does, and fills it with what a file of the version can hold.
class FieldFiller : public VersionedFields<FieldFiller> {
  public:
    static constexpr bool kReading = true;
    FieldFiller(unsigned seed, int textLength, Version version) : random_(seed), textLength_(textLength) {
        setVersion(version);
    }

    template <class... Values>
    void operator()(Values&... values) {
        (fill(values), ...);
    }
    template <class Value>
    void lacks(Value& value, const Value& otherwise) {
        value = otherwise;
    }
    int number(int written) { return written + below(3); }
    template <class T, int First>
    void records(Records<T, First>& records, int count) {
        records.clear();
        for (int i = 0; i < count; ++i) {
            fields(*this, records[records.append()]);
        }
    }

  private:
    int below(int end) { return static_cast<int>(random_() % end); }
    void fill(Integer& value) { value = static_cast<Integer>(random_()); }
    void fill(Long& value) { value = static_cast<Long>(random_()); }
    void fill(double& value) { value = below(1000) / 10.0; }
    // Any characters but control characters; no blanks at the ends, which a save takes away.
    void fill(std::string& value) {
        value.resize(1 + below(2 * textLength_));
        for (char& character : value) character = static_cast<char>(' ' + random_() % (256 - ' '));
        value.front() = 'A';
        value.back() = 'Z';
    }

    std::mt19937_64 random_;
    int textLength_;
};

struct MadeSize {
    int pages = 40;
    int textLength = 20;  // on average
};

namespace made {

// Fills the records and leaves their links alone.
template <class Record>
void fillLinked(FieldFiller& filler, Record& record) {
    const Record linked = record;
    fields(filler, record);
    if constexpr (requires { record.iPageIndex; }) record.iPageIndex = linked.iPageIndex;
    if constexpr (requires { record.iOwner; }) record.iOwner = linked.iOwner;
    if constexpr (requires { record.iOrder; }) record.iOrder = linked.iOrder;
    if constexpr (requires { record.iItemNo; }) record.iItemNo = linked.iItemNo;
}

// Timelines and playlists start empty: gives the last one two items, and those of a playlist two pictures each.
inline void addItems(Project& project, TemplateCode code) {
    for (Integer order = 1; order <= 2; ++order) {
        if (code == TIMELINE) {
            const Integer page = number::toInteger(project.arrTIMELINE.upperBound());
            project.arrTIMELINEItems.append({.iOwner = page, .iOrder = order});
        } else if (code == JUKEBOX) {
            const Integer page = number::toInteger(project.arrJUKEBOX.upperBound());
            const Integer item = number::toInteger(project.arrJUKEBOXItems.append({.iOwner = page, .iOrder = order}));
            project.arrJUKEBOXPictures.append({.iOwner = item, .iOrder = 1});
            project.arrJUKEBOXPictures.append({.iOwner = item, .iOrder = 2});
        }
    }
}

}  // namespace made

// A project that the version's files can hold without loss.
inline Project madeProject(unsigned seed, Version version = Version::d6, MadeSize size = {}) {
    FieldFiller filler(seed, size.textLength, version);
    Project project;
    project.arrPageIndex.append({.Title = "Course"});
    const auto types = pageTypes();
    for (int page = 0; page < size.pages; ++page) {
        if (page % 10 == 0) project.arrPageIndex.append({.Title = "Section", .Kind = SECTION_ENTRY});
        const PageType& type = types[page % types.size()];
        if (type.since > version) continue;
        type.add(project,
                 project.arrPageIndex.append({.Title = "Page", .Kind = PAGE_ENTRY, .TemplateType = type.code}));
        made::addItems(project, type.code);
    }
    forEachList(project, [&](auto& records) {
        for (auto& record : records) made::fillLinked(filler, record);
    });
    for (PageEntry& entry : project.arrPageIndex) {
        const auto [kind, code] = std::pair(entry.Kind, entry.TemplateType);
        fields(filler, entry);
        entry.Kind = kind;
        entry.TemplateType = code;
    }
    fields(filler, project.recProject);
    filler(project.recProject.iGlossaryKind, project.recProject.stGlossaryAddress);
    filler.records(project.arrGlossary, 5);
    for (int text = 0; text < BUTTON_TEXT_COUNT && version >= Version::d5; ++text) {
        const bool stored = text < TEMP_MISSINGWORDS || version >= Version::c6;
        project.recButtonTexts[text] = modAccessFiles::builtInText(static_cast<ButtonText>(text));
        if (stored) filler(project.recButtonTexts[text]);
    }
    return project;
}
