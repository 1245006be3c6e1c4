// The sample course in its window, and the controls of the shown panel by what the user reads.
#pragma once

#include <QMdiArea>
#include <QMdiSubWindow>

#include "document/ProjectFile.h"
#include "editor/panels/windows/fields/Tabs.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "richtext/FernBox.h"
#include "tests/editor/windows/InFrame.h"
#include "tests/support/InDialog.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"

class InPanels : public InFrame {
  protected:
    InPanels() {
        files::write(folders.Root + "Sample.qx6", writeProject(sample.project)).orThrow();
        modForms::OpenFile(folders.Root + "Sample.qx6");
        window = &dynamic_cast<cvMain&>(*frame->findChild<QMdiArea*>()->currentSubWindow()->widget());
    }
    ~InPanels() override { frame.reset(); }

    Project& project() { return window->open().project; }
    void showEntry(int entry) {
        window->open().selected = entry;
        window->showProject();
        QCoreApplication::processEvents();
    }
    void show(TemplateCode code) { showEntry(sample.entryOf(code)); }
    // Whether the selected page, and the project, were marked since the last call.
    bool takeMark() {
        const bool page = std::exchange(project().arrPageIndex[window->open().selected].Changed, false);
        return std::exchange(project().bProjectChanged, false) && page;
    }

    template <class Control>
    std::vector<Control*> visible() const {
        std::vector<Control*> found;
        for (QWidget* each : window->findChild<EditingArea*>()->findChildren<QWidget*>()) {
            if (auto* control = dynamic_cast<Control*>(each); control && each->isVisible()) found.push_back(control);
        }
        return found;
    }
    // The control of that kind that the label with this beginning leads to, or that holds it.
    template <class Control>
    Control& labelled(const QString& caption) const {
        for (const QLabel* label : visible<QLabel>()) {
            if (!plain(label->text()).startsWith(caption)) continue;
            for (QWidget* part = label->buddy(); part; part = part->parentWidget()) {
                if (auto* control = dynamic_cast<Control*>(part)) return *control;
            }
        }
        throw std::runtime_error("no field " + caption.toStdString());
    }
    // The nth button that reads so, or whose hint does.
    QAbstractButton& button(const QString& caption, int nth = 1) const {
        for (QAbstractButton* each : visible<QAbstractButton>()) {
            const bool reads = plain(each->text()).startsWith(caption) || each->accessibleName().startsWith(caption);
            if (reads && --nth == 0) return *each;
        }
        throw std::runtime_error("no button " + caption.toStdString());
    }

    ScriptedQuestions user;
    const SampleCourse sample;
    const ProjectFolders folders = sample.makeFolder();
    cvMain* window;
};
