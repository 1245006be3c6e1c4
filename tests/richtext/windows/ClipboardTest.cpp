#include <gtest/gtest.h>

#include <QClipboard>
#include <QDropEvent>
#include <QFile>
#include <QGuiApplication>
#include <QMimeData>
#include <QTest>

#include "platform/ui/TextBox.h"
#include "richtext/FernBox.h"
#include "tests/support/RichTexts.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/Sources.h"

namespace {

QByteArray sample(const char* path) {
    QFile file(QString::fromStdString(inSources("tests/")) + path);
    EXPECT_TRUE(file.open(QFile::ReadOnly)) << path;
    return file.readAll();
}

class Clipboard : public testing::Test {
  protected:
    Clipboard() {
        box.Font().set("Arial", 12);
        box.show();
    }

    std::string pasted(const char* format, const QByteArray& data) {
        auto* copied = new QMimeData;
        copied->setData(format, data);
        QGuiApplication::clipboard()->setMimeData(copied);
        QTest::keyClick(&box.box(), Qt::Key_V, Qt::ControlModifier);
        return richtext::shown(RichText::fromRtf(box.TextRTF()));
    }

    fernBox box;
};

}  // namespace

TEST_F(Clipboard, KeepsTheLookOfTextFromABrowser) {
    EXPECT_EQ(pasted("text/html", sample("richtext/windows/BrowserClipboard.html")),
              "[b colour 2236962]Safety at work[] / "
              " / [ colour 2236962]Read the [][b colour 2236962]whole[][ colour 2236962] text, [][i colour "
              "2236962]every[][ colour 2236962] [][u colour 2236962]line[][ colour 2236962] and [][ colour 192]all "
              "warnings[][ colour 2236962]. Caf\xE9 \x93na\xEFve\x94 \x96 5 \x80.[] / "
              " / [ colour 2236962]See []<the rules|https://example.org/a?b=1&c=2> / [ colour 2236962]or ask.[] / "
              " / [bullet][ colour 2236962]Helmet[] / [bullet][ colour 2236962]Gloves[] / "
              "[ colour 2236962]1.\tFirst[] / [ colour 2236962]2.\tSecond[] / "
              " / [centre][ colour 2236962]Centred large[]");
}

TEST_F(Clipboard, KeepsTheLookOfTextFromAWordProcessor) {
    const QByteArray rtf = sample("platform/rtf/RichTextOfWriter.rtf");
    EXPECT_EQ(pasted("text/rtf", rtf.left(rtf.indexOf("\\trowd")) + '}'),
              "Plain [b]bold[] [i]italic[] [u]underlined[] [s]struck[] [ colour 255]red[] big x[^]2[] / "
              "[centre]Caf\xE9 \x93na\xEFve\x94 \x96 don\x92t \x80\x35 ? ? ?? / [bullet]One / [bullet]Two / "
              "1.\tFirst / [right]Right / [right]line <site|http://example.org/>\ttab");
}

TEST_F(Clipboard, TellsWhatItCannotPaste) {
    const struct {
        const char *format, *data, *told, *pasted;
    } kCases[] = {
        {"text/rtf", "{\\rtf1{\\pict 00ff}}", "Could not paste, as the Clipboard contains a picture", ""},
        {"text/rtf", "{\\rtf1 a{\\pict 00ff}b}", nullptr, "ab"},
        {"text/html", "a<img src='file:///etc/passwd'>b<script>c</script>", nullptr, "ab"},
        {"text/rtf", "{\\rtf1\\trowd\\cellx9\\intbl a\\cell\\row}", "Clipboard Contains a Table", ""},
        {"text/html", "a<a href='http://x/'><img src='p.png'></a>b", nullptr, "ab"},
        {"text/html", "<a href='http://x/'><img src='p.png'> <b>a</b> <i>b</i></a>", nullptr, " [b]<a b|http://x/>[]"},
        {"text/html", "<a href='javascript:f()'>a</a> <a href='#top'>b</a>", nullptr, "a b"},
        {"text/html", "<a href='javascrip\tt:/x/,f()'>a</a>", nullptr, "a"},
        {"text/html", "<a href='\n WWW.a.org'>a</a> <a href='b.pdf'>b</a>", nullptr, "<a| http://WWW.a.org> <b|b.pdf>"},
        {"text/plain", "one\ntwo", nullptr, "one / two"},
    };
    for (const auto& [format, data, told, expected] : kCases) {
        box.setTextRTF("");
        ScriptedQuestions user;
        if (told) user.expect(told);
        EXPECT_EQ(pasted(format, data), expected) << data;
    }
}

