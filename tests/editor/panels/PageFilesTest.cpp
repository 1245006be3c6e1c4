#include "editor/panels/PageFiles.h"

#include "common/IncludedFiles.h"
#include "editor/panels/FlashSizes.h"
#include "tests/document/SmallCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class PageFiles : public InPlaces {
  protected:
    PageFiles() {
        for (const std::string& folder : {project.ImagesUser, std::string("C:\\Private")}) {
            files::createFolders(folder).orThrow();
        }
        for (const char* name : {"old photo.JPG", "secret.txt"}) {
            files::write(std::string("C:\\Private\\") + name, name).orThrow();
        }
    }
    ScriptedQuestions user;
    ProjectFolders project = projectFolders("C:\\Course");
};

}  // namespace

TEST_F(PageFiles, ANameFromAProjectFileNeverLeadsOutOfTheUserImages) {
    for (const char* stored : {"", ".", "..", "a\\..", "..\\..\\..\\Private\\old photo.JPG",
                               "../../../Private/old photo.JPG", "C:\\Private\\secret.txt"}) {
        EXPECT_EQ(imgFileCheck(stored, kPictureFiles, project), "") << stored;
    }
    EXPECT_EQ(imgFileCheck("C:\\Private\\old photo.JPG", kVideoFiles, project), "");
    EXPECT_TRUE(files::list(project.ImagesUser).empty());
}

TEST_F(PageFiles, TheFullPathOfAnOldProjectBringsItsPictureInWhenTheUserAgrees) {
    const std::string stored = "C:\\Private\\old photo.JPG";
    user.expect(files::shown(stored), questions::Answer::No).expect(files::shown(stored), questions::Answer::Yes);
    EXPECT_EQ(imgFileCheck(stored, kPictureFiles, project), "");
    EXPECT_TRUE(files::list(project.ImagesUser).empty());
    EXPECT_TRUE(user.asked().at(0).noIsDefault);

    EXPECT_EQ(imgFileCheck(stored, kPictureFiles, project), project.ImagesUser + "old_photo.JPG");
    EXPECT_EQ(imgFileCheck(stored, kPictureFiles, project), project.ImagesUser + "old_photo.JPG") << "asked once";
    EXPECT_EQ(files::read(project.ImagesUser + "old_photo.JPG"), "old photo.JPG");
}

TEST_F(PageFiles, ALinkedFileIsIncludedOnceOrTheUserIsTold) {
    checkformedia("C:\\Private\\", project.IncludedFiles);
    checkformedia("C:\\Private\\secret.txt", project.IncludedFiles);
    checkformedia("C:\\Elsewhere\\SECRET.TXT", project.IncludedFiles);
    EXPECT_EQ(files::list(project.IncludedFiles).size(), 1u);

    files::write("C:\\Private\\secret.txt", "a newer one").orThrow();
    user.expect("already holds another file named \"secret.txt\"");
    checkformedia("C:\\Private\\secret.txt", project.IncludedFiles);

    user.expect("gone.pdf").expect("gcheckformedia|Could not copy");
    checkformedia("C:\\Private\\gone.pdf", project.IncludedFiles);
    files::createFolder(project.IncludedFiles + "old photo.JPG").orThrow();
    modPage_new::gcheckformedia("C:\\Private\\old photo.JPG", project.IncludedFiles);
    EXPECT_NE(user.asked().back().text.find("old photo.JPG"), std::string::npos);
}

TEST_F(PageFiles, AResizedPictureIsCopiedAndItsPagesAreWrittenAgain) {
    OpenProject open;
    open.project = smallCourse("S1 P1");
    open.WorkFolder = publishFolders("T:\\Work");
    files::copyFile("C:\\Private\\old photo.JPG", open.WorkFolder.ImagesUser + "a.jpg", files::Existing::Keep)
        .orThrow();
    open.ProjectFolder = project;
    pictureWasReplaced(open, {project.ImagesUser + "a.jpg", {800, 600}, {400, 300}});
    EXPECT_FALSE(files::exists(open.WorkFolder.ImagesUser + "a.jpg"));
    EXPECT_TRUE(open.project.arrPageIndex[2].Changed);
    EXPECT_FALSE(open.project.bProjectChanged);
}

TEST_F(PageFiles, HotSpotsFollowTheSizeOfTheirPictureOnEveryPage) {
    OpenProject open;
    open.project = smallCourse("S1 P1 P2 P3");
    open.ProjectFolder = project;
    open.project.arrCLICKGRAPH = {{2, "", {"plan.png"}}, {3, "", {"other.png"}}, {4, "", {"PLAN.png"}}};
    const Records<CLICKGRAPHItemRecord> drawn = {{1, 1, "rect:100,40,203,80"}, {1, 2, ""},
                                                 {1, 3, "poly:1,2,3"},         {2, 1, "rect:8,8,40,40"},
                                                 {3, 1, "circle:400,200,80"},  {3, 2, "poly:0,0,800,0,400,600"}};
    Records<CLICKGRAPHItemRecord>& spots = open.project.arrCLICKGRAPHItems = drawn;
    const std::string plan = project.ImagesUser + "plan.png";
    files::write(plan, "").orThrow();

    pictureWasReplaced(open, {"C:\\Private\\plan.png", {800, 600}, {200, 150}});
    pictureWasReplaced(open, {plan, {800, 600}, {800, 600}});
    pictureWasReplaced(open, {plan, {}, {800, 600}});
    EXPECT_EQ(spots, drawn);
    EXPECT_FALSE(open.project.bProjectChanged);

    user.expect("The hot spots on plan.png");
    pictureWasReplaced(open, {plan, {800, 600}, {200, 150}});
    EXPECT_EQ(spots, (Records<CLICKGRAPHItemRecord>{{1, 1, "rect:25,10,51,20"},
                                                    drawn[2],
                                                    drawn[3],
                                                    drawn[4],
                                                    {3, 1, "circle:100,50,20"},
                                                    {3, 2, "poly:0,0,200,0,100,150"}}));
    EXPECT_TRUE(open.project.bProjectChanged);
}

TEST(FileShrink, TakesTheMiddleOutOfALongPath) {
    const std::string start(10, 's'), end(35, 'e');
    EXPECT_EQ(fileShrink(start + end), start + end);
    EXPECT_EQ(fileShrink(start + "m" + end), start + "..." + end);
}

TEST(FlashSizes, AreWorkedOutFromMovieAndPage) {
    const auto shown = [](const FlashSizes::Row& row) {
        return row.change + " " + std::to_string(row.size.width) + "x" + std::to_string(row.size.height) + " " +
               row.notes;
    };
    const FlashSizes sizes(760, {550, 400});
    EXPECT_EQ(shown(sizes.snap().at(0)), "Full Page 680x495 124% of True Size (approx.)");
    EXPECT_EQ(shown(sizes.snap().at(1)), "Half Page 380x276 69% of True Size (approx.)");
    EXPECT_EQ(shown(sizes.shrink().front()), "90 Percent 495x360 ");
    EXPECT_EQ(shown(sizes.shrink().back()), "10 Percent 55x40 Less than Half Page Width");
    EXPECT_EQ(shown(sizes.enlarge().back()), "200 Percent 1100x800 Bigger than Page Width");
    EXPECT_TRUE(FlashSizes(760, {0, 400}).snap().empty());
}
