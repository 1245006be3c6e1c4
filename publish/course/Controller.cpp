#include "publish/course/Controller.h"

#include "output/Escapes.h"
#include "output/Titles.h"
#include "publish/course/CourseOptions.h"

namespace {

constexpr std::string_view kBookmark = R"js(
    if (znPagesAt[nS] > 1) {
      if (confirm("Return to page " + znPagesAt[nS] + " of " + znPagesTot[nS] + "?\n\nSelect Cancel to start again from page 1.")){
        znThisPage=znPagesAt[nS]-1;
        }
      })js";

// A browser reads an address from the place of the page that was clicked: the home page for a new section, else the
// root, where the buttons are.
constexpr std::string_view kMoves = R"js(
function NewSection(nS) {
  znThisPage=0;
  znThisSection=nS;
  if (nS == 0) {
    @frame@.location.href="sections/section_0/page_0.htm";
  } else {
@bookmark@
    bNewSection=true;
    NextPage();
  }
}

function NextPage() {
  if (znThisPage < znPagesTot[znThisSection]) {
    znThisPage++;
    @frame@.location.href=(bNewSection ? "../section_" : "sections/section_") + znThisSection + "/page_" + znThisPage + ".htm";
    bNewSection=false;
  }
}

function PreviousPage() {
  if (znThisPage > 1) {
    znThisPage--;
    @frame@.location.href="sections/section_" + znThisSection + "/page_" + znThisPage + ".htm";
  }
}

)js";

constexpr std::string_view kLeaveThisPage = R"js(
function LeaveThisPage(nS) {
  for (var i=1; i<znPagesDurationStart.length; i++) {
    if (i == nS && znPagesDurationStart[i] != 0) {
      znPagesDuration[i] += Math.floor((Date.now() - znPagesDurationStart[i]) / 1000);
    }
    znPagesDurationStart[i]=0;
  }
}

)js";

constexpr std::string_view kArrival = R"js(
  znThisPage=nP;
  znThisSection=nS;
@startClock@
  if (nP > znPagesAt[nS]) {
    znPagesAt[nS]=nP;
@noteCompletion@
  }
@report@
  if (iStart != 1) loadLowerPage();
  iStart=0;)js";
constexpr std::string_view kStartClock =
    "  for (var i=1; i<znPagesDurationStart.length; i++) znPagesDurationStart[i]=(i == nS ? Date.now() : 0);";
constexpr std::string_view kNoteCompletion =
    "    if (znPagesComplete[nS] == 0 && nP == znPagesTot[nS]) znPagesComplete[nS]=Math.floor(Date.now() / 1000);";

constexpr std::string_view kButtonLocks = R"js(
function showMenu(nV) {
  hideMenu=nV;
  for (var z=1; z<=6; z++) {
    if (lowerButtons[z]) lowerButtons[z].style.visibility="visible";
  }
}

function menuHide() {
  hideMenu=1;
}

)js";

constexpr std::string_view kLoadMenuPage = R"js(
function LoadMenuPage() {
  var complete=0;
  for (var i=1; i<znPagesAt.length; i++) {
    if (znPagesAt[i] == znPagesTot[i]) {
      znPagesDisplay[i]=2;
      complete++;
    } else {
      znPagesDisplay[i]=(znPagesAt[i] == 0 ? 0 : 1);
    }
  }
  if (complete >= znComplete) znComplete=complete+1;
}

)js";

constexpr std::string_view kCourseClose = R"js(
function course_close() {
  if (confirm("Are you sure you want to exit the Module?") && window == top) window.close();
}

)js";

constexpr std::string_view kReportStatus = R"js(
  if (objAPI != null) {
    var status=objAPI.LMSGetValue("cmi.core.lesson_status");
    var isOver=(status == "completed" || status == "passed" || status == "failed");
    if (znThisPage == 1 && !isOver && status != "incomplete") objAPI.LMSSetValue("cmi.core.lesson_status", "incomplete");
    if (!isOver && @isFinished@) objAPI.LMSSetValue("cmi.core.lesson_status", "completed");
    SCOSave();
  })js";

// An array with the element 0 as given, and one for each section.
template <class ValueOf>
Lines sectionArray(std::string_view name, std::string_view first, const std::vector<SectionEntry>& sections,
                   ValueOf valueOf) {
    Lines lines = controller::array(name, 0);
    lines.add(name, "[0]=", first, ";");
    for (const SectionEntry& section : sections) lines.add(name, "[", section.number, "]=", valueOf(section), ";");
    return lines;
}

}  // namespace

