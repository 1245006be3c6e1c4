#include <gtest/gtest.h>

#include <QTest>

#include "richtext/ColourPicker.h"
#include "richtext/LinkDialog.h"
#include "richtext/Links.h"
#include "richtext/OlderLinkDialog.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

using namespace Declares;

namespace {

QPushButton* button(QWidget& dialog, const char* caption) {
    for (auto* each : dialog.findChildren<QPushButton*>()) {
        if (each->text().remove('&') == caption) return each;
    }
    return nullptr;
}

// Opens a link dialog, enters a location and confirms it; the tag tells what came of it.
template <class Form>
struct Opened : Form {
    Opened(int kind, const char* caption, const char* location) : Form(nullptr) {
        this->pub_iRad = kind;
        this->pub_stCap = caption;
        this->load();
        this->show();
        boxes = this->template findChildren<QLineEdit*>();
        boxes[1]->setText(location);
    }
    QList<QLineEdit*> boxes;
};

}  // namespace

TEST(LinkKind, FollowsFromTheTarget) {
    const struct {
        const char* target;
        int kind;
    } kCases[] = {{"file://c", kWebsite},   {"www.a.org", kWebsite}, {"C:\\a", kFile},
                  {"\\\\server\\a", kFile}, {"mailto:a@b", kEmail},  {"a.pdf", kIncludedFile}};
    for (const auto& [target, kind] : kCases) EXPECT_EQ(kindOf(target), kind) << target;
    EXPECT_EQ(LinkKind("\\\\server\\a"), kIncludedFile);
}

TEST(LinkDialog, ChecksWhatIsEntered) {
    const struct {
        int kind;
        const char *caption, *location;
        bool offersOk;
        const char* told;
        const char* result;  // nothing when the dialog stays open
    } kCases[] = {
        {kWebsite, "x", "http://", false, "", ""},
        {kWebsite, "x", "http://a", true, "", "http://a"},
        {kWebsite, "x", " http://a b ", true, "", "http://a%20b"},
        {kWebsite, "x", "a.org", true, "", "http://a.org"},
        {kWebsite, "x", "http://https://a.org/?to=http://b", true, "", "https://a.org/?to=http://b"},
        {kWebsite, "", "http://a", false, "", ""},
        {kWebsite, " ", "http://a", true, "Please enter a caption.", ""},
        {kEmail, "x", "ab", false, "", ""},
        {kEmail, "x", "ab@", true, "Please enter a valid Email Address.", ""},
        {kEmail, "x", "a@b", true, "", "a@b"},
        {kIncludedFile, "x", "a.pdf", true, "Please select a valid file name.", ""},
    };
    for (const auto& [kind, caption, location, offersOk, told, result] : kCases) {
        Opened<dlgLinks> dialog(kind, caption, location);
        EXPECT_EQ(button(dialog, "OK")->isEnabled(), offersOk) << location;
        ScriptedQuestions user;
        if (*told) user.expect(told);
        QTest::keyClick(dialog.boxes[1], Qt::Key_Return);
        EXPECT_EQ(dialog.tag, *result ? "OK" : "");
        if (*result) {
            EXPECT_EQ(dialog.pub_stLoc, result);
        }
    }
}

TEST(LinkDialog, TakesPathsOfThisMachineAndOfTheLearners) {
    TemporaryPlaces places;
    ASSERT_TRUE(files::write("C:\\?0416.pdf", ""));
    const std::string here = places.machine("home/\u0416.pdf");
    const struct {
        std::string typed;
        bool isAsked;
        const char* target;
    } kCases[] = {{here, false, "C:\\?0416.pdf"},
                  {"~/\u0416.pdf", false, "C:\\?0416.pdf"},
                  {"S:\\a b.pdf", true, "S:\\a b.pdf"},
                  {"\\\\server\\a.pdf", true, "\\\\server\\a.pdf"},
                  {"Z:\\a b.pdf", true, "file:///Z:/a%20b.pdf"}};
    for (const auto& [typed, isAsked, target] : kCases) {
        Opened<dlgLinks> dialog(kFile, "x", typed.c_str());
        ScriptedQuestions user;
        if (isAsked) user.expect("This file does not appear to Exist", questions::Answer::Yes);
        button(dialog, "OK")->click();
        EXPECT_EQ(dialog.pub_stLoc.toStdString(), target);
    }
    EXPECT_EQ(LinkDescription("C:\\?0416.pdf").toStdString(), "Link a Remote File: " + here);
}

TEST(LinkDialog, FitsTheLocationToTheKind) {
    Opened<dlgLinks> dialog(kWebsite, "x", "a.org");
    const QList<QRadioButton*> kinds = dialog.findChildren<QRadioButton*>();
    kinds[kFile]->click();
    EXPECT_TRUE(button(dialog, "Browse")->isEnabled());
    kinds[kWebsite]->click();
    EXPECT_EQ(dialog.boxes[1]->text(), "http://a.org");
    EXPECT_FALSE(button(dialog, "Browse")->isEnabled());
    kinds[kEmail]->click();
    EXPECT_EQ(dialog.boxes[1]->text(), "a.org");
}

TEST(OlderLinkDialog, ChecksOnlyAddresses) {
    Opened<OlderLinkDialog> file(kFile, "x", "C:\\missing");
    button(file, "OK")->click();
    EXPECT_EQ(file.tag, "OK");
    Opened<OlderLinkDialog> address(kEmail, "x", "ab@");
    EXPECT_EQ(address.kind(), kIncludedFile) << "it opened without a location";
}

TEST(ColourPicker, ShowsAColourInEveryWay) {
    colSelect dialog(nullptr);
    dialog.load();
    const QList<QSlider*> bars = dialog.findChildren<QSlider*>();
    const QList<ui::TextBox*> boxes = dialog.findChildren<ui::TextBox*>();
    const auto chosen = [&] {
        button(dialog, "OK")->click();
        return dialog.endCol;
    };
    dialog.changeCol(0x1E140A);
    EXPECT_EQ(bars[1]->value(), 20);
    EXPECT_EQ(boxes[2]->text(), "30");
    EXPECT_EQ(chosen(), 0x1E140A);
    bars[0]->setValue(200);
    EXPECT_EQ(boxes[0]->text(), "200");
    EXPECT_EQ(chosen(), 0x1E14C8);
    QTest::mouseClick(boxes[0], Qt::LeftButton);
    QTest::keyClicks(boxes[0], "3x0.0");
    EXPECT_EQ(boxes[0]->text(), "300") << "digits only";
    EXPECT_EQ(bars[0]->value(), 30);
    bars[1]->setValue(21);
    EXPECT_EQ(chosen(), 0x1E1500) << "300 is no part of a colour";
}

TEST(ColourPicker, NeverReturnsTheColourOfLinks) {
    const struct { Long colour, result; } kCases[] = {{0xFF0101, 0xFF0303}, {0xFF0202, 0xFF0202}, {0, 0}};
    for (const auto& [colour, result] : kCases) {
        colSelect dialog(nullptr);
        dialog.load();
        dialog.changeCol(colour);
        button(dialog, "OK")->click();
        EXPECT_EQ(dialog.endCol, result);
        button(dialog, "Cancel")->click();
        EXPECT_EQ(dialog.endCol, -1);
    }
}
