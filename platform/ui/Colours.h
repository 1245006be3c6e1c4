// The program's colour numbers (blue, green, red from the top byte down; system colours have the top bit) on screen.
#pragma once

#include <QColor>

#include "platform/Numbers.h"

class QWidget;

namespace ui {

constexpr Long kText = static_cast<Long>(0x80000008u);
constexpr Long kWorkspaceGrey = static_cast<Long>(0x8000000Cu);

bool isDarkDesktop();

QColor colour(Long number);
Long numberOf(const QColor& colour);

void setTextColour(QWidget* widget, Long number);
void setBackColour(QWidget* widget, Long number);

}  // namespace ui
