#include "media/items/windows/DragColumnDialog.h"

#include <QGroupBox>
#include <QRadioButton>

#include "richtext/ColourPicker.h"
#include "tests/media/windows/InProject.h"

namespace {

// The controls of the frame for one shade.
struct Shade {
    Shade(const QWidget& form, const QString& caption) {
        for (const QGroupBox* frame : form.findChildren<QGroupBox*>()) {
            if (plain(frame->title()) != caption) continue;
            none = frame->findChildren<QRadioButton*>().first();
            shaded = frame->findChildren<QRadioButton*>().last();
            colour = frame->findChild<QPushButton*>();
        }
    }
    QRadioButton *none = nullptr, *shaded = nullptr;
    QPushButton* colour = nullptr;
};

class DragColumnDialog : public InProject {
  protected:
    bool edit(const std::function<void(QWidget&)>& work) {
        inDialog(work);
        return editDragColumn(column, place);
    }

    DRAGDROPColumnRecord column{2, "Tools", 0, 0xFF0000, -1, 0x00FF00, "old.png"};
    DRAGDROPColumnRecord expected = column;
};

}  // namespace

TEST_F(DragColumnDialog, TakesAPictureAndAShade) {
    user.pick(put(outside + "wall.png", plainPicture(4, 4)));
    EXPECT_TRUE(edit([](QWidget& form) {
        EXPECT_TRUE(shows(form, "old.png"));
        press(form, "Browse");
        EXPECT_TRUE(shows(form, "wall.png"));
        const Shade heading(form, "Heading Colour");
        EXPECT_TRUE(heading.none->isChecked() && heading.colour->isHidden());
        heading.shaded->setFocus();
        QTest::keyClick(heading.shaded, Qt::Key_Space);
        QTest::keyClick(heading.shaded, Qt::Key_Tab);
        EXPECT_TRUE(heading.colour->hasFocus());
        inDialog([](QWidget& picker) {
            static_cast<colSelect&>(picker).changeCol(0x336699);
            press(picker, "OK");
        });
        heading.colour->click();
        EXPECT_EQ(heading.colour->icon().pixmap(4).toImage().pixelColor(0, 0), QColor(0x99, 0x66, 0x33));
        EXPECT_TRUE(Shade(form, "Column Colour").shaded->isChecked()) << "an odd switch, which stays";
        press(form, "OK");
    }));
    expected.stImg = "wall.png";
    expected.iBgShade = 1;
    expected.lBgShade = 0x336699;
    EXPECT_EQ(column, expected);
    EXPECT_TRUE(files::exists(project.ImagesUser + "wall.png"));
    EXPECT_EQ(lastFolder, project.ImagesUser);
}

TEST_F(DragColumnDialog, TakesThemAwayOnlyWithOK) {
    const auto clear = [](QWidget& form) {
        press(form, "Reset");
        EXPECT_TRUE(shows(form, "No Source Selected"));
        const Shade body(form, "Column Colour");
        body.none->click();
        EXPECT_TRUE(body.colour->isHidden());
    };
    for (const auto& leave : kWaysToCancel) {
        EXPECT_FALSE(edit([&](QWidget& form) {
            clear(form);
            leave(form);
        }));
        EXPECT_EQ(column, expected);
    }
    EXPECT_TRUE(edit([&](QWidget& form) {
        clear(form);
        press(form, "OK");
    }));
    expected.stImg = "";
    expected.iColShade = 0;
    EXPECT_EQ(column, expected);
}

TEST_F(DragColumnDialog, KeepsTheOldPictureWhenTheCopyFails) {
    user.pick(outside + "gone.png").expect("Could not copy");
    EXPECT_TRUE(edit([](QWidget& form) {
        press(form, "Browse");
        press(form, "OK");
    }));
    EXPECT_EQ(column, expected);
}
