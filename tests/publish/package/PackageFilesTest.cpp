// The manifest, its schemas and the other files that make a course folder a package.
#include "publish/package/PackageFiles.h"

#include <gmock/gmock.h>

#include "platform/Text.h"
#include "tests/publish/Outline.h"
#include "tests/support/Command.h"
#include "tests/support/TemporaryPlaces.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class PackageFiles : public InPlaces {
  protected:
    PackageFiles() {
        places.useRealInstallation();
        files::createFolders(order.folders.Sections + "section_0").orThrow();
    }

    void write(PublishKind kind, LmsKind lms = HOSTING_LMS) {
        order.settings.PublishType = kind;
        order.settings.LMSOutput = lms;
        modManifest::writePackageFiles(project, order);
    }
    std::string read(const std::string& name) const { return files::read(order.folders.Root + name); }
    std::string manifest() const { return text::replaceAll(read("imsmanifest.xml"), "\r\n", "\n"); }
    std::vector<std::string> inRoot() const {
        std::vector<std::string> names;
        for (const files::Entry& entry : files::list(order.folders.Root)) names.push_back(entry.name);
        return names;
    }
    std::string xmllint(const std::string& arguments) const {
        return runCommand("cd '" + files::toMachine(order.folders.Root) + "' && xmllint --nonet " + arguments);
    }

    Project project = outline("|t|QQ");
    BuildOrder order{.settings = {.FullCourse = true, .ManifestTitle = " Health & Safety "},
                     .source = projectFolders("C:\\Project"),
                     .folders = publishFolders("C:\\Course"),
                     .projectName = "Safety"};
};

}  // namespace

TEST_F(PackageFiles, TheManifestNamesEverySectionWithItsMasteryScore) {
    order.garrScoringMulti = {{.PassMark = 3, .QuestionCount = 3, .Section = 2}};
    write(PUBLISH_MULTI_SCO);
    EXPECT_THAT(manifest(), testing::EndsWith(R"(
    <organization identifier="One">
    <title>Health and Safety</title>
        <item identifier="item1" identifierref="SCO1" isvisible="true">
           <title>S1</title>
        </item>
        <item identifier="item2" identifierref="SCO2" isvisible="true">
           <title>S2</title>
           <adlcp:masteryscore>67</adlcp:masteryscore>
        </item>
    </organization>
  </organizations>
  <resources>
    <resource identifier="SCO1" type="webcontent" )"
                                              R"(
      adlcp:scormtype="sco" href="sco_1.htm"  xml:base="sections/section_1/">
      <file href="sco_1.htm"/>
    </resource>
    <resource identifier="SCO2" type="webcontent" )"
                                              R"(
      adlcp:scormtype="sco" href="sco_2.htm"  xml:base="sections/section_2/">
      <file href="sco_2.htm"/>
    </resource>
  </resources>
</manifest>
)"));
}

