#include "shell/windows/Workspace.h"

#include <gtest/gtest.h>

#include "common/ProgramSettings.h"
#include "platform/ui/Colours.h"
#include "shell/windows/Background.h"
#include "tests/support/TemporaryPlaces.h"

TEST(Workspace, TheForegroundStandsInTheMiddleAndKeepsItsProportions) {
    const struct {
        QSize area;
        QRect place;
    } cases[] = {
        {{800, 600}, {250, 200, 300, 200}},
        {{320, 220}, {10, 10, 300, 200}},  // just fits
        {{300, 600}, {10, 207, 280, 187}},
        {{600, 120}, {225, 10, 150, 100}},
    };
    for (const auto& row : cases) EXPECT_EQ(background::placeOf({300, 200}, row.area), row.place);
}

TEST(Background, TilesShowWhatLiesBelowThem) {
    QWidget window;
    window.resize(100, 60);
    ui::setBackColour(&window, 0x00FF00);
    QImage tile(20, 20, QImage::Format_ARGB32_Premultiplied);
    tile.fill(Qt::transparent);
    tile.setPixelColor(3, 3, Qt::red);
    QImage blue(1, 1, QImage::Format_RGB32);
    blue.fill(Qt::blue);
    const std::pair<QPixmap, QColor> cases[] = {{background::TileForeground(window, tile), Qt::green},
                                                {background::TileForegroundOnBackground(window, tile, blue), Qt::blue}};
    for (const auto& [picture, below] : cases) {
        const QImage shown = picture.toImage();
        EXPECT_EQ(shown.size(), window.size());
        EXPECT_EQ(shown.pixelColor(43, 23), QColor(Qt::red));
        EXPECT_EQ(shown.pixelColor(44, 23), below);
    }
}

class WorkspaceWithPictures : public InPlaces {
  protected:
    static QColor shownAt(QPoint point) {
        Workspace workspace;
        workspace.setFrameShape(QFrame::NoFrame);
        workspace.resize(200, 100);
        return workspace.grab().toImage().pixelColor(point);
    }
    static void save(const char* name, QColor left, QColor right) {
        QImage picture(40, 40, QImage::Format_RGB32);
        picture.fill(left);
        for (int y = 0; y < 40; ++y) {
            for (int x = 20; x < 40; ++x) picture.setPixelColor(x, y, right);
        }
        const std::string folder = program().gstAppPath + "system\\";
        ASSERT_TRUE(files::createFolders(folder));
        ASSERT_TRUE(picture.save(QString::fromStdString(files::toMachine(folder + name))));
    }
};

TEST_F(WorkspaceWithPictures, MagentaLetsTheGroundThrough) {
    save("testFillBack.bmp", Qt::green, Qt::green);
    save("testBack.bmp", QColor(255, 0, 255), QColor(254, 0, 255));
    EXPECT_EQ(shownAt({5, 5}), Qt::green);
    EXPECT_EQ(shownAt({85, 50}), Qt::green);
    EXPECT_EQ(shownAt({115, 50}), QColor(254, 0, 255));
}

TEST_F(WorkspaceWithPictures, WithoutAPictureTheGroundIsPlain) {
    save("testFillBack.bmp", Qt::green, Qt::green);
    EXPECT_EQ(shownAt({5, 5}), ui::colour(ui::kWorkspaceGrey));
}
