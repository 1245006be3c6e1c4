#include "publish/course/HomePage.h"

#include "output/Titles.h"
#include "platform/Machine.h"
#include "publish/course/CourseOptions.h"

namespace {

Lines summary(const PublishSettings& settings, Design design) {
    Lines lines;
    if (!settings.FullCourse) return lines;
    const char* const lms = settings.LMSOutput == ORACLE_LMS ? " - ORACLE" : "";
    if (settings.PublishType == PUBLISH_SINGLE_SCO) {
        lines.add("Configuration: ", design == Design::Accessible ? "Single SCO Project" : "SCO Course", lms);
    }
    if (settings.PublishType == PUBLISH_MULTI_SCO) {
        lines.add("Configuration: Multi SCO Project", lms);
        lines.add("Exit Button: ", settings.ExitButtonMode == EXIT_ON_ALL_PAGES ? "All Pages" : "Last Page Only");
    }
    constexpr const char* kVersions[]{"None", "1.2", "1.3", "1.4"};
    if (settings.ScormVersion >= 0 && settings.ScormVersion < std::ssize(kVersions)) {
        lines.add("SCORM Version: ", kVersions[settings.ScormVersion]);
    }
    lines.add("LMS Errors: ", settings.ShowLMSErrors ? "Live" : "Supressed");
    if (settings.SectionAccess == SECTIONS_IN_SEQUENCE) lines.add("Sections: Ordered");
    if (settings.SectionAccess == LAST_SECTION_PROTECTED) lines.add("Sections: Final Section Protected");
    // The current design takes its bookmarks from the project.
    if (settings.BookmarkPages && design != Design::Current) lines.add("Bookmark: Live");
    lines.add("Generated: ", machine::presentMoment("%d-%b-%y, %H:%M:%S"));
    return lines;
}

}  // namespace

Lines summaryComment(const PublishSettings& settings, Design design) {
    const bool isPlain = design == Design::Accessible;
    Lines comment;
    if (!settings.FullCourse && !isPlain) return comment;
    comment.add("<!--");
    for (const std::string& line : summary(settings, design)) comment.add(isPlain ? "" : "* ", line);
    comment.add("-->");
    return comment;
}

std::string disableMenu(const PublishSettings& settings) {
    return Lines::line("              var disableMenu=", settings.FullCourse ? "false" : "true", ";");
}

std::string homeArrival(const PublishSettings& settings, std::string_view listing) {
    if (!settings.FullCourse) return std::string(listing);
    return Lines::line(isSingleSco(settings) ? "window.parent.LoadUpTheLMS();" : "", "window.parent.LoadMenuPage();",
                       listing, "window.parent.SetThisPage(0,0);");
}

void addLogo(Lines& lines, const CourseBuild& course) {
    ProjectHeader header = course.project.recProject;
    if (modPage::gWriteHTML_ImageExists(header.Logo, course.folders.ImagesUser)) {
        modPage::writeLogo(lines, header, course.logo, course.backgrounds.iTopWidth);
    }
}
