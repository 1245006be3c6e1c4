#include "media/pictures/windows/ImageResize.h"

#include "media/pictures/windows/WebPic.h"
#include "platform/ui/Controls.h"
#include "tests/media/windows/InProject.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Sources.h"

namespace {

using questions::Answer;

QImage noise(int width, int height, int colours) {
    std::mt19937 random(1);
    QImage picture(width, height, QImage::Format_ARGB32);
    for (int at = 0; at < width * height; ++at) {
        picture.setPixel(at % width, at / width, 0xFF000000 | random() % colours * 0x9E3779);
    }
    return picture;
}

class ImageResize : public InProject {
  protected:
    // Chooses the menu items, then closes the dialog.
    std::vector<ReplacedPicture> run(const std::string& file, const QStringList& items,
                                     DesignSizeRow row = SIZE_TEXTGRAPH) {
        inDialog([&](QWidget& form) {
            for (const QString& caption : items) itemOf(form, caption).trigger();
            itemOf(form, "Close").trigger();
        });
        return modImageManip::gImageManip_View_Single(outside, file, row, false);
    }
    QImage read(const std::string& file) const { return QImage(onMachine(outside + file)); }
    QImage asGif(const QImage& picture) {
        EXPECT_TRUE(WebPic(put(outside + "from.png", picture)).save(outside + "to.gif", ImageFileType::Gif));
        return read("to.gif").convertToFormat(QImage::Format_ARGB32);
    }
};

}  // namespace

TEST_F(ImageResize, SavesWhatTheStepsLeave) {
    const QString half = "Resize to 50%", width = "Snap to Recommended Width";
    const std::tuple<QStringList, DesignSizeRow, QSize> cases[] = {
        {{width, "Save"}, SIZE_TEXTGRAPH, {400, 200}},
        {{"Snap to Recommended Height", "Save"}, SIZE_LOGO, {154, 77}},
        {{half, half, "Undo", "Save"}, SIZE_QUESTION, {500, 250}},
        {{half, "Save", width, "Reload Image", "Undo", "Save"}, SIZE_DRAGDROP, {1000, 500}}};
    for (const auto& [items, row, size] : cases) {
        put(outside + "crane.jpeg", plainPicture(1000, 500));
        EXPECT_THAT(run("crane.jpeg", items, row),
                    testing::ElementsAre(testing::FieldsAre(outside + "crane.jpeg", PictureSize{1000, 500},
                                                            PictureSize{size.width(), size.height()})));
        EXPECT_EQ(read("crane.jpeg").size(), size) << items.join(", ").toStdString();
    }
    EXPECT_TRUE(run("crane.jpeg", {half}).empty());
    EXPECT_EQ(read("crane.jpeg").size(), QSize(1000, 500));
}

TEST_F(ImageResize, ShowsTheFullPageSizeOfTheRowsThatHaveOne) {
    put(outside + "crane.png", plainPicture(1000, 500));
    inDialog([](QWidget& form) {
        EXPECT_TRUE(shows(form, "Recommended Full Width:"));
        itemOf(form, "Snap to Recommended Full Page Width").trigger();
        EXPECT_TRUE(shows(form, "375 Pxs"));
        form.findChild<ui::TabStrip*>()->select(SIZE_QUIZRESULTS + 1);
        EXPECT_FALSE(shows(form, "Recommended Full Width:"));
        EXPECT_FALSE(itemOf(form, "Snap to Recommended Full Page Width").isVisible());
        EXPECT_TRUE(shows(form, "200 Pxs"));
        form.close();
    });
    EXPECT_TRUE(modImageManip::gImageManip_View_Single(outside, "crane.png", {}, true).empty());
}

