// What the tests of the recording windows do with a form.
#pragma once

#include <QListWidget>

#include "platform/ui/TextBox.h"
#include "tests/media/sound/recording/WaveFiles.h"
#include "tests/media/windows/InProject.h"

class InStudio : public InProject {
  protected:
    static bool comes(const std::function<bool()>& condition) { return QTest::qWaitFor(condition, 60000); }
    static bool comesToShow(const QWidget& form, const QString& text) {
        return comes([&] { return shows(form, text); });
    }
    bool comesToTell(const std::string& text) {
        const std::size_t told = user.expect(text).asked().size();
        return comes([&] { return user.asked().size() > told; });
    }

    // The box that a label leads to, or that stands beside the button that it leads to.
    static ui::TextBox& box(const QWidget& form, const QString& caption) {
        QWidget& field = fieldOf<QWidget>(form, caption);
        auto* const itself = qobject_cast<ui::TextBox*>(&field);
        return itself ? *itself : *field.parentWidget()->findChild<ui::TextBox*>();
    }
    static std::string linesOf(const QListWidget& list) {
        QStringList lines;
        for (int row = 0; row < list.count(); ++row) lines << list.item(row)->text();
        return lines.join('|').toStdString();
    }
    // A dialog counts as active also while its owner still has the keyboard.
    static void takeKeyboard(QWidget& form) {
        form.activateWindow();
        EXPECT_TRUE(comes([&] { return QGuiApplication::focusWindow() == form.windowHandle(); }));
    }
    // To whatever has the keyboard.
    static void key(Qt::Key key) { QTest::keyClick(QApplication::focusWidget(), key); }
    static void type(const char* text) { QTest::keyClicks(QApplication::focusWidget(), text); }
    static void tabTo(const QWidget* widget) {
        for (int steps = 0; steps < 30 && !widget->hasFocus(); ++steps) key(Qt::Key_Tab);
        EXPECT_TRUE(widget->hasFocus());
    }
};
