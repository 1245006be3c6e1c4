// A popup menu that is a list of items, and tells which of them was chosen. No command uses it.
#pragma once

#include <QString>
#include <list>

class QWidget;

struct clsMenuItem {
    int ID = 0;
    bool isSeparator = false;
    bool Checked = false;
    bool Enabled = true;
    QString Caption;
    int Position = 0;  // in the menu, from 1; any other number stands for its end
};

// Items count from 1; one that does not exist raises error 9.
class clsMenu {
  public:
    // At a place of the screen. Returns the ID of the chosen item, 0 without one.
    int ShowMenu(QWidget& owner, int x, int y) const;

    // The caption "-" makes a separator.
    clsMenuItem& Add(const QString& caption, int id);
    void Clear();
    clsMenuItem& Item(int index) { return *at(index); }
    int Count() const { return static_cast<int>(items_.size()); }
    void Remove(int index) { items_.erase(at(index)); }

    auto begin() { return items_.begin(); }
    auto end() { return items_.end(); }

  private:
    std::list<clsMenuItem>::iterator at(int index);

    std::list<clsMenuItem> items_;
    int added_ = 0;
};
