#include "editor/OpenProject.h"

#include "editor/WindowSlots.h"

OpenProject::OpenProject() {
    slot = modForms::AllocateWindowSlot(*this);
}

OpenProject::~OpenProject() {
    modForms::FreeWindowSlot(slot);
}

bool markAsOpen(OpenProject& open, const std::string& file) {
    try {
        open.openMark.emplace(file);
    } catch (const RuntimeError& error) {
        return error.number() != errors::kPermissionDenied;
    }
    return true;
}
