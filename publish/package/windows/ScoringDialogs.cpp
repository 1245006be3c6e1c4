#include "publish/package/windows/ScoringDialogs.h"

#include <QGroupBox>
#include <QPushButton>

#include "platform/ui/AccessKeys.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "publish/checks/ScoringChoice.h"
#include "publish/checks/windows/Findings.h"

namespace {

constexpr int kCharacters = 95;

// The scoring of one SCO.
class cvPublish4 : public ui::ChoiceDialog {
  public:
    cvPublish4(const ScoringSettings& entry, const std::string& name, QWidget& owner)
        : ChoiceDialog("cvPublish4", name, &owner), entry_(entry) {
        column->setSizeConstraint(QLayout::SetFixedSize);
        for (const char* caption : scoring::kRecordings) column->addWidget(optSCORM1.add(caption));
        column->addWidget(&Combo1);
        Combo1.setAccessibleName("Passmark");
        column->addWidget(&Frame1);
        auto* statuses = new QVBoxLayout(&Frame1);
        for (const char* caption :
             {"Full SCORM plus Passed && Failed", "Incomplete && Passed only ", "Incomplete && Completed only "}) {
            statuses->addWidget(Option1.add(caption));
        }
        column->addWidget(&Check1);
        addButtons();
        ui::addStatusBar(*column);

        on(&Combo1, &ui::ComboBox::changed, "Combo1_Click", [this] {
            Frame1.setVisible(Combo1.row() > 0);
            ui::giveAccessKeys(this);
        });
    }

    const ScoringSettings& entry() const { return entry_; }

  private:
    void onLoad() override {
        optSCORM1.setValue(entry_.RecordScore);
        Option1.setValue(entry_.StatusMode);
        Check1.setChecked(entry_.ReleaseLocking);
        Combo1.add("<No Passed/Failed Recording>");
        const int questions = entry_.QuestionCount;
        for (int mark = 1; questions > 0 && mark <= questions + 1; ++mark) {
            Combo1.add(scoring::passMarkText(mark, questions));
        }
        Combo1.setRow(entry_.PassMark);
        optSCORM1.checkedButton()->setFocus();
    }

    bool SaveDetails() override {
        entry_.RecordScore = static_cast<ScoreRecording>(optSCORM1.value());
        entry_.StatusMode = static_cast<StatusReport>(Option1.value());
        entry_.PassMark = Combo1.row();
        entry_.ReleaseLocking = Check1.isChecked();
        switch (scoring::enteredCorrectly(entry_)) {
            case scoring::Doubt::None:
                return true;
            case scoring::Doubt::Recording:
                optSCORM1.checkedButton()->setFocus();
                break;
            case scoring::Doubt::PassMark:
                Combo1.setFocus();
                break;
            case scoring::Doubt::Status:
                Option1.checkedButton()->setFocus();
                break;
        }
        return false;
    }

    ScoringSettings entry_;
    ui::OptionGroup optSCORM1, Option1;
    ui::ComboBox Combo1;
    QGroupBox Frame1{"LMS Recoding Status"};
    ui::CheckBox Check1{"Release page locking after a student attempt"};
};

// The findings of the quiz check, and the scoring of all SCOs, of which there is at least one.
class cvPublish3 : public ui::ChoiceDialog {
  public:
    cvPublish3(const QuizTexts& texts, const Records<ScoringSettings>& entries, bool multi, QWidget& owner)
        : ChoiceDialog("cvPublish3", package(multi) + " Assessment/Quiz Instructions", &owner),
          garrScoringEdit(entries),
          pub_bMulti(multi) {
        column->addStrut(kCharacters * fontMetrics().averageCharWidth());
        addQuizSummary(*column, texts);
        addQuizIssues(*column, texts, package(multi));
        auto* frame = new QGroupBox("Assessment Scorm Publish Details");
        column->addWidget(frame);
        layOutScoring(*frame);
        addButtons();
        ui::addStatusBar(*column);

        on(&Combo1, &ui::ComboBox::changed, "Combo1_Click", [this] { DoDetailsDisplay(); });
        on(&Command2, &QPushButton::clicked, "DoChangeItem", [this] { DoChangeItem(); });
    }

    Records<ScoringSettings> garrScoringEdit;

  private:
    static std::string package(bool multi) { return multi ? "Multi SCO" : "Single SCO"; }

    void layOutScoring(QGroupBox& frame) {
        auto *left = new QVBoxLayout, *right = new QVBoxLayout;
        auto* row = new QHBoxLayout(&frame);
        row->addLayout(left, 1);
        row->addSpacing(fontMetrics().height());
        row->addLayout(right, 2);
        left->addWidget(&Combo1);
        left->addWidget(&onlyEntry_);
        left->addWidget(&Command2);
        left->addStretch();
        for (ui::Label& label : details_) right->addWidget(&label);
        Combo1.setAccessibleName(frame.title());
        writeBold(onlyEntry_, Ink::Plain);
    }

    void onLoad() override {
        for (const ScoringSettings& entry : garrScoringEdit) {
            Combo1.add(pub_bMulti ? "Section " + std::to_string(entry.Section) : "Project Assessment");
        }
        Combo1.setRow(0);
        onlyEntry_.setCaption(Combo1.textOf(0));
        const bool several = garrScoringEdit.count() > 1;
        Combo1.setVisible(several);
        onlyEntry_.setVisible(!several);
        several ? Combo1.setFocus() : Command2.setFocus();
    }

    ScoringSettings& selected() { return garrScoringEdit[Combo1.row() + 1]; }

    void DoDetailsDisplay() {
        const auto lines = scoring::details(selected());
        for (std::size_t i = 0; i < lines.size(); ++i) details_[i].setCaption(lines[i]);
    }

    void DoChangeItem() {
        cvPublish4 options(selected(), Combo1.textOf(Combo1.row()), *this);
        if (!modVorl::DisplayModal(options)) return;
        selected() = options.entry();
        DoDetailsDisplay();
    }

    const bool pub_bMulti;
    ui::ComboBox Combo1;
    ui::Label onlyEntry_;
    QPushButton Command2{"Change"};
    ui::Label details_[4]{ui::Label(), ui::Label(), ui::Label(), ui::Label()};
};

}  // namespace

void DoQuizSelect(const Project& project, BuildOrder& order, bool multi, QWidget& owner) {
    using namespace modAssessment;
    const Quiz quiz = Publish_QuizExamine(project);
    Records<ScoringSettings>& entries = multi ? order.garrScoringMulti : order.garrScoringSingle;
    cvPublish3 form(multi ? Publish_QuizExplore_SCO_MULTI(quiz) : Publish_QuizExplore_SCO_SINGLE(quiz), entries, multi,
                    owner);
    if (modVorl::DisplayModal(form)) entries = form.garrScoringEdit;
}
