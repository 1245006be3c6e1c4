// The table of project windows. A window has its slot from before it loads until it is gone; its number names it.
#pragma once

#include <string>
#include <vector>

struct OpenProject;

enum class WindowState {
    Busy,  // opening, saving, checking, previewing: the window stays open, and the program's end waits for it
    Idle
};

struct WindowSlot {
    OpenProject* project = nullptr;  // none: the slot is free
    WindowState State = WindowState::Idle;
};
inline std::vector<WindowSlot> garrWindowSlots;

// The projects that are open now, in the order of their slots.
std::vector<OpenProject*> openProjects();

namespace modForms {

// The first free slot, busy until the window is open.
int AllocateWindowSlot(OpenProject& project);
void FreeWindowSlot(int slot);

void SetWindowState(WindowState state, int slot);
bool IsWindowBusy(int slot);
bool AnyWindowOpen();
// The names of the busy projects.
std::vector<std::string> ActiveChildren();

}  // namespace modForms

// Marks a window as busy while it lives.
class BusyWindow {
  public:
    explicit BusyWindow(int slot);
    ~BusyWindow();
    BusyWindow(const BusyWindow&) = delete;

  private:
    int slot_;
    bool wasBusy_;
};
