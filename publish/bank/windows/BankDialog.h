// The list of the question bank: adds, edits, ticks and deletes questions, and starts the export.
#pragma once

#include <string>

#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/ItemViews.h"
#include "publish/bank/BankEdits.h"

// Works on a copy. Only OK after a change gives it to the bank, and sets the tag.
class cvAssessment : public ui::ChoiceDialog {
  public:
    explicit cvAssessment(modAssessment::Bank& bank);

    std::string pub_stPublishFolder;
    std::string pub_stProjName;  // for the name of a question file, which the export does not write
    // Nothing calls it.
    void SetEnteredOK(bool enabled) { EnableOK(enabled); }
    QSize sizeHint() const override;

  private:
    void PopulateList(int selected);
    void DoAdd();
    void DoEdit();
    void DoTheAddEdit(modAssessment::Draft draft);
    void DoRemove();
    bool SaveDetails() override;
    void keyPressEvent(QKeyEvent* event) override;

    modAssessment::Bank& bank_;
    modAssessment::Bank copy_;
    ui::ListView LV{{"Live", "Question", "Type"}};  // row n is question n
    QPushButton *edit_, *delete_, *export_;
};

namespace modAssessment {

// Opens an empty bank, which is gone afterwards. True when it was changed and confirmed.
bool gDisplayAssessmentDetails(const std::string& publishFolder, const std::string& projectName);

}  // namespace modAssessment
