#include <gtest/gtest.h>

#include "output/DesignPictures.h"
#include "output/PageImages.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

class PagePictures : public InPlaces {
  protected:
    const std::string folder = "C:\\images\\";

    PagePictures() { files::createFolder(folder).orThrow(); }
    // A picture that is no more than its header.
    void gif(const std::string& name, int width, int height) {
        const std::string header{"GIF89a"};
        const auto side = [](int pixels) { return std::string{char(pixels % 256), char(pixels / 256)}; };
        files::write(folder + name, header + side(width) + side(height)).orThrow();
    }
};

}  // namespace

TEST_F(PagePictures, ShrinkToTheRoomOnThePage) {
    const struct {
        int width, height;
        LogoSize logo;
        ImageSize image;
    } cases[] = {
        {300, 154, {150, 77}, {0, 0}},   {400, 77, {400, 77}, {0, 0}}, {800, 601, {102, 77}, {400, 300}},
        {401, 10, {401, 10}, {400, 10}}, {0, 0, {0, 0}, {0, 0}},
    };
    for (const auto& one : cases) {
        gif("a.gif", one.width, one.height);
        EXPECT_EQ(modPage::gWriteHTML_GetLogoDimensions("a.gif", folder), one.logo) << one.width;
        EXPECT_EQ(modPage::gWriteHTML_GetImageDimensions("a.gif", folder), one.image) << one.width;
    }
    gif("a.gif", 120, 60);
    EXPECT_EQ(modPage::gWriteHTML_GetColumnDimensions("a.gif", folder), (ColumnLayout{700, 48, 4, 48, 120}));
    EXPECT_EQ(modPage::gWriteHTML_GetColumnDimensions("", folder), (ColumnLayout{700, 98, 1, 1, 0}));
    EXPECT_EQ(modPage::gWriteHTML_GetLogoDimensions("", folder), LogoSize());
}

TEST_F(PagePictures, AreNamedAsTheDiskNamesThem) {
    gif("Photo.GIF", 1, 1);
    PageImage image{.stFile = "photo.gif"};
    EXPECT_TRUE(modPage::gWriteHTML_ImageExists(image, folder));
    EXPECT_EQ(image.stFile, "Photo.GIF");
    for (const char* name : {"", "other.gif", "..\\images\\Photo.GIF"}) {
        image.stFile = name;
        EXPECT_FALSE(modPage::gWriteHTML_ImageExists(image, folder)) << name;
        EXPECT_EQ(image.stFile, name);
    }
}

TEST_F(PagePictures, ElementsOfAPicture) {
    PageImage image{.stFile = "a.gif", .stAlt = "The \"new\" &lt;exit&gt; "};
    EXPECT_EQ(modPage::gWriteHTML_ImageWriteOut(image, {}, "left_wrap"),
              R"(<img class="userImage left_wrap" src="../../images/user/a.gif" )"
              R"(alt="The &quot;new&quot; &lt;exit&gt;" title="The &quot;new&quot; &lt;exit&gt;" >)");
    image = {.stFile = "a.gif", .iEffect = 3};
    EXPECT_EQ(modPage::gWriteHTML_ImageWriteOut(image, {400, -50}),
              R"(<div id="slider1" class=""><img class="slider_image" height="50%"  width="400"  )"
              R"(src="../../images/user/a.gif" alt="" title="" ></div>)");
}

TEST_F(PagePictures, AnUnknownEffectIsReportedAndNotWritten) {
    ScriptedQuestions user;
    user.expect("Form: modPage\rRoutine: gWriteHTML_WriteOutImageEffects\rError 9");
    Lines lines;
    EXPECT_EQ(modPage::gWriteHTML_WriteOutImageEffects(lines, 11), "");
    EXPECT_EQ(lines.count(), 0);
}

TEST_F(PagePictures, BackgroundsOfADesign) {
    EXPECT_EQ(modPage::Publish_CreatePreview_GetBackgrounds(folder), BackgroundFiles());
    gif("backgroundtop.jpg", 760, 90);
    gif("backgroundtop.gif", 800, 90);
    gif("BackgroundTile.gif", 5, 5);
    EXPECT_EQ(
        modPage::Publish_CreatePreview_GetBackgrounds(folder),
        (BackgroundFiles{.stTopFile = "backgroundtop.jpg", .stTileFile = "BackgroundTile.gif", .iTopWidth = 760}));
    EXPECT_EQ(modPage::Publish_FileExists(folder, "backgroundtile"), "BackgroundTile.gif");
    EXPECT_EQ(modPage::Publish_FileExists(folder, "background"), "");
}

TEST_F(PagePictures, BannersAreAsLargeAsTheirPictures) {
    const auto sizes = [&] {
        const BannerHeights found = modPage::gWriteHTML_PAGE_INDEX_GetBannerHeights(
            folder, modPage::Publish_CreatePreview_GetBackgrounds(folder));
        return std::tuple(found.iTopHeight, found.iBottomHeight, found.iCourseWidth);
    };
    files::write(folder + "backgroundbottom.gif", "no picture").orThrow();
    EXPECT_EQ(sizes(), std::tuple(50, 80, 800));
    gif("backgroundtop.gif", 760, 90);
    gif("backgroundbottom.gif", 10, 60);
    EXPECT_EQ(sizes(), std::tuple(90, 60, 760));
}
