// What a build is asked for: the choices of the publish dialog, or what a preview puts in their place.
#pragma once

#include <string>

enum PublishKind { PUBLISH_HTML, PUBLISH_MULTI_SCO, PUBLISH_SINGLE_SCO, PUBLISH_CATALOGUE };
enum ExitButton { NO_EXIT, EXIT_ON_ALL_PAGES, EXIT_ON_LAST_PAGES, EXIT_ON_MENU };  // last pages: one in each section
enum LmsKind { HOSTING_LMS, ORACLE_LMS, STANDARD_LMS };
enum SectionOrder { SECTIONS_OPEN, LAST_SECTION_PROTECTED, SECTIONS_IN_SEQUENCE };

struct PublishSettings {
    bool FullCourse = false;  // a whole course; otherwise the pages that the editor shows
    PublishKind PublishType = PUBLISH_HTML;
    int ScormVersion = 0;  // 0 none, 1 SCORM 1.2
    bool ShowLMSErrors = false;
    ExitButton ExitButtonMode = NO_EXIT;
    LmsKind LMSOutput = HOSTING_LMS;
    bool IsPublish = false;  // asked for by the publish dialog
    SectionOrder SectionAccess = SECTIONS_OPEN;
    bool BookmarkPages = false;
    bool PoweredBy = false;
    std::string ManifestTitle;  // of the SCO packages

    bool operator==(const PublishSettings&) const = default;
};
