#include "editor/words/CourseTexts.h"

#include <algorithm>
#include <utility>

#include "common/Reporter.h"
#include "document/PageLists.h"
#include "document/PageNumber.h"
#include "platform/Text.h"

namespace {

constexpr int kEveryWalk = kReplaceWalk | kSpellWalk | kCopySpellWalk;
constexpr int kMostPagesNamed = 20;

// Takes those texts of an entry that belong to one walk.
struct List {
    void plain(std::string& field, int walks = kEveryWalk) { add(field, TextKind::Plain, walks); }
    void rich(std::string& field) { add(field, TextKind::Rich, kEveryWalk); }
    void picture(PageImage& image) { plain(image.stAlt, kSpellWalk); }
    void add(std::string& field, TextKind kind, int walks) {
        if (walks & walk) texts.push_back({&field, kind, entry});
    }

    std::vector<CourseText>& texts;
    int entry;
    TextWalkKind walk;
};

// --- The texts of each record ----------------------------------------------------------------------------------------

void texts(List list, ProjectHeader& header) {
    list.plain(header.stFrontInstruction, kSpellWalk);
    list.plain(header.stFrontTitle, kSpellWalk);
    list.plain(header.stGlossaryAddress, kSpellWalk);
    list.rich(header.stFrontDescription);
    list.picture(header.Logo);
}

template <class Question>
void feedback(List list, Question& page) {
    list.rich(page.stFeedbackCorrect);
    list.rich(page.stFeedbackFinalIncorrect);
    list.rich(page.stFeedbackIncorrect1);
}

template <class Record, class... Records>
concept OneOf = (std::same_as<Record, Records> || ...);

void texts(
    List list,
    OneOf<INTRORecord, HOTTEXTRecord, MOVIERecord, JUKEBOXRecord, TIMELINERecord, CLICKGRAPHItemRecord> auto& record) {
    list.rich(record.stText);
}

void texts(List list, OneOf<SELECTLISTItemRecord, DRAGDROPItemRecord, SINGLECOLItemRecord> auto& item) {
    list.plain(item.stText);
}

void texts(List, FLASHRecord&) {}  // only the title counts

void texts(List list, MCQRecord& page) {
    list.rich(page.stText);
    list.rich(page.stFinalFeedback);
    list.picture(page.Image);
}

void texts(List list, MCQItemRecord& answer) {
    list.rich(answer.stFeedback);
    list.plain(answer.stText);
}

void texts(List list, OPEN_INRecord& page) {
    list.rich(page.stText);
    list.rich(page.stSideText);
}

void texts(List list, TEXTRecord& page) {
    list.rich(page.stText1);
    list.rich(page.stText2);
}

void texts(List list, OneOf<TEXTGRAPHRecord, CLICKGRAPHRecord> auto& page) {
    list.rich(page.stText);
    list.picture(page.recImage);
}

void texts(List list, HOTTEXTItemRecord& item) {
    list.plain(item.stTitle);
    list.rich(item.stText);
}

void texts(List list, SELECTLISTRecord& page) {
    list.rich(page.stText);
    feedback(list, page);
    list.picture(page.Image);
}

void texts(List list, OneOf<DRAGDROPRecord, SINGLECOLRecord> auto& page) {
    list.rich(page.stText);
    feedback(list, page);
}

void texts(List list, OPENFEEDRecord& page) {
    list.plain(page.stTitle1);
    list.plain(page.stTitle2);
    list.rich(page.stColumnText1);
    list.rich(page.stText);
}

void texts(List list, TextsAround& page) {
    list.rich(page.stTextTop);
    list.rich(page.stTextRight);
    list.rich(page.stTextLeft);
    list.rich(page.stTextBottom);
}

void texts(List list, YOUTUBERecord& page) {
    texts(list, static_cast<TextsAround&>(page));
    list.plain(page.stEmbedCode, kReplaceWalk);
}

void texts(List list, QUIZRESULTSRecord& page) {
    list.rich(page.stTextFull);
    list.rich(page.stTextPartial);
    list.rich(page.stTextZero);
    list.picture(page.recImageZero);
    list.picture(page.recImageFull);
    list.picture(page.recImagePartial);
}

void texts(List list, JUKEBOXItemRecord& item) {
    list.plain(item.stSubtitles);
    list.rich(item.stTranscript);
}

void texts(List list, TIMELINEItemRecord& event) {
    list.plain(event.stTitle, kReplaceWalk);
    list.plain(event.stToolTip, kReplaceWalk);
    list.rich(event.stBody);
    list.plain(event.stToolTip, kCopySpellWalk);
    list.plain(event.stTitle, kCopySpellWalk);
}

void texts(List list, FILLGAPRecord& page) {
    feedback(list, page);
    list.plain(page.stPlainText);
    list.rich(page.stGapText);
}

// --- The whole course ------------------------------------------------------------------------------------------------

// Goes once through each list of records: looking for every entry's records would take a large course too long.
class Gathering {
  public:
    Gathering(Project& project, TextWalkKind walk)
        : byEntry(project.arrPageIndex.count()), project_(project), walk_(walk) {}

