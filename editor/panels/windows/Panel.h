// An editing panel: a column of frames (PanelFrame.h) whose controls are bound to fields. Panels.h lists the panels.
#pragma once

#include <QBoxLayout>

#include "editor/panels/windows/PanelFrame.h"

class Panel : public Binding {
  public:
    explicit Panel(ProjectView& view);
    ~Panel() override { releaseControls(); }

    // Those of a page's sound and accessibility buttons; a panel that leaves them alone has no such buttons.
    Field<std::string> audio, alternative;

    // Below the frames so far, or beside the last one. A narrow frame takes no more room than it needs.
    enum Width { Narrow, Wide };
    PanelFrame& frame(const Caption& caption);
    PanelFrame& frameBeside(const Caption& caption, Width width = Wide);

  protected:
    void showEvent(QShowEvent* event) override;

  private:
    QVBoxLayout* column_;
    QHBoxLayout* lastRow_ = nullptr;
    std::vector<std::pair<const PanelFrame*, QHBoxLayout*>> frames_;  // each with its row
};
