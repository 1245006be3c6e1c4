#include "editor/words/find/windows/FindDialog.h"

#include <QScopeGuard>

#include "common/Reporter.h"
#include "document/DialogArrays.h"
#include "editor/words/find/windows/ReplaceDialog.h"
#include "platform/Text.h"
#include "platform/ui/Application.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"
#include "platform/ui/WritingDialog.h"

namespace {

// A box to type in, with the texts of earlier searches in its list.
class HistoryBox : public ui::ComboBox {
  public:
    explicit HistoryBox(std::vector<std::u16string>& history) : history_(history) {
        auto* const box = new ui::TextBox;
        box->holdAnyLetter();
        setLineEdit(box);
        setCompleter(nullptr);  // it would turn "cat" into an earlier "Cat"
        setInsertPolicy(NoInsert);
        setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
        setMinimumContentsLength(24);
        list({});
    }

    std::u16string typed() const { return currentText().trimmed().toStdU16String(); }

    void remember() {
        ReorderSearchArrays(history_, typed());
        list(typed());
    }

  private:
    void list(const std::u16string& shown) {
        const QSignalBlocker silent(this);
        clear();
        for (const std::u16string& earlier : history_) addItem(QString::fromStdU16String(earlier));
        setEditText(QString::fromStdU16String(shown));
    }

    std::vector<std::u16string>& history_;
};

class cvTextReplace : public ui::WritingDialog {
  public:
    cvTextReplace(SearchMemory& memory, int selected, QWidget& owner)
        : WritingDialog("cvTextReplace", "Replace", &owner), memory_(memory), pub_iPageAt(selected) {
        auto* const halves = new QHBoxLayout;
        column->addLayout(halves);
        column->setSizeConstraint(QLayout::SetFixedSize);
        halves->addLayout(fields());
        addCommands(*halves);
        ui::addStatusBar(*column);
        PopulateForm();
    }

  private:
    QLayout* fields();
    void addCommands(QBoxLayout& outer);
    void PopulateForm();
    bool hasChanges() const override { return ok_->isEnabled(); }
    bool enteredCorrectly();
    void run(bool confirmEach);

    SearchMemory& memory_;
    const int pub_iPageAt;
    HistoryBox wanted_{memory_.arrSearchHistory};
    HistoryBox replacement_{memory_.arrReplaceHistory};
    ui::OptionGroup scope_;
    ui::CheckBox wholeWord_{"&Whole Word Only"};
    ui::CheckBox matchCase_{"&Match Case"};
    QPushButton* ok_ = nullptr;
};

QLayout* cvTextReplace::fields() {
    auto* const rows = new QFormLayout;
    rows->setRowWrapPolicy(QFormLayout::WrapAllRows);
    ui::addRow(*rows, "Fi&nd What", wanted_);
    ui::addRow(*rows, "&Replace With", replacement_);

    auto* const options = new QHBoxLayout;
    auto* const all = new QVBoxLayout;
    all->addLayout(rows);
    all->addLayout(options);
    QBoxLayout* const scopes = frame(*options, "Search", QBoxLayout::TopToBottom);
    for (const char* scope : {"Current &Page", "Current &Section", "Current Pro&ject"}) {
        scopes->addWidget(scope_.add(scope));
    }
    auto* const checks = new QVBoxLayout;
    options->addLayout(checks);
    checks->addStretch();
    checks->addWidget(&wholeWord_);
    checks->addWidget(&matchCase_);
    checks->addStretch();
    return all;
}

void cvTextReplace::addCommands(QBoxLayout& outer) {
    QPushButton* const find = button("&Find", "Command1_Click", [this] { run(true); });
    ok_ = button("&Ok", "Command1_Click", [this] { finish("OK"); });
    auto* const buttons = new QVBoxLayout;
    outer.addLayout(buttons);
    buttons->addWidget(find);
    buttons->addWidget(button("Replace &All", "Command1_Click", [this] { run(false); }));
    buttons->addStretch();
    buttons->addWidget(ok_);
    buttons->addWidget(button("Cancel", "Command1_Click", [this] { finish("CANCEL"); }));
    find->setDefault(true);
}

// The choices are remembered however the dialog ends.
void cvTextReplace::PopulateForm() {
    ok_->setEnabled(false);
    scope_.setValue(memory_.iReplaceScope);
    wholeWord_.setChecked(memory_.iReplaceWholeWord);
    matchCase_.setChecked(memory_.iReplaceMatchCase);
    on(&scope_, &ui::OptionGroup::changed, "Option1_Click",
       [this] { memory_.iReplaceScope = static_cast<SearchScope>(scope_.value()); });
    for (ui::CheckBox* check : {&wholeWord_, &matchCase_}) {
        on(check, &ui::CheckBox::changed, "Check1_Click", [this] {
            memory_.iReplaceWholeWord = wholeWord_.isChecked();
            memory_.iReplaceMatchCase = matchCase_.isChecked();
        });
    }
    wanted_.setFocus();
}

bool cvTextReplace::enteredCorrectly() {
    const auto refuse = [](const char* warning, QWidget& field) {
        modVorl::ShowWarning(warning);
        field.setFocus();
        return false;
    };
    if (wanted_.typed().empty()) return refuse("No Text to find.", wanted_);
    if (replacement_.typed().empty()) return refuse("No Text to replace with.", replacement_);
    if (scope_.value() < 0) return refuse("No region selected to search.", *scope_.button(kCurrentPage));
    return true;
}

void cvTextReplace::run(bool confirmEach) {
    if (!enteredCorrectly()) return;
    const Search search{.wanted = wanted_.typed(),
                        .replacement = replacement_.typed(),
                        .scope = memory_.iReplaceScope,
                        .selected = pub_iPageAt,
                        .wholeWord = memory_.iReplaceWholeWord,
                        .matchCase = memory_.iReplaceMatchCase};
    const ui::BusyPointer busy;
    const ConfirmHits confirm = [&](Hits& hits) { return ReplaceText_Confirm(hits, search, *this); };
    if (!EnteredCorrectly_SearchForText(garrDialog, search, confirmEach ? confirm : nullptr)) return;
    wanted_.remember();
    replacement_.remember();
    ok_->setEnabled(true);
}

bool gDisplay_TextReplace(ProjectView& view) {
    cvTextReplace form(view.open().searches, view.open().selected, view.widget());
    return modVorl::DisplayModal(form);
}

}  // namespace

void DoTextReplace(ProjectView& view) {
    const auto erase = qScopeGuard(DialogArrays_Erase);
    reported("cvMain", "DoTextReplace", [&] {
        Project& project = view.open().project;
        DialogArrays_Populate(project, false);
        if (!gDisplay_TextReplace(view)) return;
        DialogArrays_Populate2(project);
        project.bProjectChanged = true;
        view.showTexts();
    });
}
