#include "publish/bank/windows/QuestionEditors.h"

#include <QMouseEvent>

#include "common/Reporter.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/Text.h"

using namespace modAssessment;

namespace {

enum OptionCommand { kAdd, kInsert, kRemove };

// Asks for what is missing, and leads there.
bool isFilled(ui::TextBox& box, const char* request) {
    if (!text::isBlank(box.text())) return true;
    questions::tell(request);
    box.setFocus();
    return false;
}

}  // namespace

void QuestionDialog::SetEnteredOK(bool enabled) {
    findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Cancel)->setEnabled(enabled);
}

// --- The type ------------------------------------------------------------------------------------------------------

cvAssessment2::cvAssessment2() : QuestionDialog("cvAssessment2", "Select New Question") {
    for (const char* type : {"No Question Type Selected", " Mutiple Choice Question", "Select from a List Question",
                             "True or False Response Question", "Missing Word Question"}) {
        column->addWidget(Option1.add(type));
    }
    Option1.setValue(0);
    column->addStrut(45 * fontMetrics().averageCharWidth());
    column->addStretch();
    addButtons();
    ui::addStatusBar(*column);
}

bool cvAssessment2::SaveDetails() {
    pub_iRet = Option1.value();
    if (pub_iRet == 0) modVorl::ShowWarning("No Question Type selected.");
    return pub_iRet != 0;
}

// --- What both editors have ----------------------------------------------------------------------------------------

QuestionEditor::QuestionEditor(std::string name, Draft& draft)
    : QuestionDialog(std::move(name), draft.number == 0 ? "Add Item" : "Edit Item"),
      draft_(draft),
      rows_(new QFormLayout) {
    question_.setText(draft.question.Text);
    question_.setMinimumWidth(75 * fontMetrics().averageCharWidth());
    Check1.setChecked(draft.question.Live);
    column->addLayout(rows_);
    rows_->setRowWrapPolicy(QFormLayout::WrapAllRows);
    ui::addRow(*rows_, "Question", question_);
}

void QuestionEditor::addCheckAndButtons(std::string_view caption) {
    Check1.setText(ui::toQt(caption));
    column->addWidget(&Check1);
    column->addStretch();
    addButtons();
    ui::addStatusBar(*column);
}

bool QuestionEditor::SaveDetails() {
    if (!isFilled(question_, "Please provide a question") || !saveAnswers()) return false;
    draft_.question.Text = question_.text();
    draft_.question.Live = Check1.isChecked();
    return true;
}

// --- Options -------------------------------------------------------------------------------------------------------

cvAssessment3::cvAssessment3(Draft& draft) : QuestionEditor("cvAssessment3", draft) {
    QBoxLayout* const options = frame(*column, "Options", QBoxLayout::TopToBottom);
    auto* const rows = new QFormLayout;
    options->addLayout(rows);
    ui::addRow(*rows, "Option", option_);
    options->addWidget(&TS3);
    TS3.setShape(QTabBar::RoundedSouth);
    TS3.setAccessibleName("Options");
    TS3.setContextMenuPolicy(Qt::CustomContextMenu);
    for (const char* command : {"Add Item", "Insert Item", "Remove Item"}) mnuPop1.add(command);
    addCheckAndButtons("Randomise Answers");

    on(&TS3, &ui::TabStrip::changed, "TS3_Click", [this] { option_.setText(arrOptions[TS3.selected()].Text); });
    on(&option_, &ui::TextBox::changed, "Text1_Change", [this] { arrOptions[TS3.selected()].Text = option_.text(); });
    on(ui::events(&TS3), &ui::WidgetEvents::mouseDown, "Popup", [this](const QMouseEvent* event) {
        // The commands are for the option under the pointer.
        if (const int tab = TS3.tabAt(event->position().toPoint()) + 1) TS3.select(tab);
    });
    on(&TS3, &QWidget::customContextMenuRequested, "Popup",
       [this](QPoint place) { mnuPop1.popup(TS3.mapToGlobal(place)); });
    on(&mnuPop1, &ui::Menu::itemClick, "mnuPopst_Click", [this](int index) { mnuPopst_Click(index); });

    gReAssign_AssessmentsA1(arrOptions, draft.garrAssessEditOptions, kKeepOwners);
    if (arrOptions.empty()) arrOptions.append();
    ShowOptionTabs();
}

void cvAssessment3::ShowOptionTabs() {
    TS3.clear();
    for (int tab = 1; tab <= arrOptions.count(); ++tab) TS3.add(std::to_string(tab));
    TS3.select(1);
}

void cvAssessment3::mnuPopst_Click(int index) {
    if (index == kAdd) insertOption(arrOptions, arrOptions.count() + 1, draft_.number);
    if (index == kInsert) insertOption(arrOptions, TS3.selected(), draft_.number);
    if (index == kRemove) removeOption(arrOptions, TS3.selected());
    ShowOptionTabs();
}

// Without a comparison, which would take an only option that was emptied for no change.
bool cvAssessment3::saveAnswers() {
    draft_.garrAssessEditOptions = arrOptions;
    return true;
}

// --- The missing word ----------------------------------------------------------------------------------------------

cvAssessment4::cvAssessment4(Draft& draft) : QuestionEditor("cvAssessment4", draft) {
    ui::addRow(*rows_, "Missing Words", word_);
    addCheckAndButtons("Display First Letter in the word");
    gReAssign_AssessmentsA2(arrWords, draft.garrAssessEditWords, kKeepOwners);
    if (arrWords.empty()) arrWords.append();
    word_.setText(arrWords[1].Word);
}

bool cvAssessment4::saveAnswers() {
    if (!isFilled(word_, "Please provide an answer")) return false;
    arrWords[1].Word = word_.text();
    draft_.garrAssessEditWords = arrWords;
    return true;
}
