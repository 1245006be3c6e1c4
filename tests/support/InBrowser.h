// Looks into the page that a browser shows.
#pragma once

#include <gtest/gtest.h>

#include <QLabel>
#include <QTest>
#include <QTimer>

#include "platform/ui/Browser.h"

// Waits in a real event loop: in the sleeps of QTest::qWaitFor the browser stands still.
inline bool comesTrue(const std::function<bool()>& condition, QDeadlineTimer patience = std::chrono::seconds(100)) {
    while (!condition()) {
        if (patience.hasExpired()) return false;
        QEventLoop pause;
        QTimer::singleShot(5, &pause, &QEventLoop::quit);
        pause.exec();
    }
    return true;
}

// The value of an expression as text; "" when it fails, or the page does not answer soon.
inline QString valueIn(ui::Browser& browser, const std::string& expression) {
    const auto value = std::make_shared<std::optional<QString>>();
    browser.execScript("try { String(" + expression + ") } catch { '' }",
                       [value](const QVariant& answer) { *value = answer.toString(); });
    comesTrue([&] { return value->has_value(); }, std::chrono::seconds(10));
    return value->value_or("");
}

// Waits until the value of the expression holds the text.
inline testing::AssertionResult comesTo(ui::Browser& browser, const std::string& expression, const std::string& text) {
    QString value;
    const auto holds = [&] { return (value = valueIn(browser, expression)).contains(QString::fromStdString(text)); };
    if (comesTrue(holds)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << expression << " lacks \"" << text << "\": " << value.toStdString();
}

inline std::string noticeOf(const ui::Browser& browser) {
    const QLabel* const notice = browser.findChild<QLabel*>();
    return notice->isVisible() ? notice->text().toStdString() : "";
}
