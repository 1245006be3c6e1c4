// Exports the sample course, and reads the document back.
#pragma once

#include <gmock/gmock.h>

#include "platform/Text.h"
#include "platform/zip/ZipArchive.h"
#include "storyboard/Storyboard.h"
#include "tests/support/Command.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

// What stands between each `open` and the next `close`.
inline std::vector<std::string> between(std::string_view text, std::string_view open, std::string_view close) {
    std::vector<std::string> found = text::split(text, open);
    found.erase(found.begin());
    for (std::string& each : found) each = each.substr(0, each.find(close));
    return found;
}

class Exported : public InPlaces {
  protected:
    static constexpr const char* kPath = "C:\\Board.docx";

    Exported() {
        places.useRealInstallation();
        folders = sample.makeFolder();
    }

    bool write(Progress&& progress = {}) {
        return modTools::gDoWordOutput(progress, kPath, folders.Root + "Safety.qx6", project);
    }
    std::string part(const std::string& name = "word/document.xml") const {
        return archives::read(kPath, name).value();
    }
    std::string inHome(const std::string& command) const {
        return runCommand("cd '" + places.machine("home") + "' && " + command);
    }
    void expectWellFormed() const {
        EXPECT_EQ(inHome("unzip -qo Board.docx -d parts && find parts -name '*.xml' -o -name '*.rels' | tee list | "
                         "xargs xmllint --noout && wc -l <list"),
                  "6\n");
    }
    // The document as LibreOffice saves it in another format.
    std::string converted(const std::string& ending, const std::string& filter = "") const {
        inHome("soffice --headless \"-env:UserInstallation=file://$PWD/profile\" --convert-to '" + ending + filter +
               "' Board.docx");
        return files::read("C:\\Board." + ending);
    }

    // The markup from the heading that ends in `title` up to the next one.
    std::string markupOf(const std::string& title) const {
        for (const std::string& page : text::split(part(), "<w:pStyle w:val=\"Heading")) {
            if (between(page, "preserve\">", "<").at(0).ends_with(title)) return page;
        }
        ADD_FAILURE() << "no heading " << title;
        return {};
    }
    // The table there, a row a line: "label|content".
    std::string rowsOf(const std::string& title) const {
        std::string lines;
        for (const std::string& row : between(markupOf(title), "<w:tr>", "</w:tr>")) {
            std::vector<std::string> cells = between(row, "<w:tc>", "</w:tc>");
            for (std::string& cell : cells) cell = text::join(between(cell, "preserve\">", "<"), "");
            lines += text::join(cells, "|") + "\n";
        }
        return text::replaceAll(text::replaceAll(lines, "&lt;", "<"), "&gt;", ">");
    }

    ScriptedQuestions user;
    SampleCourse sample;
    Project& project = sample.project;
    ProjectFolders folders;
};