TEST_F(PackageFiles, AStandardLmsNeedNotLookAtTheBaseOfAnAddress) {
    write(PUBLISH_MULTI_SCO, STANDARD_LMS);
    EXPECT_THAT(manifest(), HasSubstr(R"(
      adlcp:scormtype="sco" href="sections/section_2/sco_2.htm">
      <file href="sections/section_2/sco_2.htm"/>)"));
}

TEST_F(PackageFiles, OnlyAPassMarkThatCanBeFailedIsAMasteryScore) {
    const std::pair<ScoringSettings, std::string> cases[] = {
        {{.PassMark = 0, .QuestionCount = 10}, ""},
        {{.PassMark = 1, .QuestionCount = 10}, "0"},
        {{.StatusMode = INCOMPLETE_OR_PASSED, .PassMark = 8, .QuestionCount = 10}, ""},
        {{.PassMark = 5, .QuestionCount = 5}, "80"},
        {{.PassMark = 2, .QuestionCount = 8}, "13"},  // 12.5, which the course's scripts round up, too
        {{.PassMark = 2, .QuestionCount = 300}, "1"}};
    for (const auto& [scoring, score] : cases) {
        order.garrScoringSingle = {scoring};
        write(PUBLISH_SINGLE_SCO);
        EXPECT_EQ(xmllint("--xpath 'string(//*[local-name()=\"masteryscore\"])' imsmanifest.xml"), score + "\n");
    }
}

TEST_F(PackageFiles, TheManifestIsValidWhateverTheTitles) {
    const std::pair<std::string, std::string> titles[] = {{"R&D", "R&D"},
                                                          {"\xDC"
                                                           "ber \"uns\"",
                                                           "\xC3\x9C"
                                                           "ber \"uns\""},
                                                          {"a<b]]>", "a<b]]>"},
                                                          {"A & & B\x01", "A and & B"},
                                                          {std::string(300, '&'), std::string(200, '&')}};
    for (const PublishKind kind : {PUBLISH_SINGLE_SCO, PUBLISH_MULTI_SCO}) {
        for (const LmsKind lms : {HOSTING_LMS, ORACLE_LMS, STANDARD_LMS}) {
            for (const auto& [title, read] : titles) {
                order.settings.ManifestTitle = project.arrPageIndex[1].Title = title;
                order.garrScoringSingle = order.garrScoringMulti = {{.PassMark = 2, .QuestionCount = 2, .Section = 2}};
                write(kind, lms);
                // This schema imports the one of content packaging.
                EXPECT_THAT(xmllint("--noout --schema adlcp_rootv1p2.xsd imsmanifest.xml"), HasSubstr("validates"));
                EXPECT_EQ(xmllint("--xpath 'string(//*[@identifier=\"item1\"]/*[1])' imsmanifest.xml"), read + "\n");
            }
        }
    }
}

TEST_F(PackageFiles, TheHostingPlatformGetsThePublishedSchemas) {
    write(PUBLISH_SINGLE_SCO);
    for (const auto& [name, bytes] : {std::pair("imsmd_rootv1p2p1.xsd", 22771u),
                                      {"imscp_rootv1p1p2.xsd", 14592u},
                                      {"ims_xml.xsd", 1338u},
                                      {"adlcp_rootv1p2.xsd", 4508u}}) {
        EXPECT_EQ(read(name).size(), bytes) << name;
    }
}

TEST_F(PackageFiles, TheOracleLmsGetsOneOuterItemItsOwnSchemasAndNoHomePage) {
    files::write(order.folders.Root + "index.htm", "").orThrow();
    write(PUBLISH_MULTI_SCO, ORACLE_LMS);
    EXPECT_THAT(manifest(), HasSubstr("      <item identifier=\"item0\">\n      <title>Health and Safety</title>\n"));
    EXPECT_THAT(manifest(), HasSubstr(R"(href="sections/section_2/sco_2.htm"  xml:base="sections/section_2/">)"));
    EXPECT_THAT(inRoot(), Not(testing::Contains("index.htm")));
    EXPECT_FALSE(files::folderExists(order.folders.Sections + "section_0"));

    files::write(order.folders.Root + "record.xml", R"(
        <lom xmlns="http://www.imsglobal.org/xsd/imsmd_rootv1p2p1">
          <general>
            <objectives><langstring xml:lang="en">Stay safe</langstring></objectives><contenttype/>
            <ContentLocation>
              <ContentServerId xmlns="ila_mdextensions">7</ContentServerId><Directory xmlns="ila_mdextensions"/>
            </ContentLocation>
          </general>
          <rights><monetaryunit/></rights>
        </lom>)")
        .orThrow();
    EXPECT_THAT(xmllint("--noout --schema imsmd_rootv1p2p1.xsd record.xml"), HasSubstr("record.xml validates"));
}

TEST_F(PackageFiles, EachKindOfCourseRemovesTheFilesOfTheOthers) {
    files::createFolders(order.source.Root).orThrow();
    files::write(order.source.Root + "Safety.qx6", "old").orThrow();

    write(PUBLISH_MULTI_SCO, ORACLE_LMS);
    write(PUBLISH_MULTI_SCO, STANDARD_LMS);
    EXPECT_THAT(inRoot(), ElementsAre("adlcp_rootv1p2.xsd", "ims_xml.xsd", "imscp_rootv1p1p2.xsd", "imsmanifest.xml",
                                      "imsmd_rootv1p2p1.xsd"));
    write(PUBLISH_CATALOGUE);
    EXPECT_THAT(inRoot(), ElementsAre("Safety.qx6"));

    files::write(order.source.Root + "Safety.qx6", "new").orThrow();
    write(PUBLISH_CATALOGUE);
    EXPECT_EQ(read("Safety.qx6"), "new");
    order.projectName = "Saved under another name";
    write(PUBLISH_HTML);
    EXPECT_THAT(inRoot(), ElementsAre());
}
