#include "editor/panels/windows/Binding.h"

#include <QScopedValueRollback>

#include "document/PageIndex.h"

Binding::Binding(ProjectView& view) : view_(view) {}

void Binding::releaseControls() {
    for (const QObject* control : findChildren<QObject*>()) control->disconnect(this);
}

Field<ProjectHeader> Binding::header() const {
    return Field<ProjectHeader>([this] { return &open().project.recProject; });
}

Field<PageEntry> Binding::entry() const {
    return Field<PageEntry>([this] { return &open().project.arrPageIndex[open().selected]; });
}

void Binding::display() {
    settleFields();
    load(atDisplay_);
    refresh();
}

void Binding::refresh() {
    if (!bLoading_) load(atRefresh_);
}

// A step that fails must not leave the controls behind it with the texts of another page.
void Binding::load(const std::vector<std::function<void()>>& steps) {
    const QScopedValueRollback loading(bLoading_, true);
    for (const auto& step : steps) ui::guarded("cvMain", "loadPage", step);
}

void Binding::markChanged() {
    if (bLoading_) return;
    settleFields();
    MarkChanged(open().project, open().selected);
}
