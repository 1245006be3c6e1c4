#include "editor/panels/windows/Panel.h"

namespace {

constexpr int kBetweenRows = 10, kBetweenColumns = 16;

}  // namespace

Panel::Panel(ProjectView& view) : Binding(view), column_(new QVBoxLayout(this)) {
    column_->setContentsMargins({});
    column_->setSpacing(kBetweenRows);
    column_->addStretch();  // gets the room that no text wants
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
