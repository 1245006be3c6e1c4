#include "editor/words/windows/GlossaryDialog.h"

#include <QGroupBox>
#include <QHeaderView>
#include <QKeyEvent>
#include <QStackedWidget>
#include <algorithm>

#include "common/InputChecks.h"
#include "common/Reporter.h"
#include "editor/words/GlossaryWords.h"
#include "platform/Text.h"
#include "platform/rtf/LinkTargets.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/ItemViews.h"
#include "platform/ui/TextBox.h"
#include "platform/ui/WritingDialog.h"

namespace {

constexpr const char* kKinds[] = {"<No Glossary with this course>", "Glossary is an external file",
                                  "User defined Glossary"};

constexpr std::string_view kOfferedScheme = "http://";

// The address of an external glossary with one scheme: one that is pasted behind the offered "http://" brings its own,
// and one of a website may lack it.
std::string withOneScheme(const std::string& typed) {
    std::string address = text::trim(typed);
    if (text::startsWithIgnoringCase(address, kOfferedScheme)) {
        const std::string behind = text::trim(address.substr(kOfferedScheme.size()));
        const auto starts = [&](std::string_view scheme) { return text::startsWithIgnoringCase(behind, scheme); };
        if (starts("http://") || starts("https://")) address = behind;
    }
    return text::fromUtf16(richtext::wholeAddress(text::toUtf16(address)));
}

class cvGlossaryEdit : public ui::WritingDialog {
  public:
    cvGlossaryEdit(const char* caption, const GlossaryEntry& entry) : WritingDialog("cvGlossaryEdit", caption) {
        word_.setText(entry.stTerm);
        word_.selectAll();
        description_.setText(entry.stDefinition);
        description_.setMinimumWidth(60 * fontMetrics().averageCharWidth());
        auto* const rows = new QFormLayout;
        rows->setRowWrapPolicy(QFormLayout::WrapAllRows);
        ui::addRow(*rows, "Word", word_);
        ui::addRow(*rows, "Description", description_);
        column->addLayout(rows, 1);
        addButtons();
        ui::addStatusBar(*column);
        EnableOK(false);
        on(&word_, &ui::TextBox::changed, "Text1_Change", [this] { EnableOK(true); });
        on(&description_, &ui::TextArea::changed, "Text1_Change", [this] { EnableOK(true); });
        on(ui::events(&word_), &ui::WidgetEvents::gotFocus, "Text1_GotFocus", [this] { word_.selectAll(); });
        on(ui::events(&description_), &ui::WidgetEvents::gotFocus, "Text1_GotFocus",
           [this] { description_.selectAll(); });
    }

    GlossaryEntry entry() const { return {word_.text(), description_.text()}; }

  private:
    ui::TextBox word_;
    ui::TextArea description_;
};

class cvGlossary : public ui::WritingDialog {
  public:
    explicit cvGlossary(const Glossary& passed)
        : WritingDialog("cvGlossary", "Glossary Details"), words_(passed.words) {
        for (const char* kind : kKinds) Combo1.add(kind);
        auto* const rows = new QFormLayout;
        ui::addRow(*rows, "Glossary", Combo1);
        column->addLayout(rows);
        column->addWidget(&Frame1, 1);
        Frame1.addWidget(new QWidget);
        Frame1.addWidget(addressFrame());
        Frame1.addWidget(wordsFrame());
        addButtons();
        ui::addStatusBar(*column);
        EnableOK(false);

        Combo1.setRow(passed.kind);
        Frame1.setCurrentIndex(passed.kind);
        Text1.setText(passed.address);
        showWords(1);
        on(&Combo1, &ui::ComboBox::changed, "Combo1_Click", [this] { ShowModeFrame(); });
        on(&Text1, &ui::TextBox::changed, "Text1_Change", [this] { EnableOK(true); });
        on(&LV, &ui::ListView::rowDoubleClick, "LV_DblClick", [this] { change_->click(); });
    }

    Glossary glossary() const { return {Combo1.row(), withOneScheme(Text1.text()), words_}; }
    QSize sizeHint() const override { return {100 * fontMetrics().averageCharWidth(), 28 * fontMetrics().height()}; }

  private:
    QWidget* addressFrame();
    QWidget* wordsFrame();
    void ShowModeFrame();
    void showWords(int selected);
    void wordsChanged(int selected);
    int selectedRow() const;
    void AddEditItem_Update(int row);
    void DeleteItem_Update(int row);
    void keyPressEvent(QKeyEvent* event) override;
    bool SaveDetails() override;

