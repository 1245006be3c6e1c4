// The empty status bar that closes off a dialog at its foot.
#pragma once

#include <QBoxLayout>
#include <QStatusBar>

namespace ui {

// Comes last in the dialog's outermost layout. It shows a grip where the dialog can be resized.
inline void addStatusBar(QVBoxLayout& column) {
    auto* const bar = new QStatusBar;
    bar->setSizeGripEnabled(column.sizeConstraint() != QLayout::SetFixedSize);
    column.addWidget(bar);
    QMargins margins = column.contentsMargins();
    bar->setFixedHeight(margins.bottom());  // it takes the place of the margin
    margins.setBottom(0);
    column.setContentsMargins(margins);
}

}  // namespace ui
