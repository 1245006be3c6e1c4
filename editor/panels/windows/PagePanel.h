// The panel of one page template: it knows the selected page's record, and those of its items.
#pragma once

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "editor/panels/PageRules.h"
#include "editor/panels/windows/Panel.h"
#include "editor/panels/windows/fields/Tabs.h"

template <TemplateCode code>
class PagePanel : public Panel {
  public:
    using Lists = PageLists<code>;
    using Page = typename Lists::Page;

    explicit PagePanel(ProjectView& view) : Panel(view) {
        if constexpr (requires { &Page::stAudio; }) audio = page[&Page::stAudio];
        alternative = page[&Page::stAltContent];
    }

    const Field<Page> page{[this] { return owner() < 1 ? nullptr : &(open().project.*Lists::pages)[owner()]; }};

    // The position of the page's record, which its items name as their owner; -1 without one.
    int owner() const {
        const bool isOurs = open().project.arrPageIndex[open().selected].TemplateType == code;
        return isOurs ? findInMain(open().project, open().selected) : -1;
    }

    // Gives the frame a tab for each item.
    ItemStrip& itemTabs(PanelFrame& frame) {
        static_assert(hasItemList(code), "the template's row in garrPageTemplates has no highest number of items");
        return *new ItemStrip(frame, [this] { return itemsOf(open().project, open().selected, open().itemClipboard); });
    }
    // The item of the selected tab.
    auto item(const ItemStrip& tabs) const {
        return Field<RecordIn<Lists::items>>([this, &tabs] {
            return owner() < 1 ? nullptr : items::at(open().project.*Lists::items, owner(), tabs.selected());
        });
    }

  private:
    void settleFields() override {
        if constexpr (requires(Page record) { settle(record); }) {
            if (Page* const record = page.find()) settle(*record);
        }
    }
};

// These make the frames of each template's panel, in the files that are named after the templates.
void layOut(PagePanel<MCQ>& panel);
void layOut(PagePanel<INTRO>& panel);
void layOut(PagePanel<OPEN_IN>& panel);
void layOut(PagePanel<TEXT>& panel);
void layOut(PagePanel<TEXTGRAPH>& panel);
void layOut(PagePanel<HOTTEXT>& panel);
void layOut(PagePanel<CLICKGRAPH>& panel);
void layOut(PagePanel<SELECTLIST>& panel);
void layOut(PagePanel<DRAGDROP>& panel);
void layOut(PagePanel<MOVIE>& panel);
void layOut(PagePanel<SINGLECOL>& panel);
void layOut(PagePanel<FLASH>& panel);
void layOut(PagePanel<OPENFEED>& panel);
void layOut(PagePanel<FLASH_TEXT>& panel);
void layOut(PagePanel<YOUTUBE>& panel);
void layOut(PagePanel<QUIZRESULTS>& panel);
void layOut(PagePanel<JUKEBOX>& panel);
void layOut(PagePanel<TIMELINE>& panel);
void layOut(PagePanel<FILLGAP>& panel);
