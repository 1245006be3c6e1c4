#include "pagetypes/CoursePage.h"

#include "catalogue/Colours.h"
#include "catalogue/PageStyles.h"
#include "document/PageIndex.h"
#include "document/PageTypes.h"
#include "document/Scoring.h"
#include "output/AccessibleText.h"
#include "output/Escapes.h"
#include "pagetypes/PageWriters.h"
#include "pagetypes/QuestionRules.h"
#include "platform/Text.h"
#include "platform/files/KnownFolder.h"
#include "platform/rtf/RichText.h"

namespace {

// For each entry of the page index the position of its record, -1 without one: findInMain for all at once.
std::vector<int> recordPositions(const Project& project) {
    const auto& index = project.arrPageIndex;
    std::vector<int> positions(index.count(), -1);
    for (const PageType& type : pageTypes()) {
        int position = 0;
        for (const PageType::Link& link : type.pages(project)) {
            ++position;
            const bool isFirst = index.has(link.owner) && positions[link.owner] < 0;
            if (isFirst && index[link.owner].TemplateType == type.code) positions[link.owner] = position;
        }
    }
    return positions;
}

// The classic design numbers only the questions that it can ask.
std::vector<int> questionsIn(const CourseBuild& course) {
    std::vector<int> numbers = questionNumbers(course.project);
    if (course.design != Design::Classic) return numbers;
    for (int entry = 0, asked = 0; entry < std::ssize(numbers); ++entry) {
        const bool isAsked =
            numbers[entry] > 0 && hasWriter(course.project.arrPageIndex[entry].TemplateType, course.design);
        numbers[entry] = isAsked ? ++asked : 0;
    }
    return numbers;
}

}  // namespace

int effectOf(const PageImage& image) {
    return rowOrFirst(image.iEffect, garrImageEffects.size());
}

const std::string& CourseBuild::systemFile(const std::string& name) const {
    const auto [file, isNew] = systemFiles.try_emplace(name);
    if (isNew) file->second = modPage::Publish_FileExists(folders.ImagesSystem, name);
    return file->second;
}

const std::string& CourseBuild::userFileOnDisk(const std::string& name) const {
    if (const auto copy = copies.find(name); copy != copies.end()) return copy->second;
    // One look at the folder answers for every name that is spelt as its file is.
    if (files::KnownFolder::Entries all; userFiles.empty() && files::KnownFolder(folders.ImagesUser).list(all)) {
        for (const auto& [file, entry] : all) {
            if (entry.kind == files::KnownFolder::Entry::File && !entry.isLink) userFiles[file] = file;
        }
    }
    const auto [file, isNew] = userFiles.try_emplace(name);
    if (isNew) file->second = files::nameOnDisk(files::inside(folders.ImagesUser, name));
    return file->second;
}

const std::string& CourseBuild::questionMark(int entry) const {
    const auto [mark, isNew] = questionMarks.try_emplace(entry);
    if (isNew) mark->second = ::questionMark(project, entry);
    return mark->second;
}

std::string CourseBuild::html(std::string_view richText, FinalBreaks finalBreaks) const {
    const std::string colour = modColour::gConvertColourSpecVB_HTML(project.recProject.lngColour3);
    const FontTags tags = design == Design::Current ? FontTags::Clean : FontTags::Keep;
    const std::string converted = text::trim(modPage::gWriteHTML_DoRTFtoHTML(richText, colour, finalBreaks, tags));
    return design == Design::Accessible ? modPage::gWriteHTML_Access(converted) : converted;
}

std::string CoursePage::html(std::string_view richText, FinalBreaks finalBreaks) const {
    return course.html(richText, finalBreaks);
}

std::string CoursePage::fileName(std::string_view ending) const {
    return Lines::line("page_", number, ending);
}

std::string CoursePage::htmlIfFilled(std::string_view richText, FinalBreaks finalBreaks) const {
    return isFilled(richText) ? html(richText, finalBreaks) : "";
}

std::string CoursePage::plain(std::string_view text) const {
    const std::string shown = escapes::elementText(text::trim(text));
    return course.design == Design::Accessible ? modPage::gWriteHTML_Access(shown) : shown;
}

std::string CoursePage::nameOnDisk(const std::string& file) const {
    const std::string name = text::trim(file);
    const std::string& found = course.userFileOnDisk(name);
    return found.empty() ? name : found;
}

std::string CoursePage::userFile(const std::string& file) const {
    return "../../images/user/" + escapes::fileAddress(nameOnDisk(file));
}

bool CoursePage::hasFile(const std::string& file) const {
    return !course.userFileOnDisk(text::trim(file)).empty();
}

std::string CoursePage::picture(PageImage image, ImageSize size, std::string_view extraClass) const {
    image.stFile = course.userFileOnDisk(text::trim(image.stFile));
    if (image.stFile.empty()) return {};
    image.iEffect = number::toInteger(effectOf(image));
    return modPage::gWriteHTML_ImageWriteOut(image, size, extraClass);
}

std::string CoursePage::narrowPicture(const PageImage& image) const {
    return picture(image, modPage::gWriteHTML_GetImageDimensions(text::trim(image.stFile), course.folders.ImagesUser));
}

std::string CoursePage::pictureOrNotice(const PageImage& image) const {
    const std::string element = picture(image);
    return element.empty() ? kNoPicture : element;
}

std::vector<CoursePage> coursePages(const CourseBuild& course) {
    const auto& index = course.project.arrPageIndex;
    const std::vector<int> records = recordPositions(course.project), questions = questionsIn(course);
    std::vector<CoursePage> pages;
    for (int entry = 1, section = 0; entry <= index.upperBound(); ++entry) {
        if (index[entry].Kind != SECTION_ENTRY) continue;
        const int count = endOfSection(course.project, entry) - entry - 1;
        ++section;
        for (int number = 1; number <= count; ++number) {
            const int own = entry + number;
            pages.push_back({course, own, records[own], section, number, count, questions[own], index[entry].Title});
        }
    }
    return pages;
}