TEST_F(ImageResize, AsksForAPercentageThatChangesSomething) {
    put(outside + "crane.png", plainPicture(100, 50));
    user.expect("No change.");
    inDialog([](QWidget& form) {
        inDialog([](QWidget& chooser) {
            EXPECT_FALSE(isEnabled(chooser, "OK"));
            auto& list = fieldOf<ui::ComboBox>(chooser, "Resize");
            list.setRow(0);
            list.setCurrentText("100 Percent (no change)");
            press(chooser, "OK");
            list.setCurrentText("150 Percent (increase)");
            press(chooser, "OK");
        });
        itemOf(form, "Select Resize Percentage").trigger();
        EXPECT_TRUE(shows(form, "75 Pxs"));
        form.close();
    });
    modImageManip::gImageManip_View_Single(outside, "crane.png", SIZE_LOGO, false);
}

TEST_F(ImageResize, SaveGoesToTheCopyAfterSaveAs) {
    const std::string before = files::read(put(outside + "crane.jpg", plainPicture(100, 50)));
    const QString asPng = "Portable Network Graphics (PNG)";
    user.pick(outside + "copy.png").pick("");
    run("crane.jpg", {asPng, "GIF Images (GIF)", "Resize to 50%", "Save"});
    EXPECT_EQ(files::read(outside + "crane.jpg"), before);
    EXPECT_TRUE(files::read(outside + "copy.png").starts_with("\x89PNG"));
    EXPECT_EQ(read("copy.png").size(), QSize(50, 25));

    user.pick(outside + "copy.png");
    EXPECT_EQ(run("copy.png", {asPng}).size(), 1) << "what shows the file is out of date";
}

TEST_F(ImageResize, SaveAsReplacesNothingBehindALinkThatLeadsOutOfItsFolder) {
    put(outside + "crane.jpg", plainPicture(100, 50));
    std::filesystem::create_symlink(files::toMachine(put("C:\\key", "secret")),
                                    files::toMachine(outside + "crane.png"));
    user.pick(outside + "crane.png").expect("crane.png is a link to");
    EXPECT_TRUE(run("crane.jpg", {"Portable Network Graphics (PNG)"}).empty());
    EXPECT_EQ(files::read("C:\\key"), "secret");
}

TEST_F(ImageResize, NeverReplacesAPictureByABrokenOne) {
    const std::string whole = files::read(put(outside + "crane.png", noise(100, 100, 5000)));
    // Its header claims 5000 by 5000 pixels.
    const std::string boastful("GIF89a\x88\x13\x88\x13\x80\0\0\0\0\0\1\1\1,\0\0\0\0\1\0\1\0\0\2\2\x44\1\0;", 35);
    for (const std::string& bytes : {std::string(), std::string("no picture"), whole.substr(0, 900), boastful}) {
        put(outside + "broken.png", bytes);
        user.expect("Unable to resize image.").expect("Unable to save to PNG").expect("Unable to save to GIF.");
        run("broken.png", {"Resize to 50%", "Reload Image", "Save", "GIF Images (GIF)"});
        EXPECT_EQ(files::read(outside + "broken.png"), bytes);
    }
    const FullDisk disk(1000);
    user.expect("Unable to save to PNG");
    EXPECT_TRUE(run("crane.png", {"Resize to 50%", "Save"}).empty());
    EXPECT_EQ(files::read(outside + "crane.png"), whole);
}

TEST_F(ImageResize, SaysWhetherTheFileHoldsWhatIsShown) {
    put(outside + "crane.png", plainPicture(100, 50));
    inDialog([](QWidget& form) {
        const std::pair<const char*, bool> steps[] = {
            {"Resize to 50%", true}, {"Undo", false}, {"Resize to 50%", true}, {"Save", false}, {"Reload Image", true}};
        for (const auto& [step, differs] : steps) {
            itemOf(form, step).trigger();
            EXPECT_EQ(shows(form, "not saved"), differs) << step;
        }
        form.close();
    });
    modImageManip::gImageManip_View_Single(outside, "crane.png", SIZE_LOGO, false);
}