void modPage::gWritHTML_PAGE_Bookmark(Lines& lines, std::string_view prefix) {
    lines.add("    //Bookmark Code");
    for (const std::string& line : filledLines(kBookmark)) lines.add(prefix, line);
}

namespace controller {

std::vector<SectionEntry> sectionsOf(const Project& project) {
    std::vector<SectionEntry> sections;
    for (const PageEntry& entry : project.arrPageIndex) {
        if (entry.Kind == SECTION_ENTRY) {
            sections.push_back({static_cast<int>(sections.size()) + 1, entry.Title, entry.Description});
        } else if (!sections.empty()) {
            ++sections.back().PageCount;
        }
    }
    return sections;
}

std::string shownTitle(const SectionEntry& section) {
    return modJS::gWriteHTML_PAGE_INDEX_GetSection(escapes::elementText(section.Title), section.number);
}

Lines array(std::string_view name, int count, std::string_view value) {
    Lines lines;
    lines.add("var ", name, " = new Array();");
    for (int i = 1; i <= count; ++i) lines.add(name, "[", i, "]=", value, ";");
    return lines;
}

Lines sectionVariables(const std::vector<SectionEntry>& sections, const Lines& descriptions) {
    const int count = static_cast<int>(sections.size());
    Lines lines = sectionArray("znPagesTitle", R"("")", sections,
                               [](const SectionEntry& section) { return "\"" + shownTitle(section) + "\""; });
    lines.addAll(descriptions);
    lines.addAll(sectionArray("znPagesTot", "0", sections, [](const auto& section) { return section.PageCount; }));
    lines.addAll(sectionArray("znPagesAt", "0", sections, [](const SectionEntry&) { return 0; }));
    lines.addAll(array("znPagesDisplay", count));
    lines.addAll(array("lowerButtons", count, R"("")"));
    lines.add("var hideMenu=0;");
    return lines;
}

Lines timeVariables(int sections) {
    Lines lines;
    for (const char* name : {"znPagesDuration", "znPagesDurationStart", "znPagesComplete"}) {
        lines.addAll(array(name, sections));
    }
    return lines;
}

Lines quizVariables(ScoreRecording recording, int questions) {
    constexpr std::string_view kVariables = R"js(
var iQuizScores=0;
var iQuizPass=-1;
var iRecordScore=@recording@;
var iQuizTotal=@questions@;
@results@
var iStart=1;)js";
    return filledLines(kVariables, {{"recording", static_cast<int>(recording)},
                                    {"questions", questions},
                                    {"results", array("znQuizScores", questions)}});
}

Lines openVariables(int sections, SectionOrder access) {
    const bool isOrdered = access == SECTIONS_IN_SEQUENCE || access == LAST_SECTION_PROTECTED;
    Lines lines;
    lines.add("var znComplete=", openSections(sections, access), "; //",
              isOrdered ? Lines::line(sections, " Non-Bookmark") : "1 Bookmark");
    lines.add("var bNewSection=false;");
    return lines;
}

Lines moves(std::string_view frame, const PublishSettings& settings) {
    Lines bookmark;
    modPage::gWritHTML_PAGE_Bookmark(bookmark, settings.BookmarkPages ? "" : "//");
    return filledLines(kMoves, {{"frame", frame}, {"bookmark", bookmark}});
}

Lines leaveThisPage() {
    return filledLines(kLeaveThisPage);
}

Lines arrival(bool keepsTimes, bool reportsToLms) {
    return filledLines(kArrival, {{"startClock", keepsTimes ? kStartClock : ""},
                                  {"noteCompletion", keepsTimes ? kNoteCompletion : ""},
                                  {"report", reportsToLms ? "  if (nS != 0) LoadSectionPage();" : ""}});
}

Lines buttonLocks() {
    return filledLines(kButtonLocks);
}

Lines loadMenuPage() {
    return filledLines(kLoadMenuPage);
}

Lines courseClose() {
    return filledLines(kCourseClose);
}

Lines reportStatus(std::string_view isFinished) {
    return filledLines(kReportStatus, {{"isFinished", isFinished}});
}

Lines loadSectionPage() {
    constexpr std::string_view kFunction = R"js(
function LoadSectionPage() {
  var allRead=znPagesAt.every(function (page, i) { return page == znPagesTot[i]; });
@report@
}

)js";
    return filledLines(kFunction, {{"report", reportStatus("znThisPage == znPagesTot[znThisSection] && allRead")}});
}

Lines loadUpTheLms() {
    return filledLines(R"js(
function LoadUpTheLMS() {
  SCOInit_Advanced();
}

)js");
}

}  // namespace controller
