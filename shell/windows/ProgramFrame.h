// The program's frame: menu bar, workspace with the project windows, status bar.
#pragma once

#include <QMainWindow>
#include <QProcess>

#include "editor/windows/Frame.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "platform/ui/Menu.h"
#include "shell/windows/Workspace.h"

class MDIForm1 : public QMainWindow, public ui::Form, public editor::Frame {
  public:
    MDIForm1();
    ~MDIForm1() override;

    QWidget* window() override { return this; }
    void add(QWidget* window) override;
    void setStatus(const std::string& text) override { SB.setText(text); }
    questions::FileDialog& CD() override { return CD_; }
    void enableAutoSave() override { Timer1.setEnabled(true); }
    void closeProgram() override { unload(); }

  protected:
    void onLoad() override;
    bool mayClose(ui::Cause cause) override;
    void onCloseDuringWork() override;
    void onUnload() override;

  private:
    void buildMenus();
    editor::Child* childInFront() const;
    void showMenus();
    std::vector<ui::Form*> openForms() const;
    bool askToWait();
    void Timer1_Timer();
    void tmrIdler_Timer();
    void holdLogout();

    ui::Menu mnuFile{"File"}, mnuTools{"Tools"}, mnuHelp{"Help"};
    ui::StatusBar SB;
    questions::FileDialog CD_;

    ui::Timer Timer1{60000, this};  // auto-save
    ui::Timer tmrIdler{500, this};  // runs while the exit waits for busy projects
    int iAutoSaveMinutes = 0;

    ui::Timer holdTimer_{1000, this};
    QProcess hold_{this};  // open while changes are unsaved

    Workspace workspace_;  // last, since the windows in it use the others
};
