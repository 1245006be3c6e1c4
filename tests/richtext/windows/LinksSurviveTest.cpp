// Edits two boxes at random, as a user would, and compares the links before and after each step.
#include <gtest/gtest.h>

#include <QClipboard>
#include <QGuiApplication>
#include <QMimeData>
#include <QTest>
#include <algorithm>
#include <random>

#include "richtext/FernBox.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

using Links = std::vector<std::pair<std::u16string, std::u16string>>;  // caption and target

Links linksOf(const std::string& rtf) {
    Links links;
    for (const richtext::Link& link : RichText::fromRtf(rtf).links()) links.emplace_back(link.caption, link.target);
    return links;
}

class Editing {
  public:
    Editing() {
        for (fernBox& box : boxes_) {
            box.setEditor(true);
            box.show();
        }
    }

    void begin(unsigned seed) {
        numbers_.seed(seed);
        for (int i = 0; i < 2; ++i) {
            boxes_[i].setTextRTF(text().toRtf());
            first_[i] = boxes_[i].TextRTF();
        }
        QGuiApplication::clipboard()->setText("");
        clipboard_.clear();
    }

    void step() {
        fernBox& box = boxes_[below(2)];
        switch (below(10)) {
            case 0:
                return undoAndRedo(box);
            case 1:
                return showEveryView(box);
            case 2:
            case 3:
                return cutOrErase(box);
            case 4:
                return paste(box);
            case 5:
                return endParagraph(box);
            case 6:
                return format(box);
            default:
                return type(box);
        }
    }

    // Takes back everything, repeats it, and hands the text on to another box.
    void finish() {
        for (const int i : {0, 1}) {
            const std::string last = boxes_[i].TextRTF();
            while (boxes_[i].box().document()->isUndoAvailable()) boxes_[i].Undo();
            EXPECT_EQ(boxes_[i].TextRTF(), first_[i]);
            while (boxes_[i].box().document()->isRedoAvailable()) boxes_[i].Redo();
            EXPECT_EQ(boxes_[i].TextRTF(), last);
            other_.setTextRTF(last);
            EXPECT_EQ(other_.TextRTF(), last);
        }
    }

  private:
    int below(int limit) { return std::uniform_int_distribution<>(0, limit - 1)(numbers_); }

    // The user types other characters than the texts have, so each of them changes a caption.
    static constexpr std::u16string_view kInTexts = u"ab c\\{\"\u00E9\u20AC\u4E2D";
    static constexpr std::u16string_view kTyped = u"xy}'\u00FC\u2019\u00DF";

    std::u16string characters(std::u16string_view from) {
        std::u16string text;
        for (int count = 1 + below(5); count > 0; --count) text += from[below(from.size())];
        return text;
    }

    RichText text() {
        RichText text;
        text.paragraphs.resize(1 + below(3));
        for (richtext::Paragraph& paragraph : text.paragraphs) {
            paragraph.bullet = below(3) == 0;
            for (int count = below(5); count > 0; --count) {
                richtext::Run run{characters(kInTexts), {}, {}};
                if (below(2)) run = richtext::link(below(6) ? run.text : u"", characters(kInTexts));
                paragraph.runs.push_back(run);
            }
        }
        return text;
    }

    // Selects a stretch of the text, or places the caret.
    void select(fernBox& box, int most) {
        const int end = box.box().document()->characterCount() - 1;
        const int start = below(end + 1);
        box.box().select(start, std::min(start + below(most + 1), end));
    }

