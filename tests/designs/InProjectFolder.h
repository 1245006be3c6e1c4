// A project's images folder with the aqua design and the starter menu, beside the installation of this build.
#pragma once

#include "common/ProgramSettings.h"
#include "designs/Packages.h"
#include "tests/support/FolderContent.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

class InProjectFolder : public InPlaces {
  protected:
    void SetUp() override {
        places.useRealInstallation();
        program().gstProjectPath = "C:\\Courses\\";
        ASSERT_TRUE(files::copyFolder(program().gstAppPath + "system", system));
        ASSERT_TRUE(files::copyFolder(design("aqua"), system));
        ASSERT_TRUE(files::copyFolder(program().gstAppPath + "menus\\starter", menu));
    }
    void TearDown() override { program() = {}; }

    static std::string design(const std::string& colour) { return program().gstAppPath + "design6\\" + colour + "\\"; }
    // The pink design without some of its files, as a package of the user's.
    static std::string pinkWithout(PackageKind kind, const std::vector<std::string>& names) {
        const std::string package = userPackagesFolder(kind) + "Mine\\";
        EXPECT_TRUE(files::copyFolder(design("pink"), package));
        for (const std::string& name : names) EXPECT_TRUE(files::removeFile(package + name));
        return package;
    }
    bool has(const std::string& name, const std::string& fromFolder) const {
        return files::read(system + name) == files::read(fromFolder + name);
    }

    const std::string images = "C:\\Courses\\Safety\\images\\";
    const std::string system = images + "system\\";
    const std::string menu = images + "menu\\";
    ScriptedQuestions user;
};
