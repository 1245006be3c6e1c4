// The design of a course and the switches of its output.
#pragma once

#include <optional>

#include "designs/CourseSettings.h"
#include "designs/windows/DesignPreview.h"
#include "platform/files/SafeFolder.h"
#include "platform/ui/Controls.h"
#include "platform/ui/WritingDialog.h"

// Makes the draft unless there is one. False when that fails, which the user is told: a colleague may be changing the
// folder.
bool hasDraft(std::optional<SafeFolder>& draft, const std::string& folder);

// The lists "Section Navigation", whose row 0 lets the learner move on, and "Page Bookmarking".
void fillSectionMoves(ui::ComboBox& list, bool bSectionMove);
void fillBookmarkings(ui::ComboBox& list, int iBookmarking);

// New pictures reach the project's folder with OK, all at once.
class cvDesigns : public ui::WritingDialog {
  public:
    // The path is that of the project's system images.
    cvDesigns(const DesignChoices& choices, std::string pub_stPath);

    DesignChoices choices() const;
    DesignPictureChanges pictures() const { return pictures_; }

  private:
    void addPictures();
    void addSwitches();
    void showPictures();
    void tookPictures(bool& changed);
    void showChange() { EnableOK(choices() != passed_ || pictures_.any()); }
    bool SaveDetails() override;

    const DesignChoices passed_;
    const std::string pub_stPath;
    std::optional<SafeFolder> folder_;  // from the first wish for other pictures on
    DesignPictureChanges pictures_;

    PagePreview preview_;
    ui::Label buttons_, backgrounds_;
    ui::ComboBox sectionMove_, bookmarking_;
    ui::CheckBox Check1{"Allow Audio Files"};
    ui::CheckBox Check2{"For Accessible Publishing"};
    ui::OptionGroup Option1, Option2;  // included files, user images; 1 is all of them
};
