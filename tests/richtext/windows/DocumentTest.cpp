#include "richtext/Document.h"

#include <gtest/gtest.h>

#include "tests/support/RichTexts.h"

TEST(Document, GivesEveryTextBack) {
    richtext::Draw draw(3);
    for (int i = 0; i < 2000; ++i) {
        const RichText text = draw.richText();
        QTextDocument document;
        QTextCursor cursor(&document);
        richtext::insert(cursor, text);
        ASSERT_EQ(richtext::read(document).toRtf(), text.toRtf());
    }
}
