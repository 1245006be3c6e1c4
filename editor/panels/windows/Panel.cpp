#include "editor/panels/windows/Panel.h"

#include <QScopedValueRollback>

#include "document/PageIndex.h"
#include "editor/panels/windows/PanelFrame.h"

namespace {

constexpr int kBetweenRows = 10, kBetweenColumns = 16;

}  // namespace

Panel::Panel(ProjectView& view) : view_(view), column_(new QVBoxLayout(this)) {
    column_->setContentsMargins({});
    column_->setSpacing(kBetweenRows);
    column_->addStretch();  // gets the room that no text wants
}

// The controls go after the panel's own members, and may tell of a lost focus or selection meanwhile.
Panel::~Panel() {
    for (const QObject* control : findChildren<QObject*>()) control->disconnect(this);
}

Field<ProjectHeader> Panel::header() const {
    return Field<ProjectHeader>([this] { return &open().project.recProject; });
}

Field<PageEntry> Panel::entry() const {
    return Field<PageEntry>([this] { return &open().project.arrPageIndex[open().selected]; });
}

PanelFrame& Panel::frame(const Caption& caption) {
    lastRow_ = new QHBoxLayout;
    lastRow_->setSpacing(kBetweenColumns);
    column_->insertLayout(column_->count() - 1, lastRow_);
    return frameBeside(caption);
}

PanelFrame& Panel::frameBeside(const Caption& caption, Width width) {
    auto* const made = new PanelFrame(*this, caption);
    lastRow_->addWidget(made, width == Wide ? 1 : 0);
    frames_.emplace_back(made, lastRow_);
    return *made;
}

// A layout shares out the whole height, not the spare one: so each row asks for what it needs, and its share on top.
void Panel::showEvent(QShowEvent*) {
    for (const auto& [made, row] : frames_) {
        if (made->shares() == 0) continue;
        const int wanted = made->minimumSizeHint().height() + made->shares() * fontMetrics().lineSpacing();
        column_->setStretchFactor(row, std::max(wanted, column_->stretch(column_->indexOf(row))));
    }
}

void Panel::display() {
    settleFields();
    load(atDisplay_);
    refresh();
}

void Panel::refresh() {
    if (!bLoading_) load(atRefresh_);
}

// A step that fails must not leave the controls behind it with the texts of another page.
void Panel::load(const std::vector<std::function<void()>>& steps) {
    const QScopedValueRollback loading(bLoading_, true);
    for (const auto& step : steps) ui::guarded("cvMain", "loadPage", step);
}

void Panel::markChanged() {
    if (bLoading_) return;
    settleFields();
    MarkChanged(open().project, open().selected);
}
