// The sample course for tests of the page writers: change its project, then ask for a page.
#pragma once

#include <gmock/gmock.h>

#include <regex>

#include "pagetypes/PageWriters.h"
#include "platform/Text.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

// Follows the tags of a page; returns what is wrong with them, "" when every element closes in its order.
inline std::string unbalanced(std::string_view page) {
    static const std::regex kTag(
        R"(<(/?)([a-zA-Z][a-zA-Z0-9]*)(?:\s+[\w:-]+(?:\s*=\s*(?:"[^"]*"|'[^']*'|[^\s>"']+))?)*\s*/?>)");
    const std::string alone = " area bgsound br embed hr img input link meta param ";
    std::vector<std::string> open;
    for (std::size_t at = 0; (at = page.find('<', at)) != std::string_view::npos; ++at) {
        const std::string_view rest = page.substr(at);
        if (rest.starts_with("<!--")) at = page.find("-->", at);
        if (rest.starts_with("<!") || rest.starts_with("< ")) continue;
        std::cmatch tag;
        if (!std::regex_search(rest.begin(), rest.end(), tag, kTag, std::regex_constants::match_continuous)) {
            return "no tag: " + std::string(rest.substr(0, 200));
        }
        const std::string name = text::lower(tag.str(2));
        at += tag.length() - 1;
        if (tag.str(1).empty()) {
            if (alone.find(" " + name + " ") == std::string::npos) open.push_back(name);
            if (name == "script") at = text::findIgnoringCase(page, "</script", at) - 1;
        } else if (open.empty() || open.back() != name) {
            return "out of order: " + std::string(page.substr(at - std::min<std::size_t>(at, 200), 220));
        } else {
            open.pop_back();
        }
    }
    return text::join(open, " ");
}

// The first group of every match, in the order of the page.
inline std::vector<std::string> captured(const std::string& page, const std::string& pattern) {
    const std::regex expression(pattern);
    return {std::sregex_token_iterator(page.begin(), page.end(), expression, 1), std::sregex_token_iterator()};
}

class WrittenPages : public InPlaces {
  protected:
    WrittenPages() {
        places.useRealInstallation();
        source = sample.makeFolder();
        folders = publishFolders(source.Root);  // the pictures lie where a build would have copied them
    }

    CourseBuild build(Design design) const {
        return {sample.project,     settings, source, folders,
                {.iTopWidth = 800}, {},       design, sample.project.recProject.bAccess != kFalse};
    }
    // Of the template's first page.
    PageFiles filesOf(TemplateCode code, Design design = Design::Current) const {
        const CourseBuild course = build(design);
        const std::vector<CoursePage> pages = coursePages(course);
        return pageFiles(*std::ranges::find(pages, sample.entryOf(code), &CoursePage::entry));
    }
    std::string pageOf(TemplateCode code, Design design = Design::Current) const {
        return textOf(filesOf(code, design).page);
    }
    static std::string textOf(const Lines& lines) { return text::join({lines.begin(), lines.end()}, "\n"); }

    ScriptedQuestions nobody;
    SampleCourse sample;
    Project& project = sample.project;
    PublishSettings settings{.FullCourse = true};
    ProjectFolders source;
    PublishFolders folders;
};
