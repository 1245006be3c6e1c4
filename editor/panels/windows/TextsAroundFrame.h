// The four texts around a Flash movie or an embedded content, in one box.
#pragma once

#include "editor/panels/windows/fields/Tabs.h"

template <class Page>
void textsAroundFrame(Panel& panel, const Field<Page>& page) {
    PanelFrame& frame = panel.frame("Text");
    const auto* const tabs = new FieldTabs(frame, {"Top", "Left", "Right", "Bottom"});
    frame.richText(tabs->caption({"Text (Top)", "Text (Left)", "Text (Right)", "Text (Bottom)"}),
                   tabs->field<std::string>({page[&Page::stTextTop], page[&Page::stTextLeft], page[&Page::stTextRight],
                                             page[&Page::stTextBottom]}));
}
