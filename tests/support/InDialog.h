// Drives a dialog while the call that shows it waits for its end.
#pragma once

#include <gtest/gtest.h>

#include <QAction>
#include <QApplication>
#include <QLabel>
#include <QPushButton>
#include <QTest>
#include <QTimer>
#include <functional>
#include <stdexcept>

// Runs as soon as a dialog stands on the screen, with that dialog.
inline void inDialog(const std::function<void(QWidget&)>& work) {
    auto* const waiting = new QTimer(qApp);
    QObject::connect(waiting, &QTimer::timeout, [=] {
        QWidget* const form = QApplication::activeModalWidget();
        if (!form) return;
        waiting->stop();
        waiting->deleteLater();
        form->activateWindow();  // a screen without a window manager leaves this to the program
        ASSERT_TRUE(QTest::qWaitForWindowActive(form));
        work(*form);
    });
    waiting->start(0);
}

// Without the mark of the access key.
inline QString plain(QString caption) {
    return caption.remove('&');
}

// Null, and a failure of the test, when the form has no such button.
inline QPushButton* buttonOf(const QWidget& form, const QString& caption) {
    for (QPushButton* button : form.findChildren<QPushButton*>()) {
        if (plain(button->text()) == caption) return button;
    }
    ADD_FAILURE() << "no button " << caption.toStdString();
    return nullptr;
}

inline void press(const QWidget& form, const QString& caption) {
    if (QPushButton* const button = buttonOf(form, caption)) button->click();
}

// Of one of its menus.
inline QAction& itemOf(const QWidget& form, const QString& caption) {
    for (QAction* action : form.findChildren<QAction*>()) {
        if (plain(action->text()) == caption) return *action;
    }
    throw std::runtime_error("no item " + caption.toStdString());
}

// The field that this label stands at.
template <class Field>
Field& fieldOf(const QWidget& form, const QString& caption) {
    for (const QLabel* label : form.findChildren<QLabel*>()) {
        if (auto* field = qobject_cast<Field*>(label->buddy()); field && plain(label->text()) == caption) return *field;
    }
    throw std::runtime_error("no field " + caption.toStdString());
}
