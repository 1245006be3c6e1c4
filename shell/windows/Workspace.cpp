#include "shell/windows/Workspace.h"

#include <QPainter>

#include "common/ProgramSettings.h"
#include "platform/files/Files.h"
#include "platform/ui/Colours.h"
#include "shell/windows/Background.h"

namespace {

QString fileOf(const char* name) {
    return QString::fromStdString(files::toMachine(program().gstAppPath + "system\\" + name));
}

}  // namespace

Workspace::Workspace(QWidget* parent)
    : QMdiArea(parent), foreground_(background::foreground(fileOf("testBack.bmp"))), fill_(fileOf("testFillBack.bmp")) {
    setHorizontalScrollBarPolicy(Qt::ScrollBarAsNeeded);
    setVerticalScrollBarPolicy(Qt::ScrollBarAsNeeded);
}

void Workspace::PaintClientBackground() {
    picture_ = {};
    if (foreground_.isNull() || fill_.isNull() || contentsRect().isEmpty()) return;
    picture_ = background::CenterForegroundOnBackground(*this, foreground_, fill_);
}

void Workspace::resizeEvent(QResizeEvent* event) {
    QMdiArea::resizeEvent(event);
    PaintClientBackground();
}

void Workspace::paintEvent(QPaintEvent*) {
    QPainter painter(viewport());
    if (picture_.isNull()) painter.fillRect(viewport()->rect(), ui::colour(ui::kWorkspaceGrey));
    painter.drawPixmap(0, 0, picture_);
    // The pictures are light ones, and would glare between dark windows.
    if (ui::isDarkDesktop()) painter.fillRect(viewport()->rect(), QColor(0, 0, 0, 195));
}

// The picture stands still while the windows on it move.
void Workspace::scrollContentsBy(int dx, int dy) {
    QMdiArea::scrollContentsBy(dx, dy);
    viewport()->update();
}
