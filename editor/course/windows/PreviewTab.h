// The Preview tab of a project window: the selected entry as a learner will see it.
#pragma once

#include <QTimer>

#include "editor/windows/ProjectView.h"
#include "platform/ui/Browser.h"

class PreviewTab : public QWidget {
  public:
    explicit PreviewTab(ProjectView& view);

    // Brings the working folder up to date, and shows the selected entry. False when there is nothing to show: the user
    // has halted the build, or has been told why.
    [[nodiscard]] bool build();
    void navigatePage();
    // Nothing calls it. A page's address is made of numbers, so there is no apostrophe to leave unescaped.
    void navigatePageUnescaped() { navigatePage(); }
    void clear();

  private:
    // The web copies that a build has left due are made while the designer goes on, also in the other tab.
    void convertOn();
    bool wouldDisturb() const;
    std::string noticeNow() const;

    ProjectView& view_;
    ui::Browser* WB1 = nullptr;        // made for the first preview
    std::string notice_;               // of the last build
    std::optional<std::string> told_;  // above the page; nothing while none is shown
    QTimer converting_;
};
