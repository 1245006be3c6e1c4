#include "editor/windows/Frame.h"

#include "platform/Errors.h"

namespace editor {
namespace {
Frame* current = nullptr;
}

Frame& frame() {
    if (!current) throw RuntimeError(errors::kNoObject);
    return *current;
}

void setFrame(Frame* frame) {
    current = frame;
}

}  // namespace editor
