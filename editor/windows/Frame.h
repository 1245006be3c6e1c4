// What the project windows ask of the frame around them, which lives in shell/, and it of them. The commands that both
// menus offer stand in FileCommands.h.
#pragma once

#include <QWidget>
#include <string>
#include <vector>

#include "platform/Questions.h"

class QMenu;

namespace editor {

// What every window in the frame is, too. The menu bar and the status bar are those of the active one.
class Child {
  public:
    virtual ~Child() = default;
    virtual std::vector<QMenu*> menus() = 0;
    // In the status bar: where its project stands, or why one could not be saved.
    virtual void showPlace() = 0;
};

class Frame {
  public:
    virtual ~Frame() = default;
    virtual QWidget* window() = 0;
    // Takes a window in and shows it.
    virtual void add(QWidget* window) = 0;
    // The first panel of the frame's status bar.
    virtual void setStatus(const std::string& text) = 0;
    // The file dialog that all commands share; it keeps its values between uses.
    virtual questions::FileDialog& CD() = 0;
    // Starts the minute's tick of the auto-save.
    virtual void enableAutoSave() = 0;
    virtual void closeProgram() = 0;
};

// The running program's frame, set by its maker.
Frame& frame();
void setFrame(Frame* frame);

}  // namespace editor
