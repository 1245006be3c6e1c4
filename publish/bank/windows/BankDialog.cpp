#include "publish/bank/windows/BankDialog.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <algorithm>

#include "common/Reporter.h"
#include "platform/Questions.h"
#include "platform/ui/DialogFoot.h"
#include "publish/bank/windows/QuestionEditors.h"

using namespace modAssessment;

namespace {

// 0 after Cancel.
int DoAdd_Select() {
    cvAssessment2 form;
    return modVorl::DisplayModal(form) ? form.pub_iRet : 0;
}

template <class Editor>
bool editIn(Draft& draft) {
    Editor form(draft);
    return modVorl::DisplayModal(form);
}

}  // namespace

cvAssessment::cvAssessment(Bank& bank)
    : ChoiceDialog("cvAssessment", "Assessment Creation"),
      bank_(bank),
      edit_(button("Edit", "DoEdit", [this] { DoEdit(); })),
      delete_(button("Delete", "DoRemove", [this] { DoRemove(); })),
      export_(button("Export", "DoExport", [this] { DoExport(copy_, pub_stPublishFolder); })) {
    LV.setAccessibleName("Questions");
    LV.header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    LV.header()->setSectionResizeMode(1, QHeaderView::Stretch);
    column->addWidget(&LV, 1);
    addButtons({button("Add", "DoAdd", [this] { DoAdd(); }), edit_, delete_, export_});
    ui::addStatusBar(*column);
    on(&LV, &ui::ListView::rowDoubleClick, "LV_DblClick", [this] { edit_->click(); });
    on(&LV, &ui::ListView::rowChecked, "LV_ItemCheck",
       [this](int row) { copy_.garrAssessQuestions[row].Live = LV.isChecked(row); });

    gReAssign_Assessments(copy_, bank);
    PopulateList(1);
}

QSize cvAssessment::sizeHint() const {
    return {110 * fontMetrics().averageCharWidth(), 20 * fontMetrics().height()};
}

void cvAssessment::PopulateList(int selected) {
    const Questions& all = copy_.garrAssessQuestions;
    LV.clear();
    LV.showCheckBoxes(!all.empty());
    for (int row = 1; row <= all.count(); ++row) {
        const std::string number = std::to_string(row);
        LV.add({"Q" + number, all[row].Text, gAssessment_DisplayType(all[row].QuestionType)}, "A" + number);
        LV.setChecked(row, all[row].Live);
    }
    if (all.empty()) {
        LV.add({"<No Questions Defined>"});
        LV.setFirstColumnSpanned(0, {}, true);
    } else {
        LV.select(std::min(selected, all.count()));
    }
    for (QPushButton* each : {edit_, delete_}) each->setEnabled(!all.empty());
    export_->setEnabled(liveQuestions(copy_) > 0);
}

void cvAssessment::DoAdd() {
    if (const int type = DoAdd_Select()) DoTheAddEdit({.question = {.QuestionType = type}});
}

void cvAssessment::DoEdit() {
    if (const int number = LV.selected()) DoTheAddEdit(draftOf(copy_, number));
}

void cvAssessment::DoTheAddEdit(Draft draft) {
    const bool hasWord = draft.question.QuestionType == AssessmentQuestion::MissingWord;
    if (hasWord ? editIn<cvAssessment4>(draft) : editIn<cvAssessment3>(draft)) PopulateList(putQuestion(copy_, draft));
}

void cvAssessment::DoRemove() {
    const int number = LV.selected();
    if (number == 0 || !questions::confirm("Are you sure you want to remove this Question?", "Confirm Delete")) return;
    DoTheRemove(copy_, number);
    PopulateList(number);
}

bool cvAssessment::SaveDetails() {
    if (!gCompare_Assessments(bank_, copy_)) {
        finish("");  // as after Cancel: the opener has nothing to take over
        return false;
    }
    gReAssign_Assessments(bank_, copy_);
    return true;
}

// In the list Enter means "Edit", not OK.
void cvAssessment::keyPressEvent(QKeyEvent* event) {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (isEnter && focusWidget() == &LV) return edit_->click();
    ChoiceDialog::keyPressEvent(event);
}

bool modAssessment::gDisplayAssessmentDetails(const std::string& publishFolder, const std::string& projectName) {
    return reported("modAssessment", "gDisplayAssessmentDetails", false, [&] {
        Bank bank;
        cvAssessment form(bank);
        form.pub_stPublishFolder = publishFolder;
        form.pub_stProjName = projectName;
        return modVorl::DisplayModal(form);
    });
}
