#include "platform/ui/Controls.h"

#include <gtest/gtest.h>

#include <QAbstractItemView>
#include <QScrollBar>
#include <QTest>
#include <functional>

#include "platform/Errors.h"
#include "platform/ui/TextBox.h"

namespace {

// Connects the control's event; the handler counts it and tells whether the new value can be read inside it.
template <class Control, class Signal, class Read>
auto watched(Control& control, Signal signal, int& events, Read read) {
    QObject::connect(&control, signal, &control, [&events, read] { events += read() ? 1 : 100; });
}

}  // namespace

// One rule for every control: a new value raises the event once, inside the statement; the same value raises none.
TEST(Controls, SettingAValueFromCodeRaisesItsEventAtOnce) {
    ui::TextBox box;
    ui::TextArea area;
    ui::ComboBox combo;
    ui::CheckBox check;
    ui::OptionGroup options;
    ui::TabStrip tabs;
    QScrollBar bar;
    std::vector<QRadioButton*> buttons;
    for (const char* caption : {"a", "b", "c"}) {
        combo.add(caption);
        tabs.add(caption);
        buttons.push_back(options.add(caption));
    }
    int events = 0;
    watched(box, &ui::TextBox::changed, events, [&] { return box.text() == "new"; });
    watched(area, &ui::TextArea::changed, events, [&] { return area.text() == "new\r\ntext"; });
    watched(combo, &ui::ComboBox::changed, events, [&] { return combo.row() == 1; });
    watched(check, &ui::CheckBox::changed, events, [&] { return check.isChecked(); });
    watched(options, &ui::OptionGroup::changed, events,
            [&] { return options.value() == 1 && !buttons[0]->isChecked(); });
    watched(tabs, &ui::TabStrip::changed, events, [&] { return tabs.selected() == 2; });
    watched(bar, &QScrollBar::valueChanged, events, [&] { return bar.value() == 7; });

    const struct {
        const char* control;
        std::function<void()> set;
    } cases[] = {
        {"text box", [&] { box.setText("new"); }},      {"text area", [&] { area.setText("new\r\ntext"); }},
        {"combo box", [&] { combo.setRow(1); }},        {"check box", [&] { check.setChecked(true); }},
        {"option group", [&] { options.setValue(1); }}, {"tab strip", [&] { tabs.select(2); }},
        {"scroll bar", [&] { bar.setValue(7); }},
    };
    for (const auto& row : cases) {
        events = 0;
        row.set();
        EXPECT_EQ(events, 1) << row.control;
        row.set();
        EXPECT_EQ(events, 1) << row.control << ", same value again";
    }
    qDeleteAll(buttons);
}

TEST(Controls, FillingAListSelectsNothingAndRaisesNothing) {
    ui::ComboBox combo;
    ui::TabStrip tabs;
    int events = 0;
    QObject::connect(&combo, &ui::ComboBox::changed, [&] { ++events; });
    QObject::connect(&tabs, &ui::TabStrip::changed, [&] { ++events; });
    for (int round = 0; round < 2; ++round) {
        events = 0;
        combo.clear();
        tabs.clear();
        for (const int data : {0, 2, 4}) {
            combo.add("row", data);
            tabs.add("tab");
        }
        EXPECT_EQ(events, 0);
        EXPECT_EQ(combo.row(), -1);
        EXPECT_EQ(tabs.selected(), 0);
        combo.setRow(0);
        tabs.select(1);
        EXPECT_EQ(events, 2) << "the first entry is a selection like any other";
    }
    EXPECT_EQ(combo.dataOf(2), 4);
    EXPECT_THROW(combo.setRow(3), RuntimeError);
    EXPECT_THROW(tabs.select(4), RuntimeError);
}

TEST(ComboBox, TellsTheOpeningOfTheListFromThePick) {
    ui::ComboBox combo;
    for (const char* text : {"none", "one", "two"}) combo.add(text);
    combo.setRow(1);
    std::string log;
    QObject::connect(&combo, &ui::ComboBox::opened, [&] { log += "opened "; });
    QObject::connect(&combo, &ui::ComboBox::changed, [&] { log += "row" + std::to_string(combo.row()) + " "; });
    combo.show();
    QTest::keyClick(&combo, Qt::Key_Down);
    EXPECT_EQ(log, "row2 ") << "arrow key on the closed list";
    log.clear();
    combo.showPopup();
    QTest::keyClick(combo.view(), Qt::Key_Return);
    EXPECT_EQ(log, "opened row2 ") << "the selected row picked once more";
}

TEST(TabStrip, OnlyTheLeftButtonSelectsATab) {
    ui::TabStrip tabs;
    for (const char* caption : {"1", "2"}) tabs.add(caption);
    int events = 0;
    QObject::connect(&tabs, &ui::TabStrip::changed, [&] { ++events; });
    tabs.show();
    QTest::mouseClick(&tabs, Qt::RightButton, {}, tabs.tabRect(1).center());
    EXPECT_EQ(tabs.selected(), 0);
    // The first tab of a strip without a selection is a choice too, though Qt takes it for the current one.
    QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(0).center());
    EXPECT_EQ(tabs.selected(), 1);
    QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(1).center());
    EXPECT_EQ(tabs.selected(), 2);
    EXPECT_EQ(events, 2);
}

TEST(Label, ShowsACaptionAsItIsMeant) {
    const struct {
        const char *caption, *shown;
    } cases[] = {{"Text && Graphic", "Text & Graphic"},
                 {"A&&&&B", "A&&B"},
                 {"&Title", "Title"},
                 {"<b>\r\nx", "<b>\nx"},
                 {"C:\\?041F?0440", "C:\\\u041F\u0440"}};  // a file name
    for (const auto& row : cases) {
        ui::Label label(row.caption);
        EXPECT_EQ(static_cast<QLabel&>(label).text(), row.shown);
        EXPECT_EQ(label.caption(), row.caption);
        EXPECT_EQ(label.textFormat(), Qt::PlainText);
    }
}

TEST(ProgressBar, NeverOverflows) {
    ui::ProgressBar bar;
    bar.setMaximum(25);
    bar.setValue(30);
    EXPECT_EQ(bar.value(), 25);
    const struct {
        int value, maximum, valueAfter, maximumAfter;
    } cases[] = {{10, 25, 11, 25}, {24, 25, 25, 26}, {0, 0, 1, 1}};
    for (const auto& row : cases) {
        bar.setMaximum(row.maximum);
        bar.setValue(row.value);
        bar.step();
        EXPECT_EQ(bar.value(), row.valueAfter);
        EXPECT_EQ(bar.maximum(), row.maximumAfter);
    }
}

TEST(Timer, AHandlerThatWaitsIsNotEnteredAgain) {
    ui::Timer timer(1);
    std::string log;
    QObject::connect(&timer, &QTimer::timeout, [&] {
        log += "in ";
        QTest::qWait(10);  // as a message box would
        log += "out ";
        if (log.size() > 8) timer.setEnabled(false);
    });
    timer.setEnabled(true);
    EXPECT_TRUE(QTest::qWaitFor([&] { return log.size() > 8; }));
    EXPECT_EQ(log, "in out in out ");
}

TEST(Timer, SwitchedOnAgainKeepsItsTime) {
    ui::Timer timer(1000);
    timer.setEnabled(true);
    const int running = timer.timerId();
    timer.setEnabled(true);
    EXPECT_EQ(timer.timerId(), running);
}
