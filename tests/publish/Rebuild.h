// A course that is built again: what the build touches, and whether it ends as a new one would.
#pragma once

#include "platform/Machine.h"
#include "platform/Text.h"
#include "platform/files/KnownFolder.h"
#include "tests/publish/BuiltCourse.h"

class Rebuild : public BuiltCourse {
  protected:
    Rebuild() { machine::holdClock(machine::now()); }
    ~Rebuild() override { machine::holdClock({}); }

    // The files that the next build writes, makes or removes.
    std::vector<std::string> touchedByBuild() {
        const auto before = stamps();
        build();
        std::vector<std::string> touched;
        auto after = stamps();
        for (const auto& [path, stamp] : before) {
            if (after[path] != stamp) touched.push_back(path);
            after.erase(path);
        }
        for (const auto& [path, stamp] : after) touched.push_back(path);
        return touched;
    }

    void expectSameAsNew() {
        Project copy = project;
        BuildOrder fresh = order;
        fresh.folders = publishFolders("T:\\Fresh");
        files::removeFolder(fresh.folders.Root).orThrow();
        ASSERT_TRUE(modPage::new_Publish_CreatePreview(copy, fresh, silent));
        Files stepwise = withColours(filesIn(order.folders));
        for (const auto& [path, content] : withColours(filesIn(fresh.folders))) {
            ASSERT_TRUE(stepwise.contains(path)) << path << " is missing";
            ASSERT_EQ(stepwise[path], content) << path;
            stepwise.erase(path);
        }
        ASSERT_TRUE(stepwise.empty()) << stepwise.begin()->first << " is left over";
    }

  private:
    std::map<std::string, files::Stamp> stamps() const {
        std::map<std::string, files::Stamp> all;
        const files::KnownFolder root(order.folders.Root);
        for (const auto& [path, content] : filesIn(order.folders)) {
            if (!path.ends_with('/')) all[path] = root.entry(path).stamp;
        }
        return all;
    }

    // Every colour class gives way to its colour, and leaves the sheet.
    static Files withColours(Files all) {
        std::vector<std::pair<std::string, std::string>> colours;
        std::string sheet;
        for (const std::string& line : text::split(all.at("standard-colours.css"), "\n")) {
            if (line.starts_with(".sys_col_")) {
                colours.emplace_back(line.substr(1, line.find('{') - 1), line.substr(line.find('#'), 7));
            } else {
                sheet += line;
            }
        }
        all["standard-colours.css"] = sheet;
        std::ranges::reverse(colours);  // sys_col_12 before sys_col_1
        for (auto& [path, content] : all) {
            if (content.find("sys_col_") == std::string::npos) continue;
            for (const auto& [name, colour] : colours) content = text::replaceAll(content, name, colour);
            EXPECT_EQ(content.find("sys_col_"), std::string::npos) << path << " has a class without a colour";
        }
        return all;
    }
};
