#include "editor/words/spelling/windows/SpellDialog.h"

#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/TextBox.h"

cvSpellChecker::cvSpellChecker(std::string_view caption, QWidget& owner)
    : ChoiceDialog("cvSpellChecker", caption, &owner) {
    column->addWidget(&RTB, 1);
}

void cvSpellChecker::LoadTxt(TextCheck& check) {
    check_ = &check;
    // A word for a rich text may have any character.
    changeTo_ = check.text().kind() == TextKind::Rich ? new QLineEdit : new ui::TextBox;
    suggestions_.setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Ignored);
    suggestions_.setMinimumHeight(7 * fontMetrics().height());
    auto* const rows = new QFormLayout;
    rows->setRowWrapPolicy(QFormLayout::WrapAllRows);
    ui::addRow(*rows, "Change &to", *changeTo_);
    ui::addRow(*rows, "&Suggestions", suggestions_);
    auto* const halves = new QHBoxLayout;
    column->addLayout(halves);
    halves->addLayout(rows, 1);
    addCommands(*halves);
    ui::addStatusBar(*column);
    on(&suggestions_, &QListWidget::currentTextChanged, "Suggestions_Click",
       [this](const QString& word) { changeTo_->setText(word); });
    showWord();
}

void cvSpellChecker::addCommands(QBoxLayout& outer) {
    auto* const buttons = new QVBoxLayout;
    outer.addLayout(buttons);
    const auto add = [&](const char* caption, auto decide) {
        QPushButton* const made = button(caption, "Command1_Click", [this, decide] {
            decide();
            showWord();
        });
        buttons->addWidget(made);
        return made;
    };
    const auto typed = [this] { return changeTo_->text().trimmed().toStdU16String(); };
    add("&Ignore", [this] { check_->ignore(); });
    add("I&gnore All", [this] { check_->ignoreAll(); });
    add("&Change", [this, typed] { check_->change(typed()); })->setDefault(true);
    add("Change A&ll", [this, typed] { check_->changeAll(typed()); });
    add("&Add", [this] { check_->add(); });
    buttons->addStretch();
    buttons->addWidget(button("Cancel", "Command1_Click", [this] { cancel(); }));
}

void cvSpellChecker::showWord() {
    if (check_->atEnd()) return finish(check_->text().isChanged() ? "OK" : "SKIP");
    RTB.point(check_->text(), check_->current());
    listSuggestions();
    changeTo_->selectAll();
    changeTo_->setFocus();
}

void cvSpellChecker::listSuggestions() {
    suggestions_.clear();
    for (const std::u16string& word : check_->suggestions()) suggestions_.addItem(QString::fromStdU16String(word));
    if (suggestions_.count() > 0) return suggestions_.setCurrentRow(0);
    suggestions_.addItem("(no suggestions)");
    suggestions_.item(0)->setFlags(Qt::NoItemFlags);
    changeTo_->setText(QString::fromStdU16String(check_->word()));
}

// Also by Escape and the close box.
void cvSpellChecker::cancel() {
    finish(check_->text().isChanged() ? "SAVECANCEL" : "CANCEL");
}
