// The commands that show a dialog or a menu; the test acts when it is there.
#include <gtest/gtest.h>

#include <QDesktopServices>
#include <QMenu>
#include <QTest>
#include <QTimer>

#include "richtext/FernBox.h"
#include "richtext/LinkDialog.h"
#include "richtext/Links.h"
#include "tests/support/InDialog.h"
#include "tests/support/RichTexts.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// Stands for the program that the machine has for web pages.
class Opener : public QObject {
    Q_OBJECT
  public:
    QUrl opened;
  public slots:
    void open(const QUrl& url) { opened = url; }
};

void whenShown(const std::function<void()>& action) {
    QTimer::singleShot(0, qApp, action);
}

void fillIn(int kind, const char* caption, const char* location) {
    whenShown([=] {
        auto* dialog = dynamic_cast<dlgLinks*>(QApplication::activeModalWidget());
        ASSERT_TRUE(dialog);
        dialog->findChildren<QRadioButton*>()[kind]->click();
        const QList<QLineEdit*> boxes = dialog->findChildren<QLineEdit*>();
        if (*caption) boxes[0]->setText(caption);
        boxes[1]->setText(location);
        QTest::keyClick(boxes[1], Qt::Key_Return);
    });
}

class LinkCommands : public testing::Test {
  protected:
    LinkCommands() {
        const auto note = [this](const char* event) {
            return [=, this](int kind, const std::string& path) {
                events += std::string(event) + std::to_string(kind) + " " + path + ";";
            };
        };
        QObject::connect(&box, &fernBox::LinkAdded, note("added "));
        QObject::connect(&box, &fernBox::LinkEdited, note("edited "));
        box.setEditor(true);
        box.Font().set("Arial", 12);
        box.resize(500, 300);
        box.show();
        box.setText("one two");
        box.switchView(kLinksView);
    }

    std::string text() const { return richtext::shown(RichText::fromRtf(box.TextRTF())); }

    // Opens the menu of a place in the text and chooses an item; returns the items that it offers.
    std::string menuAt(
        int position, const char* choice = "", const std::function<void()>& before = [] {}) {
        QTextCursor cursor = box.box().textCursor();
        cursor.setPosition(position);
        const QPoint place = box.box().cursorRect(cursor).center() + QPoint(1, 0);
        std::string offered;
        whenShown([&] {
            auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
            ASSERT_TRUE(menu);
            QAction* chosen = nullptr;
            for (QAction* item : menu->actions()) {
                const QString caption = plain(item->text());
                if (item->isEnabled() && !item->isSeparator()) offered += caption.toStdString() + ";";
                if (caption == choice) chosen = item;
            }
            menu->close();
            before();
            if (chosen) chosen->trigger();
        });
        emit box.box().customContextMenuRequested(place);
        return offered;
    }

    fernBox box;
    std::string events;
};

}  // namespace

TEST_F(LinkCommands, InsertEditAndRemove) {
    box.find("two");
    fillIn(Declares::kEmail, "", "me@home");
    box.insertLink();
    EXPECT_EQ(text(), "one <two|mailto:me@home>");
    const auto change = [] { fillIn(Declares::kWebsite, "three", "http://a.org/b c"); };
    menuAt(5, "Edit Link", change);
    EXPECT_EQ(text(), "one <three|http://a.org/b%20c>");
    EXPECT_EQ(events, "added 3 me@home;edited 2 http://a.org/b%20c;");
    menuAt(5, "Remove Link");
    EXPECT_EQ(text(), "one three");
    EXPECT_EQ(box.SelText(), "three");
}

TEST_F(LinkCommands, AreOfferedWhereTheyApply) {
    box.find("two");
    box.insertLinkSilent(Declares::kWebsite, "", "http://a.org");
    const struct {
        View view;
        int place;
        const char* offered;
    } kCases[] = {
        {kEditView, 1, "Cut;Copy;Paste;Select All;"},
        {kEditView, 5, "Cut;Copy;Paste;Select All;"},
        {kLinksView, 1, "Insert Link;Copy;Select All;"},
        {kLinksView, 5, "Edit Link;Remove Link;Follow Link;"},
        {kPreview, 1, "Copy;Select All;"},
        {kPreview, 5, "Follow Link;"},
    };
    for (const auto& [view, place, offered] : kCases) {
        box.switchView(view);
        EXPECT_EQ(menuAt(place), offered) << view << place;
    }
}

