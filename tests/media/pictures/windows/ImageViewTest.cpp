#include "media/pictures/windows/ImageView.h"

#include "common/windows/Pictures.h"
#include "tests/media/windows/InProject.h"

namespace {

class ImageView : public InProject {
  protected:
    // Picture n is called "n.png", and is n hundred pixels wide and of a red of n tens.
    void putPictures(int count) {
        for (int number = 1; number <= count; ++number) {
            QImage picture(100 * number, 50, QImage::Format_RGB32);
            picture.fill(QColor(10 * number, 0, 0));
            put(outside + std::to_string(number) + ".png", picture);
        }
    }
    void run(const std::function<void(QWidget&)>& work) {
        inDialog([&](QWidget& form) {
            work(form);
            press(form, "Exit");
        });
        modImageManip::gImageManip_View(outside, [&](const std::vector<ReplacedPicture>& now) { saved = now; });
    }
    // The preview first.
    static QList<QLabel*> boxesOf(const QWidget& form) {
        QList<QLabel*> boxes = form.findChildren<QLabel*>();
        boxes.removeIf([](QLabel* box) {
            return !box->isVisible() || box->minimumWidth() != box->minimumHeight() || !box->minimumWidth();
        });
        return boxes;
    }
    // Such as "2: 1 [2] 3": the preview, and the thumbnails with the framed one. An empty box is "-".
    static std::string onView(const QWidget& form) {
        std::string seen;
        for (const QLabel* box : boxesOf(form)) {
            const QImage picture = box->pixmap().toImage();
            const std::string number = picture.isNull() ? "-" : std::to_string(qRed(picture.pixel(9, 9)) / 10);
            seen += seen.empty() ? number + ":" : box->frameShape() ? " [" + number + "]" : " " + number;
        }
        return seen;
    }
    static void type(Qt::Key key) { QTest::keyClick(QApplication::focusWidget(), key); }
    static void halveAndSave(QWidget& resizer) {
        for (const char* item : {"Resize to 50%", "Save", "Close"}) itemOf(resizer, item).trigger();
    }

    std::vector<ReplacedPicture> saved;
};

}  // namespace

TEST_F(ImageView, TheStripMovesAndTheSelectionStays) {
    putPictures(6);
    run([&](QWidget& form) {
        EXPECT_EQ(onView(form), "1: [1] 2 3 4 5");
        EXPECT_TRUE(shows(form, "1.png") && shows(form, "Width: 100 Pixels") && shows(form, "Height: 50 Pixels"));
        EXPECT_FALSE(isEnabled(form, "<"));
        // Only the picture that comes into the strip is read.
        ASSERT_TRUE(files::removeFile(outside + "3.png"));
        press(form, ">");
        EXPECT_EQ(onView(form), "1: 2 3 4 5 6");
        EXPECT_FALSE(isEnabled(form, ">"));
        QTest::mouseClick(boxesOf(form)[3], Qt::LeftButton);
        press(form, "<");
        EXPECT_EQ(onView(form), "4: 1 2 3 [4] 5");
        EXPECT_TRUE(shows(form, "Width: 400 Pixels"));
    });
}

TEST_F(ImageView, APictureThatCannotBeLoadedLeavesItsBoxesEmpty) {
    putPictures(2);
    put(outside + "1.png", files::start(outside + "1.png", 40));
    run([&](QWidget& form) {
        EXPECT_EQ(onView(form), "-: [-] 2");
        EXPECT_TRUE(shows(form, "Width: 100 Pixels"));
    });
}

TEST_F(ImageView, ADoubleClickResizesThePictureUnderIt) {
    putPictures(3);
    run([&](QWidget& form) {
        inDialog(halveAndSave);
        QTest::mouseDClick(boxesOf(form)[3], Qt::LeftButton);
        EXPECT_TRUE(shows(form, "Width: 150 Pixels"));
        EXPECT_THAT(saved, testing::ElementsAre(
                               testing::FieldsAre(outside + "3.png", PictureSize{300, 50}, PictureSize{150, 25})));

        inDialog([&](QWidget& resizer) {
            user.pick(outside + "2.png");
            for (const char* item : {"Portable Network Graphics (PNG)", "Close"}) itemOf(resizer, item).trigger();
        });
        QTest::mouseDClick(boxesOf(form)[0], Qt::LeftButton);
        QTest::mouseClick(boxesOf(form)[2], Qt::LeftButton);
        EXPECT_EQ(onView(form), "3: 1 [3] 3");
        EXPECT_TRUE(shows(form, "2.png") && shows(form, "Width: 150 Pixels"));
    });
}

TEST_F(ImageView, WorksWithTheKeyboardAlone) {
    putPictures(7);
    inDialog([&](QWidget& form) {
        for (int times = 0; times < 5; ++times) type(Qt::Key_Right);
        EXPECT_EQ(onView(form), "6: 2 3 4 5 [6]");
        type(Qt::Key_Tab);
        type(Qt::Key_Space);
        type(Qt::Key_Left);
        EXPECT_EQ(onView(form), "5: 3 4 [5] 6 7");
        QWidget* const thumbnails = QApplication::focusWidget();
        inDialog(halveAndSave);
        type(Qt::Key_Return);
        EXPECT_TRUE(form.isVisible() && shows(form, "Width: 250 Pixels"));
        QTest::keyClick(thumbnails, Qt::Key_Escape);
    });
    user.pick("C:\\Media");
    modImageManip::gImageManip_GetPath([](const auto&) {});
}

TEST_F(ImageView, OpensOnlyForAFolderWithPictures) {
    put(outside + "text.jpg");
    user.pick("").pick("C:\\Media").expect("No Images found in folder.");
    for (int times = 0; times < 2; ++times) modImageManip::gImageManip_GetPath({});
}

TEST_F(ImageView, APhotographReadAtASmallSizeKeepsTheGuards) {
    const std::string path = put(outside + "a.jpg", plainPicture(800, 600));
    EXPECT_EQ(modPNGlibrary::readPicture(path, {40, 50}).size(), QSize(40, 50));
    // 16384 pixels square in a file that is long enough to claim them.
    std::string bytes = files::read(path) + std::string(100'000, '\0');
    bytes.replace(bytes.find("\xFF\xC0") + 5, 4, std::string("\x40\0\x40\0", 4));
    EXPECT_TRUE(modPNGlibrary::readPicture(put(path, bytes), {40, 50}).isNull());
}
