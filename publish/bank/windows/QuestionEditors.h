// The dialogs that ask for the type of a new question of the bank, and edit one question.
#pragma once

#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Menu.h"
#include "platform/ui/TextBox.h"
#include "publish/bank/BankEdits.h"

class QuestionDialog : public ui::ChoiceDialog {
  public:
    using ChoiceDialog::ChoiceDialog;
    // Switches the second button, which in these dialogs is Cancel. Nothing calls it.
    void SetEnteredOK(bool enabled);
};

class cvAssessment2 : public QuestionDialog {
  public:
    cvAssessment2();
    int pub_iRet = 0;  // the type, after OK

  private:
    bool SaveDetails() override;
    ui::OptionGroup Option1;
};

// The question and its check box, around the fields for its answers. Only a valid OK changes the draft.
class QuestionEditor : public QuestionDialog {
  protected:
    QuestionEditor(std::string name, modAssessment::Draft& draft);
    // Comes last.
    void addCheckAndButtons(std::string_view caption);
    // Puts the answers into the draft; false keeps the dialog open.
    virtual bool saveAnswers() = 0;

    modAssessment::Draft& draft_;
    QFormLayout* const rows_;

  private:
    bool SaveDetails() override;
    ui::TextBox question_;
    ui::CheckBox Check1;
};

// For the three types with options.
class cvAssessment3 : public QuestionEditor {
  public:
    explicit cvAssessment3(modAssessment::Draft& draft);

  private:
    void ShowOptionTabs();
    void mnuPopst_Click(int index);
    bool saveAnswers() override;

    modAssessment::Options arrOptions;  // one at least
    ui::TextBox option_;
    ui::TabStrip TS3;
    ui::Menu mnuPop1{{}, this};
};

// For a missing word.
class cvAssessment4 : public QuestionEditor {
  public:
    explicit cvAssessment4(modAssessment::Draft& draft);

  private:
    bool saveAnswers() override;

    modAssessment::Words arrWords;  // one
    ui::TextBox word_;
};
