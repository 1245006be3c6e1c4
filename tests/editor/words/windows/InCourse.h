// The sample course in its window, with a misspelt word at the end of every text.
#pragma once

#include <QMdiArea>
#include <QMdiSubWindow>

#include "document/ProjectFile.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "richtext/FernBox.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

class InCourse : public InFrame {
  protected:
    InCourse() : window(opened("Safety")), project(window.open().project), before(project) {}

    cvMain& opened(const std::string& name) {
        const std::string file = sample.makeFolder("C:\\Courses\\" + name + "\\").Root + name + ".qx6";
        files::write(file, writeProject(sample.project)).orThrow();
        modForms::OpenFile(file);
        return dynamic_cast<cvMain&>(*area().currentSubWindow()->widget());
    }
    QMdiArea& area() { return *frame->findChild<QMdiArea*>(); }
    CourseTree& tree() { return *window.findChild<CourseTree*>(); }

    QAction& command(const QString& caption) {
        for (const QMenu* menu : window.menus()) {
            for (QAction* item : menu->actions()) {
                if (plain(item->text()) == plain(caption)) return *item;
            }
        }
        throw std::runtime_error("no command " + caption.toStdString());
    }

    // Works in the dialogs that come, one after the other. Each piece of work is to end its own.
    static void inDialogs(std::deque<std::function<void(QWidget&)>> works) {
        if (works.empty()) return;
        inDialog([works](QWidget& form) mutable {
            // A dialog counts as active also while its owner still has the keyboard.
            EXPECT_TRUE(QTest::qWaitFor([&] { return form.isAncestorOf(QApplication::focusWidget()); }));
            works.front()(form);
            EXPECT_TRUE(form.isHidden());
            form.hide();
            works.pop_front();
            inDialogs(works);
        });
    }

    static void type(const QString& text) { QTest::keyClicks(QApplication::focusWidget(), text); }
    static void key(Qt::Key key, Qt::KeyboardModifiers held = {}) {
        QTest::keyClick(QApplication::focusWidget(), key, held);
    }
    static TextView& shownText(const QWidget& form) { return form.findChild<fernBox*>()->box(); }
    static std::string selectedIn(const QWidget& form) {
        return shownText(form).textCursor().selectedText().toStdString();
    }

    const SampleCourse sample{" teh"};
    ScriptedQuestions user;
    cvMain& window;
    Project& project;
    const Project before;
};
