// What a page writer knows beside its own record: the build, the page's place in the course, and the way from a stored
// text or file name to what stands in the page.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "common/ProjectFolders.h"
#include "document/Project.h"
#include "document/pages/PageItems.h"
#include "output/DesignPictures.h"
#include "output/PageImages.h"
#include "output/PublishSettings.h"
#include "output/converter/RichTextHtml.h"

inline constexpr char kNoPicture[] = "[No image specified]";

enum class Design { Current, Accessible, Classic };

// A stored choice among so many rows. A number that names none of them counts as the first, as it does in the editor.
inline int rowOrFirst(int stored, std::size_t rows) {
    return stored >= 0 && stored < static_cast<int>(rows) ? stored : 0;
}
// The effect of a picture by that rule; 0 for none.
int effectOf(const PageImage& image);

// One build; it outlives its pages. The course holds its system pictures and the user's files before they are written.
struct CourseBuild {
    const Project& project;
    const PublishSettings& settings;
    const ProjectFolders& source;
    const PublishFolders& folders;
    BackgroundFiles backgrounds;
    LogoSize logo;
    Design design = Design::Current;
    bool bAccess = false;  // whether the common frame offers a page's alternative content

    // A rich text as the design shows it, in the course's colour.
    std::string html(std::string_view richText, FinalBreaks finalBreaks = FinalBreaks::Drop) const;
    // The file of a design's picture of whatever type: "btn_ok" gives "btn_ok.png"; "" without one.
    const std::string& systemFile(const std::string& name) const;
    // Its address from a page: "../../images/system/btn_ok.png".
    std::string systemPicture(const std::string& name) const { return "../../images/system/" + systemFile(name); }
    // By the name that a record gives, what pages call a file that the course holds as a web copy.
    std::map<std::string, std::string> copies;
    // A user's file as the course's folder spells it, or its copy; "" without one.
    const std::string& userFileOnDisk(const std::string& name) const;
    mutable std::map<std::string, std::string> systemFiles, userFiles;  // those looked up so far
    // That of document/Scoring.h, which the question's page and the course window tell.
    const std::string& questionMark(int entry) const;
    mutable std::map<int, std::string> questionMarks;
};

struct CoursePage {
    const CourseBuild& course;
    int entry = 0;     // in the page index
    int record = -1;   // among the pages of its template
    int section = 0;   // from 1
    int number = 0;    // in its section, from 1
    int pages = 0;     // of its section
    int question = 0;  // among those that count to the score; 0 for none
    std::string_view sectionTitle;

    const Project& project() const { return course.project; }
    const PublishSettings& settings() const { return course.settings; }
    const std::string& title() const { return project().arrPageIndex[entry].Title; }
    // "page_4", and the ending.
    std::string fileName(std::string_view ending) const;

    // A rich text as the build's design shows it, in the course's colour.
    std::string html(std::string_view richText, FinalBreaks finalBreaks = FinalBreaks::Drop) const;
    // The same, but "" for a text of blanks and line breaks, where its being filled decides something.
    std::string htmlIfFilled(std::string_view richText, FinalBreaks finalBreaks = FinalBreaks::Drop) const;
    // The same for a plain text.
    std::string plain(std::string_view text) const;

    // A user's file as the disk spells it, which web servers mind, and its address from the page.
    std::string nameOnDisk(const std::string& file) const;
    std::string userFile(const std::string& file) const;
    bool hasFile(const std::string& file) const;
    // The element of a picture; "" when the course lacks its file.
    std::string picture(PageImage image, ImageSize size = {}, std::string_view extraClass = "") const;
    // The same, no wider than a column beside a text.
    std::string narrowPicture(const PageImage& image) const;
    // The same in its own size, with kNoPicture in place of "".
    std::string pictureOrNotice(const PageImage& image) const;

    // The page's items in display order.
    template <class Item>
    Records<Item> items(const Records<Item>& all) const {
        return items::of(all, record);
    }
    // Those of them that `shows` accepts. From here on an item's number is its place in this list.
    template <class Item, class Shows>
    Records<Item> items(const Records<Item>& all, Shows shows) const {
        Records<Item> shown;
        for (Item& item : items(all)) {
            if (shows(item)) shown.append(std::move(item));
        }
        return shown;
    }
};

// Every page of the project in course order. One without a record keeps its place, and fails when it is written.
std::vector<CoursePage> coursePages(const CourseBuild& course);
