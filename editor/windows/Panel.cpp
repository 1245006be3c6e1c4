#include "editor/windows/Panel.h"

#include <QScopedValueRollback>
#include <map>

#include "document/PageIndex.h"

namespace {

using Maker = Panel* (*)(ProjectView& view);
const std::map<int, Maker> kMakers{};

}  // namespace

void Panel::display() {
    const QScopedValueRollback loading(bLoading_, true);
    loadPage();
}

void Panel::markChanged() {
    if (!bLoading_) MarkChanged(open_.project, open_.selected);
}

Panel* makePanel(int templateCode, ProjectView& view) {
    const auto row = kMakers.find(templateCode);
    return row == kMakers.end() ? nullptr : row->second(view);
}
