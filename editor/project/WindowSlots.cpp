#include "editor/project/WindowSlots.h"

#include <algorithm>

#include "editor/project/OpenProject.h"

namespace {

WindowSlot* slotOf(int number) {
    const bool exists = number >= 0 && number < static_cast<int>(garrWindowSlots.size());
    return exists ? &garrWindowSlots[number] : nullptr;
}

}  // namespace

std::vector<OpenProject*> openProjects() {
    std::vector<OpenProject*> projects;
    for (const WindowSlot& slot : garrWindowSlots) {
        if (slot.project) projects.push_back(slot.project);
    }
    return projects;
}

namespace modForms {

int AllocateWindowSlot(OpenProject& project) {
    auto slot = std::find_if(garrWindowSlots.begin(), garrWindowSlots.end(), [](auto& each) { return !each.project; });
    if (slot == garrWindowSlots.end()) slot = garrWindowSlots.insert(slot, WindowSlot());
    *slot = {&project, WindowState::Busy};
    return static_cast<int>(slot - garrWindowSlots.begin());
}

void FreeWindowSlot(int slot) {
    if (WindowSlot* const row = slotOf(slot)) *row = {};
}

void SetWindowState(WindowState state, int slot) {
    if (WindowSlot* const row = slotOf(slot)) row->State = state;
}

bool IsWindowBusy(int slot) {
    const WindowSlot* const row = slotOf(slot);
    return row && row->State == WindowState::Busy;
}

bool AnyWindowOpen() {
    return !openProjects().empty();
}

std::vector<std::string> ActiveChildren() {
    std::vector<std::string> names;
    for (const OpenProject* project : openProjects()) {
        if (IsWindowBusy(project->slot)) names.push_back(project->pub_stFile);
    }
    return names;
}

}  // namespace modForms

BusyWindow::BusyWindow(int slot) : slot_(slot), wasBusy_(modForms::IsWindowBusy(slot)) {
    modForms::SetWindowState(WindowState::Busy, slot);
}

BusyWindow::~BusyWindow() {
    if (!wasBusy_) modForms::SetWindowState(WindowState::Idle, slot_);
}
