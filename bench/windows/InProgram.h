// The running program for benchmarks: its frame on the screen and a home of its own, in which a project file lies.
#pragma once

#include <benchmark/benchmark.h>

#include <QMdiArea>
#include <QMdiSubWindow>
#include <QTemporaryDir>

#include "common/SessionFolders.h"
#include "document/ProjectFile.h"
#include "editor/project/windows/FileCommands.h"
#include "editor/windows/ProjectWindow.h"
#include "platform/ui/Application.h"
#include "shell/windows/ProgramFrame.h"

inline const std::string kProjectFile = "C:\\Large.qx6";

inline cvMain& openWindow() {
    modForms::OpenFile(kProjectFile);
    ui::letEventsRun();
    return dynamic_cast<cvMain&>(*editor::frame().window()->findChild<QMdiArea*>()->currentSubWindow()->widget());
}

inline void closeWindow(cvMain& window) {
    window.closeNow();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

// All that a `main` does.
inline void runBenchmarks(int argc, char** argv, const Project& project) {
    ui::Application application(argc, argv);
    const QTemporaryDir home;
    files::Places places = files::places();
    places.home = places.temporary = places.configuration = home.path().toStdString();
    files::setPlaces(places);
    modSetup::SetupTemp();
    files::write(kProjectFile, writeProject(project)).orThrow();

    MDIForm1 window;
    window.load();
    window.resize(1024, 768);
    window.show();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    modSetup::CleanupTemp();
}