TEST_F(Clipboard, OffersLinksToOtherPrograms) {
    box.setTextRTF("{\\rtf1 See \\protect the plan\\v\\'16http://a.b/?c&d\\protect0\\v0 .}");
    box.box().selectAll();
    QTest::keyClick(&box.box(), Qt::Key_C, Qt::ControlModifier);
    const QMimeData* copied = QGuiApplication::clipboard()->mimeData();
    EXPECT_TRUE(copied->html().contains("<a href=\"http://a.b/?c&amp;d\">"));
    EXPECT_EQ(copied->text(), "See the plan.");
    EXPECT_EQ(copied->data("text/rtf").toStdString(), box.TextRTF());
}

TEST_F(Clipboard, APasteIsAStepOfItsOwnAndLeavesThePlainLook) {
    QTest::keyClicks(&box.box(), "a");
    pasted("text/plain", "b");
    QTest::keyClicks(&box.box(), "c");
    for (const char* left : {"ab", "a"}) {
        box.Undo();
        EXPECT_EQ(box.Text(), left);
    }
    pasted("text/html", "<a href='http://x/'>link</a>");
    EXPECT_EQ(box.SelUnderline(), false);
    box.insertLinkSilent(2, "another", "http://y/");
    EXPECT_EQ(box.SelUnderline(), false);
}

TEST_F(Clipboard, APlainBoxGetsOnlyWhatAReaderSees) {
    RichText text;
    text.paragraphs[0].runs = {{u"see "}, richtext::link(u"the plan", u"plan.pdf")};
    box.setTextRTF(text.toRtf());
    QTest::keyClick(&box.box(), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(&box.box(), Qt::Key_C, Qt::ControlModifier);
    ui::TextBox line;
    ui::TextArea lines;
    for (QWidget* plain : std::initializer_list<QWidget*>{&line, &lines}) {
        plain->show();
        QTest::keyClick(plain, Qt::Key_V, Qt::ControlModifier);
    }
    EXPECT_EQ(line.text() + "|" + lines.text(), "see the plan|see the plan");

    // As older programs copy it.
    QGuiApplication::clipboard()->setText("the plan\x16plan.pdf\tx");
    lines.clear();
    QTest::keyClick(&lines, Qt::Key_V, Qt::ControlModifier);
    EXPECT_EQ(lines.text(), "the planplan.pdf\tx");
}

TEST_F(Clipboard, LineEndsOfOtherProgramsPartTheWordsInEveryBox) {
    QGuiApplication::clipboard()->setText("one\vtwo\u2028three");
    ui::TextBox line;
    ui::TextArea lines;
    box.setTextRTF("");
    for (QWidget* place : std::initializer_list<QWidget*>{&line, &lines, &box.box()}) {
        place->show();
        QTest::keyClick(place, Qt::Key_V, Qt::ControlModifier);
    }
    QCoreApplication::processEvents();  // a plain line takes a mended text a moment later
    EXPECT_EQ(line.text(), "one two three");
    EXPECT_EQ(lines.text(), "one\r\ntwo\r\nthree");
    EXPECT_EQ(box.Text(), "one\r\ntwo\r\nthree");
}

// A text that is moved leaves its old place when the new one has taken it.
TEST_F(Clipboard, ATableThatIsDraggedIsNotMoved) {
    QMimeData table;
    table.setData("text/rtf", "{\\rtf1\\trowd\\cellx9\\intbl a\\cell\\row}");
    table.setText("a");
    ScriptedQuestions user;
    user.expect("Clipboard Contains a Table");
    // Only a widget that was entered gets the drop.
    QDragEnterEvent enter(QPoint(5, 5), Qt::MoveAction, &table, Qt::LeftButton, Qt::NoModifier);
    QApplication::sendEvent(box.box().viewport(), &enter);
    QDropEvent drop(QPointF(5, 5), Qt::CopyAction | Qt::MoveAction, &table, Qt::LeftButton, Qt::NoModifier);
    drop.setDropAction(Qt::MoveAction);
    QApplication::sendEvent(box.box().viewport(), &drop);
    EXPECT_EQ(drop.dropAction(), Qt::IgnoreAction);
}
