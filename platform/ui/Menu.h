// Menus of the menu bar and popup menus, with items by number.
#pragma once

#include <QMenu>
#include <string>
#include <string_view>

namespace ui {

// Items count from 0, separators included. item(i) is Qt's action: enabled, visible, checked, submenu (setMenu).
class Menu : public QMenu {
    Q_OBJECT
  public:
    explicit Menu(std::string_view caption = {}, QWidget* parent = nullptr);

    // The caption "-" adds a separator. In captions "&&" shows one "&".
    QAction* add(std::string_view caption, const char* shortcut = "");
    QAction* item(int index) const;
    int count() const { return static_cast<int>(actions().size()); }

  signals:
    void itemClick(int index);
};

}  // namespace ui