TEST_F(LinkCommands, FollowALink) {
    TemporaryPlaces places;
    box.setIncludedFolder("C:\\included_files\\");
    const auto atHome = [&](const char* path) {
        return QUrl::fromLocalFile(QString::fromStdString(places.machine(path)));
    };
    const std::pair<const char*, QUrl> cases[] = {{"http://a.org/x?y", QUrl("http://a.org/x?y")},
                                                  {"a #1.pdf", atHome("home/included_files/a #1.pdf")},
                                                  {"C:\\www.a.org\\b.pdf", atHome("home/www.a.org/b.pdf")}};
    for (const auto& [target, opened] : cases) {
        Opener opener;
        QDesktopServices::setUrlHandler(opened.scheme(), &opener, "open");
        box.setText("one two");
        box.find("two");
        box.insertLinkSilent(Declares::kindOf(target), "", target);
        menuAt(5, "Follow Link");
        QDesktopServices::unsetUrlHandler(opened.scheme());
        EXPECT_EQ(opener.opened.toString().toStdString(), opened.toString().toStdString());
    }
}

TEST_F(LinkCommands, FollowAFileThatTheHostHasNotIncludedYet) {
    TemporaryPlaces places;
    files::write("C:\\plan.pdf", "").orThrow();
    box.setIncludedFolder("C:\\included_files\\");
    box.find("two");
    ScriptedQuestions user;
    user.pick("C:\\plan.pdf");
    whenShown([] {
        auto* dialog = dynamic_cast<dlgLinks*>(QApplication::activeModalWidget());
        ASSERT_TRUE(dialog);
        dialog->findChildren<QRadioButton*>()[Declares::kIncludedFile]->click();
        buttonOf(*dialog, "Browse")->click();
        buttonOf(*dialog, "OK")->click();
    });
    box.insertLink();
    EXPECT_EQ(text(), "one <two|plan.pdf>");
    for (const char* opened : {"home/plan.pdf", "home/included_files/plan.pdf"}) {
        Opener opener;
        QDesktopServices::setUrlHandler("file", &opener, "open");
        menuAt(5, "Follow Link");
        QDesktopServices::unsetUrlHandler("file");
        EXPECT_EQ(opener.opened, QUrl::fromLocalFile(QString::fromStdString(places.machine(opened))));
        files::createFolders("C:\\included_files").orThrow();
        files::write("C:\\included_files\\plan.pdf", "").orThrow();
    }
}

TEST_F(LinkCommands, ANewCaptionNeedsNoNewFile) {
    box.find("two");
    box.insertLinkSilent(Declares::kIncludedFile, "", "a.pdf");
    events.clear();
    menuAt(5, "Edit Link", [] { fillIn(Declares::kIncludedFile, "plan", "a.pdf"); });
    EXPECT_EQ(text(), "one <plan|a.pdf>");
    EXPECT_EQ(events, "edited 0 ;");
}

TEST_F(LinkCommands, ALinkWithoutACaptionGoesWithoutATrace) {
    box.setTextRTF("{\\rtf1 a\\protect \\v\\'16b.pdf\\protect0\\v0 c}");
    menuAt(1, "Remove Link");
    EXPECT_EQ(text(), "ac");
}

TEST_F(LinkCommands, InsertWithoutADialog) {
    const struct {
        const char *selected, *caption, *link, *text, *events;
    } kCases[] = {
        {"two", "", "a.pdf", "one <two|a.pdf>", "added 0 a.pdf;"},
        {"two", "{x}\\\r\ny", "C:\\{a}", "one <{x}\\ y|C:\\{a}>", "added 0 C:\\{a};"},
        {"", "", "a.pdf", "one two", "added 0 a.pdf;"},
        {"two", "x", "", "one two", ""},
    };
    for (const auto& [selected, caption, link, expected, raised] : kCases) {
        box.setText("one two");
        events.clear();
        if (*selected) box.find(selected);
        box.insertLinkSilent(0, caption, link);
        EXPECT_EQ(text(), expected);
        EXPECT_EQ(events, raised);
    }
}

#include "LinkCommandsTest.moc"
