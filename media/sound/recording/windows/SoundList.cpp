#include "media/sound/recording/windows/SoundList.h"

#include <QKeyEvent>

#include "platform/ui/Text.h"

SoundList::SoundList(const char* caption) {
    setAccessibleName(caption);
    setUniformItemSizes(true);
    setTextElideMode(Qt::ElideMiddle);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
}

void SoundList::fill(std::vector<std::string> names) {
    clear();
    names_ = std::move(names);
    for (const std::string& name : names_) addItem(ui::readable(name));
    if (names_.empty()) addItem("<None available>");
    setCurrentRow(0);
}

std::string SoundList::selectedName() const {
    return currentRow() >= 0 && currentRow() < std::ssize(names_) ? names_[currentRow()] : "";
}

// Here Enter is about the file, and does not press the window's default button.
void SoundList::keyPressEvent(QKeyEvent* event) {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    isEnter ? emit returnPressed() : QListWidget::keyPressEvent(event);
}
