#include "document/UserFiles.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "document/Structure.h"
#include "platform/Text.h"
#include "platform/rtf/RichText.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

std::string linkTo(const std::string& target) {
    RichText text;
    text.paragraphs[0].runs = {richtext::link(u"here", text::toUtf16(target))};
    return text.toRtf();
}

std::vector<std::string> namesOf(const std::vector<UserFileEntry>& entries) {
    std::vector<std::string> names;
    for (const UserFileEntry& entry : entries) names.push_back(entry.FileName);
    return names;
}

UserFiles filesOf(const Project& project) {
    return modPage::Publish_CreatePreview_GetUserImages(project);
}

}  // namespace

TEST(UserFiles, FindsEveryFieldThatNamesAFile) {
    Project project;
    project.recProject.Logo.stFile = "logo.png";
    project.arrMCQ.append({.Image = {.stFile = "question.png"}, .stAudio = "question.mp3"});
    project.arrTEXTGRAPH.append({.recImage = {.stFile = " graphic.png "}});
    project.arrQUIZRESULTS.append({.recImageFull = {.stFile = "full.png"},
                                   .recImagePartial = {.stFile = "partial.png"},
                                   .recImageZero = {.stFile = "full.png"}});
    project.arrDRAGDROP.append();
    project.arrDRAGDROP[1].arrColumns[1].stImg = "column.png";
    project.arrDRAGDROPItems.append({.Image = {.stFile = "item.png"}});
    project.arrMOVIE.append({.stVideoFile = "movie.mp4"});
    project.arrFLASH_TEXT.append({.stFlashFile = "flash.swf"});
    project.arrJUKEBOXItems.append({.stPath = "song.mp3", .stThumbnail = "song.png"});
    project.arrJUKEBOXItems.append({.stPath = " <iframe>"});
    project.arrJUKEBOXPictures.append({.stImageFile = "slide.png"});
    project.arrTIMELINEItems.append({.stMediaSource = "event.mp3", .stPodcastImage = "event.png"});
    EXPECT_THAT(namesOf(filesOf(project).images),
                UnorderedElementsAre("logo.png", "question.png", "question.mp3", "graphic.png", "full.png",
                                     "partial.png", "column.png", "item.png", "movie.mp4", "flash.swf", "song.mp3",
                                     "song.png", "slide.png", "event.mp3", "event.png"));
}

TEST(UserFiles, FindsLinksAndPicturesInTexts) {
    Project project = smallCourse("S1");
    project.arrPageIndex[1].Description = linkTo("section.pdf");
    project.recProject.stFrontDescription = linkTo("Caf\xE9 menu.pdf");
    project.arrOPENFEED.append({.stColumnText1 = linkTo("model.doc")});
    project.arrSELECTLIST.append({.stFeedbackFinalIncorrect = linkTo("hint.pdf")});
    for (const char* other : {"http://www.example.com/a.pdf", "C:\\Own\\b.pdf", "\\\\server\\c.pdf", "mailto:a@b.c"}) {
        project.arrINTRO.append({.stText = linkTo(other)});
    }
    project.arrYOUTUBE.append({.stEmbedCode = "<IMG SRC=\"Images/Photo.JPG\"><embed src=\"movie.swf\" alt=\"x.png\">"});
    project.arrYOUTUBE.append({.stEmbedCode = "<img src=\"https://example.com/web.png\">"});
    const UserFiles found = filesOf(project);
    EXPECT_THAT(namesOf(found.included),
                UnorderedElementsAre("section.pdf", "Caf\xE9 menu.pdf", "model.doc", "hint.pdf"));
    EXPECT_THAT(namesOf(found.images), ElementsAre("Photo.JPG"));
}

class StoredPaths : public InPlaces {};