    // Runs an edit that puts `added` in place of the selection, and answers the question that it may raise.
    void edit(fernBox& box, const RichText& added, const std::function<void()>& work) {
        const QTextCursor selection = box.box().textCursor();
        const int start = selection.selectionStart();
        const int end = selection.selectionEnd();
        const std::string before = box.TextRTF();
        Links left, right, lost;
        for (const richtext::Piece& link : richtext::links(*box.box().document())) {
            const bool isHit = link.position < end && link.end() > start;
            Links& side = isHit ? lost : link.end() <= start ? left : right;
            side.emplace_back(link.text.toStdU16String(), link.target().toStdU16String());
        }
        const bool empties = added.length() == 0 && start == 0 && end == box.box().document()->characterCount() - 1;
        const bool isAsked = !empties && std::any_of(lost.begin(), lost.end(), [&](const auto& link) {
            return std::find(clipboard_.begin(), clipboard_.end(), link) == clipboard_.end();
        });
        const bool agrees = !isAsked || below(2);
        {
            ScriptedQuestions user;
            if (isAsked) {
                user.expect("You have removed a link", agrees ? questions::Answer::Yes : questions::Answer::No);
            }
            work();
        }
        if (!agrees) {
            EXPECT_EQ(box.TextRTF(), before);
            return;
        }
        const Links between = linksOf(added.toRtf());
        left.insert(left.end(), between.begin(), between.end());
        left.insert(left.end(), right.begin(), right.end());
        EXPECT_EQ(linksOf(box.TextRTF()), left) << before;
    }

    void type(fernBox& box) {
        select(box, below(3) ? 0 : 4);
        const QString text = QString::fromStdU16String(characters(kTyped));
        const bool composes = below(3) == 0;
        for (const QChar character : text) {
            edit(box, RichText::fromText(u"x"), [&] {
                if (composes) {
                    QInputMethodEvent composed;
                    composed.setCommitString(character);
                    QApplication::sendEvent(&box.box(), &composed);
                } else {
                    QKeyEvent key(QEvent::KeyPress, 0, Qt::NoModifier, character);
                    QApplication::sendEvent(&box.box(), &key);
                }
            });
        }
    }

    void endParagraph(fernBox& box) {
        select(box, below(2) ? 0 : 4);
        edit(box, RichText::fromText(u"\r\n"), [&] { QTest::keyClick(&box.box(), Qt::Key_Return); });
    }

    void format(fernBox& box) {
        select(box, 8);
        const Links before = linksOf(box.TextRTF());
        constexpr Qt::Key kKeys[] = {Qt::Key_B, Qt::Key_I, Qt::Key_U};
        QTest::keyClick(&box.box(), kKeys[below(3)], Qt::ControlModifier);
        EXPECT_EQ(linksOf(box.TextRTF()), before);
    }

    void cutOrErase(fernBox& box) {
        select(box, 8);
        if (!box.box().textCursor().hasSelection()) return;
        const bool cuts = below(2);
        if (cuts) clipboard_ = linksOf(box.SelRTF());
        edit(box, RichText(), [&] {
            QTest::keyClick(&box.box(), cuts ? Qt::Key_X : Qt::Key_Delete, cuts ? Qt::ControlModifier : Qt::NoModifier);
        });
    }

    void paste(fernBox& box) {
        select(box, below(2) ? 0 : 4);
        const QByteArray copied = QGuiApplication::clipboard()->mimeData()->data("text/rtf");
        if (copied.isEmpty()) return;
        edit(box, RichText::fromRtf(copied.toStdString()),
             [&] { QTest::keyClick(&box.box(), Qt::Key_V, Qt::ControlModifier); });
    }

    void undoAndRedo(fernBox& box) {
        if (!box.box().document()->isUndoAvailable()) return;
        const std::string before = box.TextRTF();
        QTest::keyClick(&box.box(), Qt::Key_Z, Qt::ControlModifier);
        QTest::keyClick(&box.box(), Qt::Key_Y, Qt::ControlModifier);
        EXPECT_EQ(box.TextRTF(), before);
    }

    void showEveryView(fernBox& box) {
        const std::string before = box.TextRTF();
        for (const View view : {kLinksView, kPreview, kEditView}) {
            box.switchView(view);
            EXPECT_EQ(box.TextRTF(), before);
        }
    }

    std::mt19937 numbers_;
    fernBox boxes_[2];
    fernBox other_;
    std::array<std::string, 2> first_;
    Links clipboard_;
};

}  // namespace

TEST(FernBox, LinksSurviveEverything) {
    Editing editing;
    for (unsigned seed = 1; seed <= 2000 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        editing.begin(seed);
        for (int step = 0; step < 10 && !HasFailure(); ++step) editing.step();
        editing.finish();
    }
}
