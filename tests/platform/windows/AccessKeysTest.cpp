#include "platform/ui/AccessKeys.h"

#include <gtest/gtest.h>

#include <QDialogButtonBox>
#include <QTest>

#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "platform/ui/Menu.h"
#include "platform/ui/TextBox.h"

TEST(AccessKeys, EachItemGetsALetterThatIsFreeInItsMenu) {
    const struct {
        const char* caption;
        const char* marked;
    } rows[] = {
        {"Save Project", "&Save Project"},        // the first letter
        {"Save Project As", "Save &Project As"},  // that of another word
        {"Save", "Sa&ve"},                        // one within a word
        {"E&xit", "E&xit"},                       // the one that it came with
        {"Bits && pieces", "&Bits && pieces"},    // never parted from an "&" that shows
        {"&& so on", "&& so &on"},
        {"\xC9t\xE9 12", "\xC9&t\xE9 12"},  // one that every keyboard has
        {"Ax", "&Ax"},                      // "Save" had to make room
        {"5.2", "5.2"},
    };
    ui::Menu menu;
    for (const auto& row : rows) menu.add(row.caption);
    for (const auto& row : rows) EXPECT_EQ(menu.item(&row - rows)->text(), QString::fromLatin1(row.marked));
}

TEST(AccessKeys, LeadToTheFieldsAndButtonsOfADialog) {
    ui::Dialog form("cvTest", "Test");
    auto* rows = new QFormLayout(&form);
    ui::TextBox name, title;
    ui::addRow(*rows, "Name", name);
    ui::addRow(*rows, "Notes", title);
    QDialogButtonBox buttons(QDialogButtonBox::Ok);
    rows->addRow(&buttons);
    int pressed = 0;
    QObject::connect(&buttons, &QDialogButtonBox::accepted, [&] { ++pressed; });
    form.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&form));

    const auto press = [&](Qt::Key letter) { QTest::keyClick(&form, letter, Qt::AltModifier); };
    press(Qt::Key_O);  // "Notes" took it first
    EXPECT_TRUE(title.hasFocus());
    press(Qt::Key_N);
    EXPECT_TRUE(name.hasFocus());
    static_cast<ui::Label*>(rows->labelForField(&title))->setCaption("Remarks");
    press(Qt::Key_R);
    EXPECT_TRUE(title.hasFocus());
    press(Qt::Key_K);
    EXPECT_TRUE(QTest::qWaitFor([&] { return pressed == 1; }));
}
