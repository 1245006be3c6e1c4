#include "formatbar/FormatBar.h"

#include <gtest/gtest.h>

#include "formatbar/ColourDialog.h"
#include "richtext/FernBox.h"
#include "tests/support/InDialog.h"
#include "tests/support/RichTexts.h"

using Velbar::FormatBar;

namespace {

constexpr const char* kPlain = "one / two <plan|a.pdf> three / four";

class Bar : public testing::Test {
  protected:
    Bar() {
        box->Font().set("Arial", 12);
        box->show();
        load();
        bar.setBox(box.get());
        bar.show();
    }

    // From "wo" to "th" is selected, across the link.
    void load() {
        box->setTextRTF("{\\rtf1 one\\par two \\protect plan\\v\\'16a.pdf\\protect0\\v0  three\\par four}");
        box->box().select(5, 15);
    }
    std::string text() const { return richtext::shown(RichText::fromRtf(box->TextRTF())); }
    QToolButton& button(const char* name) const {
        for (QToolButton* each : bar.buttons()) {
            if (each->accessibleName() == name) return *each;
        }
        throw std::runtime_error(name);
    }
    QComboBox& sizes() const { return *bar.findChild<QComboBox*>(); }
    void callEveryMethod() {
        bar.bold(), bar.italic(), bar.underline(), bar.bullet(), bar.changeCol(9), bar.changeSize(9);
    }

    std::unique_ptr<fernBox> box = std::make_unique<fernBox>();
    FormatBar bar;
};

}  // namespace

TEST_F(Bar, EachButtonSwitchesTheSelectionAndNothingElse) {
    const std::pair<const char*, const char*> kCases[] = {
        {"Bold", "one / t[b]wo [][b]<plan|a.pdf>[][b] th[]ree / four"},
        {"Italic", "one / t[i]wo [][i]<plan|a.pdf>[][i] th[]ree / four"},
        {"Underline", "one / t[u]wo []<plan|a.pdf>[u] th[]ree / four"},
        {"Bullet", "one / [bullet]two <plan|a.pdf> three / four"},
    };
    for (const auto& [name, switched] : kCases) {
        button(name).click();
        EXPECT_EQ(text(), switched);
        EXPECT_TRUE(button(name).isChecked()) << name;
        button(name).click();
        EXPECT_EQ(text(), kPlain) << name;
        EXPECT_FALSE(button(name).isChecked()) << name;
    }
}

TEST_F(Bar, SetsColourAndSize) {
    bar.changeCol(255);
    EXPECT_EQ(text(), "one / t[ colour 255]wo []<plan|a.pdf>[ colour 255] th[]ree / four");
    load();
    QTest::keyClick(&sizes(), Qt::Key_Down);
    EXPECT_EQ(text(), "one / t[ size 28]wo []<plan|a.pdf>[ size 28] th[]ree / four");
}

TEST_F(Bar, ShowsTheLookOfTheSelectionWithoutChangingIt) {
    box->box().select(0, 2);
    bar.bold(), bar.changeSize(18), bar.changeCol(255);
    const std::string formatted = text();
    const auto look = [&](int start, int end) {
        box->box().select(start, end);
        const QToolButton& colour = button("Text Colour");
        return (button("Bold").isChecked() ? "bold " : "") + sizes().currentText().toStdString() +
               colour.palette().color(colour.foregroundRole()).name().toStdString();
    };
    EXPECT_EQ(look(4, 6), "12#000000");
    EXPECT_EQ(look(0, 1), "bold 18#ff0000");
    EXPECT_EQ(look(0, 3), "#000000") << "mixed";
    EXPECT_EQ(text(), formatted);
    bar.bold();
    EXPECT_EQ(box->SelBold(), true);
    box->Undo();
    EXPECT_EQ(button("Bold").isChecked(), box->SelBold() == true);
}

TEST_F(Bar, TakesEveryColourOfItsDialogButCancel) {
    box->box().select(0, 3);
    const struct {
        Long picked;
        const char* end;
        Long colour;
    } kCases[] = {{255, "OK", 255}, {77, "Cancel", 255}, {0, "OK", 0}};
    for (const auto& each : kCases) {
        inDialog(
            [&](QWidget& dialog) { static_cast<colSelect&>(dialog).changeCol(each.picked), press(dialog, each.end); });
        button("Text Colour").click();
        EXPECT_EQ(box->SelColor(), each.colour);
    }
}

TEST_F(Bar, IsGreyedAndIdleWithoutABox) {
    EXPECT_FALSE(FormatBar().isEnabled());
    EXPECT_TRUE(bar.isEnabled());
    bar.releaseBox();
    callEveryMethod();
    EXPECT_FALSE(bar.isEnabled());
    EXPECT_EQ(text(), kPlain);

    auto former = std::make_unique<fernBox>();
    bar.setBox(former.get());
    bar.setBox(box.get());
    former.reset();
    EXPECT_TRUE(bar.isEnabled());
    box.reset();
    callEveryMethod();
    EXPECT_FALSE(bar.isEnabled());
}

TEST(BarColourDialog, UnloadsItselfAndStillTellsItsColour) {
    Velbar::Dialog dialog(nullptr);
    const std::pair<std::function<void(QWidget&)>, Long> kEnds[] = {
        {[](QWidget& form) { press(form, "OK"); }, richtext::kLinkColour},
        {[](QWidget& form) { form.close(); }, -1},
        {[](QWidget& form) { press(form, "OK"); }, richtext::kLinkColour},
        {[](QWidget& form) { press(form, "Cancel"); }, -1},
    };
    for (const auto& [end, colour] : kEnds) {
        dialog.changeCol(richtext::kLinkColour);
        inDialog(end);
        modVorl::DisplayModal(dialog);
        EXPECT_EQ(dialog.endCol, colour);
        EXPECT_EQ(dialog.tag, "");
        EXPECT_FALSE(dialog.isLoaded());
    }
}

TEST(BarColourDialog, ItsBoxesShowTheSampleWhateverItIsGiven) {
    Velbar::Dialog dialog(nullptr);
    const QList<ui::TextBox*> boxes = dialog.findChildren<ui::TextBox*>();
    const auto expect = [&](const char* numbers, Long colour) {
        EXPECT_EQ(boxes[0]->text() + " " + boxes[1]->text() + " " + boxes[2]->text(), numbers);
        press(dialog, "OK");
        EXPECT_EQ(dialog.endCol, colour) << numbers;
    };
    for (const Long black : {0, -1, 0x1000000}) {
        dialog.changeCol(0x1E140A);
        dialog.changeCol(black);
        expect("0 0 0", 0);
    }
    dialog.changeCol(0x1E140A);
    const char* const kTyped[] = {"3000", "-5", "7x"};
    for (int part = 0; part < 3; ++part) boxes[part]->clear(), QTest::keyClicks(boxes[part], kTyped[part]);
    expect("255 0 7x", 0x0700FF);
}