TEST_F(StoredPaths, GiveWayToTheNameInTheProject) {
    const ProjectFolders folders = projectFolders("C:\\Course");
    ASSERT_TRUE(files::createFolders(folders.ImagesUser));
    for (const char* name : {"Photo.JPG", "fire_drill.avi"}) ASSERT_TRUE(files::write(folders.ImagesUser + name, "x"));
    const std::string elsewhere = "D:\\Media\\missing.png", code = "<embed src=\"a\\photo.jpg\">";
    Project project;
    project.arrMCQ.append({.Image = {.stFile = "D:\\Old\\images\\user\\photo.jpg"}, .stAudio = elsewhere});
    project.arrMOVIE.append({.stVideoFile = "D:\\Media\\fire drill.avi"});
    project.arrJUKEBOXItems.append({.stPath = code});
    useNamesInProject(project, folders);
    EXPECT_EQ(project.arrMCQ[1].Image.stFile, "Photo.JPG");
    EXPECT_EQ(project.arrMCQ[1].stAudio, elsewhere);
    EXPECT_EQ(project.arrMOVIE[1].stVideoFile, "fire_drill.avi");
    EXPECT_EQ(project.arrJUKEBOXItems[1].stPath, code);
}

class PasteUserFiles : public InPlaces {};

TEST_F(PasteUserFiles, BringsWhatThePagesNameAndNothingElse) {
    const auto put = [](const std::string& path, const std::string& content) {
        ASSERT_TRUE(files::createFolders(path.substr(0, path.rfind('\\'))));
        ASSERT_TRUE(files::write(path, content));
    };
    put("C:\\Old\\images\\user\\photo.png", "old photo");
    put("C:\\Old\\images\\user\\song.mp3", "old song");
    put("C:\\Old\\images\\user\\other.png", "on no page");
    put("C:\\Old\\images\\user\\Player_skin.swf", "skin");
    put("C:\\Old\\images\\user\\Player.swf", "what the skin belongs to");
    put("C:\\Old\\included_files\\guide.pdf", "guide");
    put("C:\\secret.txt", "secret");
    put("C:\\New\\images\\user\\song.mp3", "new song");
    ScriptedQuestions user;
    user.expect("already holds another file named \"song.mp3\", and goes on using that one");

    Project project = smallCourse("S1 P1 P2 P3");
    project.arrMCQ[1] = {
        .iPageIndex = 2, .stText = linkTo("guide.pdf"), .Image = {.stFile = "PHOTO.png"}, .stAudio = "song.mp3"};
    project.arrMCQ[2].Image.stFile = "..\\..\\..\\secret.txt";
    project.arrMCQ[3].Image.stFile = "missing.png";
    const int flash = project.arrPageIndex.append({.Kind = PAGE_ENTRY, .TemplateType = FLASH_TEXT});
    project.arrFLASH_TEXT.append({{.iPageIndex = number::toInteger(flash)}, 0, 0, "player_skin.swf"});
    copyEntry(project, 1, "C:\\Old\\");
    Progress silent;
    pasteUserFiles(projectFolders("C:\\New\\"), silent);

    EXPECT_EQ(files::read("C:\\New\\images\\user\\photo.png"), "old photo");
    EXPECT_EQ(files::read("C:\\New\\images\\user\\song.mp3"), "new song");
    EXPECT_EQ(files::read("C:\\New\\included_files\\guide.pdf"), "guide");
    EXPECT_TRUE(files::exists("C:\\New\\images\\user\\Player.swf"));
    EXPECT_EQ(files::list("C:\\New\\images\\user\\").size(), 4u);
    EXPECT_FALSE(files::exists("C:\\New\\secret.txt"));

    // The photo is the same file now, and is not named.
    put("C:\\New\\included_files\\guide.pdf", "another guide");
    user.expect("already holds other files named \"song.mp3\", \"guide.pdf\", and goes on using those");
    pasteUserFiles(projectFolders("C:\\New\\"), silent);
}

TEST_F(PasteUserFiles, TellsOfWhatIsLackingWhenTheirProjectIsGone) {
    const ProjectFolders here = projectFolders("C:\\New\\");
    ASSERT_TRUE(files::createFolders(here.ImagesUser) && files::createFolders(here.IncludedFiles));
    Project project = smallCourse("S1 P1 P2");
    const auto paste = [&] {
        copyEntry(project, 1, "C:\\Gone\\");
        Progress silent;
        pasteUserFiles(here, silent);
    };
    ScriptedQuestions user;
    paste();  // they name no file
    project.arrMCQ[1].Image.stFile = "photo.png";
    project.arrMCQ[2].stText = linkTo("guide.pdf");
    for (const std::string& file : {here.ImagesUser + "photo.png", here.IncludedFiles + "guide.pdf"}) {
        user.expect("Gone/ are missing");
        paste();
        ASSERT_TRUE(files::write(file, "from an earlier paste"));
    }
    paste();
}
