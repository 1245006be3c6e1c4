#include "editor/panels/windows/Panels.h"

#include <map>

#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/ProjectPanel.h"

namespace {

using Maker = Panel* (*)(ProjectView& view);

template <TemplateCode code>
std::pair<const int, Maker> page() {
    return {code, [](ProjectView& view) -> Panel* {
                auto* const panel = new PagePanel<code>(view);
                layOut(*panel);
                return panel;
            }};
}

const std::map<int, Maker> kMakers{
    page<MCQ>(),         page<INTRO>(),      page<OPEN_IN>(),    page<TEXT>(),       page<TEXTGRAPH>(),
    page<HOTTEXT>(),     page<CLICKGRAPH>(), page<SELECTLIST>(), page<DRAGDROP>(),   page<MOVIE>(),
    page<SINGLECOL>(),   page<FLASH>(),      page<OPENFEED>(),   page<FLASH_TEXT>(), page<YOUTUBE>(),
    page<QUIZRESULTS>(), page<JUKEBOX>(),    page<TIMELINE>(),   page<FILLGAP>(),
};

}  // namespace

Panel* makePanel(int templateCode, ProjectView& view) {
    if (templateCode == NO_TEMPLATE) return new ProjectPanel(view);
    const auto row = kMakers.find(templateCode);
    return row == kMakers.end() ? nullptr : row->second(view);
}
