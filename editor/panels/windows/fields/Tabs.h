// The tabs of a frame: they choose which field, or which item of the page, the frame's controls stand for.
#pragma once

#include "editor/panels/ItemCommands.h"
#include "editor/panels/windows/PanelFrame.h"
#include "platform/ui/Menu.h"

// Tabs in the heading of a frame. What is typed after a click goes into the frame: in the tree, Delete means the page.
class FrameTabs : public ui::TabStrip {
  public:
    explicit FrameTabs(PanelFrame& frame);

  protected:
    PanelFrame& frame_;
};

// Fixed tabs. Each page is shown with the first, unless the strip keeps its tab.
class FieldTabs : public FrameTabs {
  public:
    enum Start { AtFirst, WhereItWas };
    FieldTabs(PanelFrame& frame, const std::vector<std::string>& captions, Start start = AtFirst);

    // One for each tab.
    template <class T>
    Field<T> field(std::vector<Field<T>> fields) const {
        return Field<T>([this, fields = std::move(fields)] { return fields[selected() - 1].find(); });
    }
    Caption caption(std::vector<std::string> captions) const;
};

// A tab for each item, and the menu of item commands: on the right mouse button, the menu key and a button of its own.
class ItemStrip : public FrameTabs {
    Q_OBJECT
  public:
    using Source = std::function<std::unique_ptr<ItemList>()>;
    // The tabs read `prefix` and their number.
    ItemStrip(PanelFrame& frame, Source source, std::string prefix = "");

    // With the number of the selected tab between the two.
    Caption numbered(std::string before, std::string after = "") const;

    ui::Menu mnuPop2;

  protected:
    void contextMenuEvent(QContextMenuEvent* event) override;

  private:
    void buildTabs();
    void EnableItemMenu();
    void mnuPop2P_Click(int index);

    Binding& panel_;
    Source source_;
    std::string prefix_;
};
