#include "platform/ui/Menu.h"

#include <gtest/gtest.h>

#include <QTest>
#include <QTimer>

TEST(Menu, APopupReturnsWhenTheChosenCommandHasRun) {
    ui::Menu menu;
    for (const char* caption : {"Cut", "-", "Swap Open && Closed Sections"}) menu.add(caption);
    std::string log;
    QObject::connect(&menu, &ui::Menu::itemClick, [&](int index) {
        QTest::qWait(5);  // the command lets events run
        log += "command" + std::to_string(index) + " ";
    });
    const auto answer = [&](Qt::Key key) {
        QTimer::singleShot(0, &menu, [&menu, key] {
            menu.setActiveAction(menu.item(2));
            QTest::keyClick(&menu, key);
        });
        menu.exec({});
        log += "returned ";
        return std::exchange(log, {});
    };
    EXPECT_EQ(answer(Qt::Key_Return), "command2 returned ");
    EXPECT_EQ(answer(Qt::Key_Escape), "returned ");
    menu.item(2)->setEnabled(false);
    EXPECT_EQ(answer(Qt::Key_Escape), "returned ");
}
