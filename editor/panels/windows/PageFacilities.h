// The two buttons beside a page's title: its sound, and its alternative text for accessible publishing.
#pragma once

#include <QToolButton>

#include "editor/panels/windows/Panel.h"

class PageFacilities : public QWidget {
  public:
    PageFacilities();

    // For the page that this panel shows; null for an entry without a panel.
    void display(Panel* panel);

  private:
    void DisplayAudioFacility();
    void DisplayAccessFacility();
    void DoAudioEdit();
    void DoAccessEdit();

    Panel* panel_ = nullptr;
    QToolButton cmdAudio, cmdAccess;
    QToolButton cmdReviewNotes;  // nothing shows it: review notes are switched off
};
