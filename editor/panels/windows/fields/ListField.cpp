#include "editor/panels/windows/fields/ListField.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <algorithm>

ListField::ListField(PanelFrame& frame, const std::vector<std::string>& columns, int wide, std::function<Rows()> rows)
    : ListView(columns), frame_(frame), rows_(std::move(rows)) {
    header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    header()->setSectionResizeMode(wide, QHeaderView::Stretch);
    setMinimumHeight(6 * fontMetrics().lineSpacing());
    frame.add("", this, 3);
    frame.panel().atDisplay([this] { fill(0); });
    frame.panel().atRefresh([this] { showCells(); });
    frame.panel().on(this, &QTreeWidget::itemSelectionChanged, "lst_ItemClick", [this] { enableButtons(); });
    frame.panel().on(this, &ListView::rowClick, "lst_ItemClick", [this] { enableButtons(); });
}

QPushButton& ListField::command(const char* caption, std::function<bool(int)> isPossible, Work work) {
    if (!buttons_.empty()) frame_.beside();
    QPushButton& button = frame_.button(caption, "cmd_list_Click", [=, this, work = std::move(work)] {
        if (selected() == 0 && !isPossible(0)) return askForRow_(caption);
        const std::optional<int> row = work(selected());
        if (!row) return;
        frame_.panel().markChanged();
        // A button that is disabled hands the keyboard to whatever comes next.
        const QWidget* const pressed = window()->focusWidget();
        fill(*row);
        if (pressed && !pressed->isEnabled()) setFocus();
    });
    buttons_.emplace_back(&button, std::move(isPossible));
    return button;
}

void ListField::setDefault(QPushButton& button) {
    frame_.panel().on(this, &ListView::rowDoubleClick, "lst_DblClick", [&button] { button.click(); });
    frame_.panel().on(ui::events(this), &ui::WidgetEvents::keyDown, "lst_KeyPress", [&button](const QKeyEvent* event) {
        if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) button.click();
    });
}

void ListField::fill(int row) {
    clear();
    for (const std::vector<std::string>& cells : rows_()) add(cells);
    if (row >= 1 && row <= count()) select(row);
    enableButtons();
}

// Those of the rows that are there, which keep the selection.
void ListField::showCells() {
    const Rows rows = rows_();
    for (int row = 1; row <= std::min(count(), static_cast<int>(rows.size())); ++row) {
        for (int column = 0; column < std::ssize(rows[row - 1]); ++column) setCell(row, column, rows[row - 1][column]);
    }
}

void ListField::enableButtons() {
    for (const auto& [button, isPossible] : buttons_) button->setEnabled(isPossible(selected()));
}