TEST_F(ImageResize, TakesAPhotographOfFortyEightMegapixels) {
    const std::string path = put(outside + "large.jpg", plainPicture(8000, 6000));
    EXPECT_TRUE(WebPic(path).picture().isNull()) << "no camera packs one so tightly";
    WebPic photograph(put(path, files::read(path) + std::string(8000 * 6000 / 20, '\0')));
    EXPECT_EQ(photograph.size(), (PictureSize{8000, 6000}));
    EXPECT_FALSE(photograph.resize({16000, 12000}));
    EXPECT_TRUE(photograph.resize({7200, 5400}));
}

// Its squares are 60% cyan, 60% magenta, yellow and 80% black, by a profile of muted inks.
TEST_F(ImageResize, APhotographForPrintersKeepsItsColours) {
    std::filesystem::copy(inSources("tests/media/pictures/inks.jpg"), files::toMachine(outside + "inks.jpg"));
    user.pick(outside + "inks.png");
    run("inks.jpg", {"Resize to 50%", "Portable Network Graphics (PNG)"});
    const QImage small = read("inks.png");
    int x = 2;
    for (const QColor ink : {QColor(112, 196, 233), QColor(235, 130, 180), QColor(250, 230, 51), QColor(76, 76, 76)}) {
        const QColor seen = small.pixelColor(x, 2);
        EXPECT_NEAR(seen.red(), ink.red(), 3) << x;
        EXPECT_NEAR(seen.green(), ink.green(), 3) << x;
        EXPECT_NEAR(seen.blue(), ink.blue(), 3) << x;
        x += 4;
    }
    EXPECT_LT(files::size(outside + "inks.png"), 500) << "without the printer's profile";
}

TEST_F(ImageResize, AsksBeforeAnAnimationIsLost) {
    const std::string frame("!\xF9\4\0\x0A\0\0\0,\0\0\0\0\1\0\1\0\0\2\2\x44\1\0", 23);
    const std::string film = std::string("GIF89a\1\0\1\0\x80\0\0\0\0\0\1\1\1", 19) + frame + frame + ";";
    put(outside + "film.gif", film);
    user.expect("animated", questions::Answer::No);
    run("film.gif", {"Save"});
    EXPECT_EQ(files::read(outside + "film.gif"), film);
}

TEST_F(ImageResize, AsksBeforeItReplacesWhatAnotherProgramSaved) {
    const char* const asPng = "Portable Network Graphics (PNG)";
    for (const auto& [item, answer] : {std::pair("Save", Answer::No), {"Save", Answer::Yes}, {asPng, Answer::No}}) {
        put(outside + "crane.png", plainPicture(100, 50));
        std::string theirs;
        inDialog([&](QWidget& form) {
            itemOf(form, "Save").trigger();
            theirs = files::read(put(outside + "crane.png", plainPicture(200, 100)));
            for (const char* each : {"Reload Image", item, "Close"}) itemOf(form, each).trigger();
        });
        if (item == asPng) user.pick(outside + "crane.png");
        user.expect("Another program has changed", answer);
        const auto saved = modImageManip::gImageManip_View_Single(outside, "crane.png", SIZE_LOGO, false);
        EXPECT_EQ(files::read(outside + "crane.png") == theirs, answer == Answer::No) << item;
        for (const ReplacedPicture& picture : saved) EXPECT_EQ(picture.before, picture.after) << "hot spots stay";
    }
}

TEST_F(ImageResize, OpensOnlyPicturesOfItsFolder) {
    put("C:\\above.png", plainPicture(9, 9));
    put(outside + "crane.tif", plainPicture(9, 9));
    user.expect("File not found.").expect("File not found.").expect("File not recognised as an image file.");
    for (const char* file : {"gone.txt", "..\\above.png", "crane.tif"}) {
        EXPECT_TRUE(modImageManip::gImageManip_View_Single(outside, file, SIZE_LOGO, false).empty());
    }
}

