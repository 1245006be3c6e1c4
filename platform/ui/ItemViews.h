// Trees and lists of rows. What the user chooses raises an event; selecting or opening from code raises none.
#pragma once

#include <QTreeWidget>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Numbers.h"
#include "platform/Records.h"

namespace ui {

// Pictures that nodes and rows name by number, from 1; 0 stands for none.
using ImageList = Records<QIcon>;

// What trees and lists share.
class ItemView : public QTreeWidget {
    Q_OBJECT
  public:
    explicit ItemView(QWidget* parent = nullptr);
    // The list must live as long as the view.
    void setImages(const ImageList& images) { images_ = &images; }

  signals:
    // With the mouse or the keyboard, also the selected one once more.
    void chosen(QTreeWidgetItem* item);

  protected:
    void mousePressEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    // The pointer shows a text whole that has not enough room.
    bool viewportEvent(QEvent* event) override;

    QIcon image(int number) const { return number == 0 ? QIcon() : (*images_)[number]; }
    // Null for none; Qt's current item is one that merely has the focus, too.
    QTreeWidgetItem* selectedItem() const;
    // Selects and shows without an event.
    void selectSilently(QTreeWidgetItem* item);

    bool byCode_ = false;

  private:
    void choose();

    const ImageList* images_ = nullptr;
    QTreeWidgetItem* before_ = nullptr;  // the selected item when the mouse button went down; only compared
    bool pressed_ = false;
};

// Nodes count from 1, in the order added. A node that does not exist raises error 9.
class TreeView : public ItemView {
    Q_OBJECT
  public:
    explicit TreeView(QWidget* parent = nullptr);

    void clear();
    int addRoot(std::string_view key, std::string_view text, int image = 0);
    int addChild(int parent, std::string_view key, std::string_view text, int image = 0);
    int count() const { return nodes_.count(); }

    const std::string& key(int node) const { return nodes_[node].key; }
    std::string text(int node) const;
    void setText(int node, std::string_view text);
    void setBackColour(int node, Long colour);
    bool isOpen(int node) const { return nodes_[node].item->isExpanded(); }
    void setOpen(int node, bool open);
    int selected() const;  // 0 for none
    void select(int node);
    // Edits the node's text in place, if the handler of beforeLabelEdit lets it.
    void startLabelEdit(int node);

  signals:
    void nodeClick(int node);
    void nodeCollapse(int node);
    void nodeExpand(int node);
    void beforeLabelEdit(int node, bool& cancel);
    void afterLabelEdit(int node, const std::string& text);

  protected:
    void mousePressEvent(QMouseEvent* event) override;
    // A node stays selected until the user chooses another one.
    QItemSelectionModel::SelectionFlags selectionCommand(const QModelIndex& index, const QEvent*) const override {
        return index.isValid() ? QItemSelectionModel::ClearAndSelect : QItemSelectionModel::NoUpdate;
    }
    void commitData(QWidget* editor) override;

  private:
    struct Node {
        std::string key;
        QTreeWidgetItem* item;
    };
    int add(QTreeWidgetItem* item, std::string_view key, std::string_view text, int image);
    int numberOf(const QTreeWidgetItem* item) const;

    Records<Node> nodes_;
};

// Rows count from 1. Column 0 is the row's own text, the others are its sub-items.
class ListView : public ItemView {
    Q_OBJECT
  public:
    // The first column takes the room that the others leave.
    explicit ListView(const std::vector<std::string>& columns, QWidget* parent = nullptr);

    void clear();
    // Returns the new row's number; position 0 adds it at the end.
    int add(const std::vector<std::string>& cells, std::string_view key = {}, int image = 0, int position = 0);
    int count() const { return topLevelItemCount(); }
    std::string cell(int row, int column) const;
    void setCell(int row, int column, std::string_view text);
    std::string key(int row) const;
    int rowOf(std::string_view key) const;  // 0 without one
    void setTextColour(int row, Long colour);
    void setBold(int row, bool bold);
    int selected() const;  // 0 for none
    void select(int row);

    // For the rows that are added from now on.
    void showCheckBoxes(bool shown = true);
    bool isChecked(int row) const;
    void setChecked(int row, bool checked);

  signals:
    void rowClick(int row);
    void rowDoubleClick(int row);
    void rowChecked(int row);

  private:
    QTreeWidgetItem* item(int row) const;
    int rowOf(QTreeWidgetItem* row) const { return indexOfTopLevelItem(row) + 1; }

    const int columns_;
    bool checkBoxes_ = false;
};

}  // namespace ui
