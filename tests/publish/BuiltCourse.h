// The sample course in its project folder, and a folder to build it in.
#pragma once

#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <string>

#include "tests/support/OlderDesigns.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class BuiltCourse : public InPlaces {
  protected:
    BuiltCourse() {
        places.useRealInstallation();
        order.source = sample.makeFolder();
    }

    BuildResult tryBuild() { return buildIn(design, project, order, silent); }
    void build() {
        const BuildResult result = tryBuild();
        EXPECT_TRUE(result) << testing::PrintToString(result.failures);
    }

    // Paths count from the root of the course, with "/".
    std::filesystem::path onMachine(const std::string& path) const {
        return std::filesystem::path(files::toMachine(order.folders.Root)) / path;
    }
    bool has(const std::string& path) const { return std::filesystem::exists(onMachine(path)); }
    std::string read(const std::string& path) const { return files::read(order.folders.Root + path); }

    // Every file with its bytes; a folder stands there with a closing "/".
    using Files = std::map<std::string, std::string>;
    static Files filesIn(const PublishFolders& course) {
        Files all;
        const std::filesystem::path root = files::toMachine(course.Root);
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
            const std::string path = entry.path().lexically_relative(root).string();
            if (entry.is_directory()) {
                all[path + "/"];
            } else {
                all[path] = files::read(files::fromMachine(entry.path().string()));
            }
        }
        return all;
    }

    SampleCourse sample;
    Project& project = sample.project;
    ProjectHeader& header = project.recProject;
    BuildOrder order{.settings = {.FullCourse = true, .ExitButtonMode = EXIT_ON_ALL_PAGES, .IsPublish = true},
                     .folders = publishFolders("T:\\Course"),
                     .projectName = "Sample"};
    Design design = Design::Current;
    Progress silent;
    ScriptedQuestions noBox;
};