TEST_F(ImageResize, ScalesSmoothlyAndKeepsTransparency) {
    QImage stripes(40, 40, QImage::Format_ARGB32);  // black and white lines above, nothing below
    stripes.fill(Qt::transparent);
    for (int at = 0; at < 40 * 20; ++at) stripes.setPixelColor(at % 40, at / 40, at % 2 ? Qt::black : Qt::white);
    put(outside + "lines.png", stripes);
    user.pick(outside + "lines.gif").pick(outside + "lines.jpg");
    run("lines.png", {"Resize to 50%", "Save", "GIF Images (GIF)", "JPEG Images (JPG)"});
    for (const char* file : {"lines.png", "lines.gif", "lines.jpg"}) {
        EXPECT_NEAR(read(file).pixelColor(10, 3).red(), 128, 8) << file;
    }
    for (const char* file : {"lines.png", "lines.gif"}) EXPECT_EQ(read(file).pixelColor(10, 18).alpha(), 0) << file;
    EXPECT_GT(read("lines.jpg").pixelColor(10, 18).lightness(), 245);
}

TEST_F(ImageResize, AGifKeepsEveryPixelOfFewColours) {
    // Lengths around the points where the codes grow and start again.
    for (const int width : {1, 2, 254, 255, 256, 257, 258, 770, 3950, 30000}) {
        for (const int colours : {1, 2, 256}) {
            const QImage picture = noise(width, width > 5000 ? 8 : 1, colours);
            EXPECT_TRUE(asGif(picture) == picture) << width << " pixels of " << colours << " colours";
        }
    }
}

TEST_F(ImageResize, AGifStaysCloseToAPictureOfManyColours) {
    QImage sky(256, 256, QImage::Format_ARGB32);
    for (int at = 0; at < 256 * 256; ++at) sky.setPixel(at % 256, at / 256, qRgb(at % 256, at / 256, 230));
    const QImage gif = asGif(sky);
    ASSERT_EQ(gif.size(), sky.size());
    int worst = 0;
    for (int at = 0; at < 256 * 256; ++at) {
        const QRgb pixel = gif.pixel(at % 256, at / 256);
        worst = std::max({worst, abs(qRed(pixel) - at % 256), abs(qGreen(pixel) - at / 256), abs(qBlue(pixel) - 230)});
    }
    EXPECT_LE(worst, 8);
}

TEST_F(ImageResize, SavesInTheFormatsThatNoMenuOffers) {
    QImage picture(6, 4, QImage::Format_ARGB32);
    picture.fill(Qt::transparent);
    picture.setPixelColor(1, 1, Qt::black);
    const std::tuple<ImageFileType, const char*, bool> cases[] = {{ImageFileType::Bmp, "BMP", true},
                                                                  {ImageFileType::Tif, "TIF", true},
                                                                  {ImageFileType::Wbmp, "WBMP", true},
                                                                  {ImageFileType::Tga, "TGA", false},
                                                                  {ImageFileType::Emf, "EMF", false}};
    for (const auto& [format, word, isWritten] : cases) {
        const std::string path = put(outside + "dot.png", picture);
        if (!isWritten) user.expect(std::string("Unable to save to ") + word + ".");
        inDialog([](QWidget& form) {
            EXPECT_FALSE(itemOf(form, "Bitmaps (BMP)").isVisible());
            for (const char* item : {"Save", "Close"}) itemOf(form, item).trigger();
        });
        EXPECT_EQ(modImageManip::gImageManip_View_Single_Display(path, format, {}, false).size(), isWritten) << word;
        const QImage saved = QImage::fromData(QByteArray::fromStdString(files::read(path)), isWritten ? word : "PNG");
        ASSERT_EQ(saved.size(), picture.size()) << word;
        EXPECT_EQ(saved.pixelColor(1, 1), Qt::black) << word;
        EXPECT_NE(saved.pixelColor(0, 0), Qt::black) << word;
    }
}