    List of(int entry) { return {byEntry[entry], entry, walk_}; }

    void addPages(auto lists) {
        auto& pages = project_.*lists.pages;
        for (auto& page : pages) {
            if (isPage(page.iPageIndex, lists.code)) texts(of(page.iPageIndex), page);
        }
        if constexpr (std::is_member_pointer_v<decltype(lists.items)>) {
            for (auto& item : project_.*lists.items) {
                const int entry = pages.has(item.iOwner) ? pages[item.iOwner].iPageIndex : 0;
                if (isPage(entry, lists.code)) texts(of(entry), item);
            }
        }
    }

    std::vector<std::vector<CourseText>> byEntry;

  private:
    bool isPage(int entry, TemplateCode code) const {
        const auto& index = project_.arrPageIndex;
        return index.has(entry) && index[entry].Kind == PAGE_ENTRY && index[entry].TemplateType == code;
    }

    Project& project_;
    TextWalkKind walk_;
};

std::string nameOf(const Project& project, int entry) {
    if (entry == 0) return "The front page";
    const std::string title = '"' + text::trim(project.arrPageIndex[entry].Title).substr(0, 60) + '"';
    const std::string number = modMain::gDisplayPageSectionNumber(entry, project.arrPageIndex, ".");
    return number.empty() ? title : "Page " + number + ' ' + title;
}

void warnOf(const std::set<int>& entries, const std::string& reason, const Project& project) {
    if (entries.empty()) return;
    std::string warning = reason + ", and stays as it was, in:\r";
    int named = 0;
    for (const int entry : entries) {
        if (named++ < kMostPagesNamed) warning += '\r' + nameOf(project, entry);
    }
    if (named > kMostPagesNamed) warning += "\rand " + std::to_string(named - kMostPagesNamed) + " more";
    modVorl::ShowWarning(warning);
}

}  // namespace

std::vector<std::vector<CourseText>> textsOf(Project& project, TextWalkKind walk) {
    Gathering course(project, walk);
    for (int entry = 0; project.arrPageIndex.has(entry); ++entry) {
        course.of(entry).plain(project.arrPageIndex[entry].Title);
        if (entry == 0) texts(course.of(entry), project.recProject);
    }
    forEachTemplate([&](auto lists) { course.addPages(lists); });
    return std::move(course.byEntry);
}

void storeText(Project& project, const CourseText& text, std::string changed) {
    if (changed == *text.field) return;
    *text.field = std::move(changed);
    project.arrPageIndex[text.entry].Changed = true;
    project.bProjectChanged = true;
    project.bAutoSaveDue = false;
}

bool ChangeGuard::admits(const CourseText& text, const std::string& changed) {
    // A text that is too long already may still become shorter.
    const bool fits = changed.size() <= std::max<std::size_t>(FieldWriter::kLongestText, text.field->size());
    if (!fits) tooLong_.insert(text.entry);
    return fits;
}

void ChangeGuard::warn(const Project& project) const {
    warnOf(tooLong_, "A text would become too long for the project file", project);
    warnOf(foreign_, "A plain text holds Western European letters only", project);
}