    modGlossary::Words words_;
    ui::ComboBox Combo1;
    QStackedWidget Frame1;
    ui::TextBox Text1;
    ui::ListView LV{{"Word", "Description"}};
    QPushButton *change_ = nullptr, *remove_ = nullptr;
};

QWidget* cvGlossary::addressFrame() {
    auto* const frame = new QGroupBox(kKinds[Glossary::External]);
    ui::addRow(*new QFormLayout(frame), "File Name", Text1);
    return frame;
}

QWidget* cvGlossary::wordsFrame() {
    LV.setAccessibleName("Words");
    LV.setUniformRowHeights(true);
    LV.header()->setSectionResizeMode(QHeaderView::Stretch);
    auto* const frame = new QGroupBox(kKinds[Glossary::Own]);
    auto* const inside = new QHBoxLayout(frame);
    auto* const commands = new QVBoxLayout;
    inside->addWidget(&LV, 1);
    inside->addLayout(commands);
    QPushButton* const add = button("Add", "Command_Click", [this] { AddEditItem_Update(0); });
    change_ = button("Change", "Command_Click", [this] {
        if (const int row = selectedRow()) AddEditItem_Update(row);
    });
    remove_ = button("Remove", "Command_Click", [this] {
        if (const int row = selectedRow()) DeleteItem_Update(row);
    });
    for (QPushButton* each : {add, change_, remove_}) commands->addWidget(each);
    commands->addSpacing(fontMetrics().height());
    commands->addWidget(button("Copy", "Command_Click", [this] { modGlossary::gGlossary_Snapshot(words_); }));
    QPushButton* const paste = button("Paste", "Command_Click", [this] {
        const int firstNew = words_.count() + 1;
        if (modGlossary::gGlossary_Restore(words_)) wordsChanged(firstNew);
    });
    paste->setEnabled(!modGlossary::garrGlossaryCopy.empty());
    commands->addWidget(paste);
    commands->addStretch();
    return frame;
}

void cvGlossary::ShowModeFrame() {
    if (Combo1.row() == Frame1.currentIndex()) return;
    Frame1.setCurrentIndex(Combo1.row());
    ui::giveAccessKeys(this);
    EnableOK(true);
}

void cvGlossary::showWords(int selected) {
    LV.clear();
    for (const GlossaryEntry& entry : words_) LV.add({entry.stTerm, text::replaceAll(entry.stDefinition, "\r\n", " ")});
    if (words_.empty()) {
        LV.add({"<None Set>"});
    } else {
        LV.select(std::min(selected, words_.count()));
    }
    for (QPushButton* button : {change_, remove_}) button->setEnabled(!words_.empty());
}

void cvGlossary::wordsChanged(int selected) {
    showWords(selected);
    EnableOK(true);
}

// Warns when there is none.
int cvGlossary::selectedRow() const {
    if (LV.selected() == 0) modVorl::ShowWarning("No Items selected.");
    return LV.selected();
}

void cvGlossary::AddEditItem_Update(int row) {
    cvGlossaryEdit form(row == 0 ? "Add Item" : "Edit Item", row == 0 ? GlossaryEntry() : words_[row]);
    if (modVorl::DisplayModal(form)) wordsChanged(modGlossary::putWord(words_, row, form.entry()));
}

void cvGlossary::DeleteItem_Update(int row) {
    modGlossary::removeWord(words_, row);
    wordsChanged(row);
}

// In the list Enter means "Change", not OK.
void cvGlossary::keyPressEvent(QKeyEvent* event) {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (isEnter && focusWidget() == &LV) return change_->click();
    WritingDialog::keyPressEvent(event);
}

bool cvGlossary::SaveDetails() {
    const std::string address = withOneScheme(Text1.text());
    const bool isEmpty = address.ends_with("://");  // a scheme alone
    if (Combo1.row() != Glossary::External ||
        modCheck::gCheckTextNoSpaces(isEmpty ? "" : address, "Glossary Web Address")) {
        return true;
    }
    Combo1.setFocus();
    return false;
}

}  // namespace

bool editGlossary(Glossary& glossary) {
    cvGlossary form(glossary);
    if (!modVorl::DisplayModal(form)) return false;
    glossary = form.glossary();
    return true;
}
