#include "editor/panels/windows/Panels.h"

#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/ProjectPanel.h"

Panel* makePanel(int templateCode, ProjectView& view) {
    if (templateCode == NO_TEMPLATE) return new ProjectPanel(view);
    Panel* made = nullptr;
    forEachTemplate([&](auto lists) {
        if (lists.code != templateCode) return;
        auto* const panel = new PagePanel<lists.code>(view);
        layOut(*panel);
        made = panel;
    });
    return made;
}
