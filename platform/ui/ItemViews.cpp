#include "platform/ui/ItemViews.h"

#include <QHeaderView>
#include <QMouseEvent>
#include <QScopedValueRollback>
#include <QToolTip>

#include "platform/Errors.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Text.h"

namespace ui {
namespace {

constexpr int kKey = Qt::UserRole;     // a row's key
constexpr int kNumber = Qt::UserRole;  // a node's number
constexpr Long kWhite = 0xFFFFFF;

}  // namespace

// --- ItemView ------------------------------------------------------------------------------------------------------

ItemView::ItemView(QWidget* parent) : QTreeWidget(parent) {
    setUniformRowHeights(true);
    setAutoScroll(false);  // it would open closed nodes later, when nothing tells any more that code selected them
    setEditTriggers(NoEditTriggers);
}

QTreeWidgetItem* ItemView::selectedItem() const {
    QTreeWidgetItem* item = currentItem();
    return item && item->isSelected() ? item : nullptr;
}

void ItemView::selectSilently(QTreeWidgetItem* item) {
    const QScopedValueRollback started(byCode_, true);
    before_ = item;
    setCurrentItem(item);
    scrollToItem(item);
}

void ItemView::mousePressEvent(QMouseEvent* event) {
    before_ = selectedItem();
    const QPoint place = event->position().toPoint();
    const QModelIndex index = indexAt(place);
    pressed_ = index.isValid() && visualRect(index).contains(place);  // not on the arrow that opens a node
    QTreeWidget::mousePressEvent(event);
}

// The event comes when the widget has done its own work, so that the handler may fill it anew.
void ItemView::mouseReleaseEvent(QMouseEvent* event) {
    QTreeWidget::mouseReleaseEvent(event);
    if (std::exchange(pressed_, false) || selectedItem() != before_) choose();
}

void ItemView::keyPressEvent(QKeyEvent* event) {
    before_ = selectedItem();
    QTreeWidget::keyPressEvent(event);
    if (selectedItem() != before_) choose();
}

bool ItemView::viewportEvent(QEvent* event) {
    // The menu comes before the button is released, and is about the item under the pointer.
    const auto* menu = event->type() == QEvent::ContextMenu ? static_cast<QContextMenuEvent*>(event) : nullptr;
    if (QTreeWidgetItem* item = menu && menu->reason() == QContextMenuEvent::Mouse ? itemAt(menu->pos()) : nullptr) {
        pressed_ = false;
        selectSilently(item);
        choose();
    }
    if (event->type() != QEvent::ToolTip) return QTreeWidget::viewportEvent(event);
    const auto* help = static_cast<QHelpEvent*>(event);
    const QModelIndex index = indexAt(help->pos());
    const bool isCut = index.isValid() && sizeHintForIndex(index).width() > visualRect(index).width();
    QToolTip::showText(help->globalPos(), isCut ? asHint(index.data().toString()) : QString(), viewport());
    return true;
}

void ItemView::choose() {
    before_ = selectedItem();
    if (!before_) return;
    scrollToItem(before_);
    emit chosen(before_);
}

// --- TreeView ------------------------------------------------------------------------------------------------------

TreeView::TreeView(QWidget* parent) : ItemView(parent) {
    setHeaderHidden(true);
    connect(this, &ItemView::chosen, this, [this](QTreeWidgetItem* item) { emit nodeClick(numberOf(item)); });
    connect(this, &QTreeWidget::itemCollapsed, this, [this](QTreeWidgetItem* item) {
        if (!byCode_) emit nodeCollapse(numberOf(item));
    });
    connect(this, &QTreeWidget::itemExpanded, this, [this](QTreeWidgetItem* item) {
        if (!byCode_) emit nodeExpand(numberOf(item));
    });
}

void TreeView::clear() {
    QTreeWidget::clear();
    nodes_.clear();
}

int TreeView::addRoot(std::string_view key, std::string_view text, int image) {
    return add(new QTreeWidgetItem(this), key, text, image);
}

int TreeView::addChild(int parent, std::string_view key, std::string_view text, int image) {
    return add(new QTreeWidgetItem(nodes_[parent].item), key, text, image);
}

int TreeView::add(QTreeWidgetItem* item, std::string_view key, std::string_view text, int image) {
    const int number = nodes_.append({std::string(key), item});
    item->setText(0, toQt(text));
    item->setIcon(0, ItemView::image(image));
    item->setData(0, kNumber, number);
    return number;
}

int TreeView::numberOf(const QTreeWidgetItem* item) const {
    return item ? item->data(0, kNumber).toInt() : 0;
}

std::string TreeView::text(int node) const {
    return fromQt(nodes_[node].item->text(0));
}

void TreeView::setText(int node, std::string_view text) {
    nodes_[node].item->setText(0, toQt(text));
}

// White is the tree's own ground, whatever its colour on this desktop.
void TreeView::setBackColour(int node, Long number) {
    QTreeWidgetItem* item = nodes_[node].item;
    const bool own = number == kWhite;
    item->setBackground(0, own ? QBrush() : QBrush(colour(number)));
    item->setForeground(0, own ? QBrush() : QBrush(Qt::black));
}

void TreeView::setOpen(int node, bool open) {
    const QScopedValueRollback started(byCode_, true);
    nodes_[node].item->setExpanded(open);
}

int TreeView::selected() const {
    return numberOf(selectedItem());
}

void TreeView::select(int node) {
    selectSilently(nodes_[node].item);
}

void TreeView::startLabelEdit(int node) {
    bool cancel = false;
    emit beforeLabelEdit(node, cancel);
    if (cancel) return;
    QTreeWidgetItem* item = nodes_[node].item;
    item->setFlags(item->flags() | Qt::ItemIsEditable);
    editItem(item);
}

void TreeView::commitData(QWidget* editor) {
    ItemView::commitData(editor);
    if (const int node = selected()) emit afterLabelEdit(node, text(node));
}

// The popup menu of a right click serves the selected node, not the one under the pointer.
void TreeView::mousePressEvent(QMouseEvent* event) {
    if (event->button() != Qt::RightButton) ItemView::mousePressEvent(event);
}

// --- ListView ------------------------------------------------------------------------------------------------------

ListView::ListView(const std::vector<std::string>& columns, QWidget* parent)
    : ItemView(parent), columns_(static_cast<int>(columns.size())) {
    QStringList captions;
    for (const std::string& column : columns) captions += toQt(column);
    setHeaderLabels(captions);
    setRootIsDecorated(false);
    setAllColumnsShowFocus(true);
    header()->setStretchLastSection(false);
    header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    header()->setSectionResizeMode(0, QHeaderView::Stretch);
    connect(this, &ItemView::chosen, this, [this](QTreeWidgetItem* item) { emit rowClick(rowOf(item)); });
    connect(this, &QTreeWidget::itemDoubleClicked, this,
            [this](QTreeWidgetItem* item) { emit rowDoubleClick(rowOf(item)); });
    connect(this, &QTreeWidget::itemChanged, this, [this](QTreeWidgetItem* item) {
        if (!byCode_) emit rowChecked(rowOf(item));
    });
}

QTreeWidgetItem* ListView::item(int row) const {
    QTreeWidgetItem* item = topLevelItem(row - 1);
    if (!item) throw RuntimeError(errors::kOutsideList);
    return item;
}

void ListView::clear() {
    QTreeWidget::clear();
    viewport()->update();  // Qt would leave the picture of a row whose place stays empty
}

int ListView::add(const std::vector<std::string>& cells, std::string_view key, int image, int position) {
    const QScopedValueRollback started(byCode_, true);
    auto* row = new QTreeWidgetItem;
    for (std::size_t column = 0; column < cells.size(); ++column)
        row->setText(static_cast<int>(column), toQt(cells[column]));
    row->setIcon(0, ItemView::image(image));
    row->setData(0, kKey, toQt(key));
    if (checkBoxes_) row->setCheckState(0, Qt::Unchecked);
    insertTopLevelItem(position == 0 ? count() : position - 1, row);
    return rowOf(row);
}

std::string ListView::cell(int row, int column) const {
    return fromQt(item(row)->text(column));
}

void ListView::setCell(int row, int column, std::string_view text) {
    const QScopedValueRollback started(byCode_, true);
    item(row)->setText(column, toQt(text));
}

std::string ListView::key(int row) const {
    return fromQt(item(row)->data(0, kKey).toString());
}

int ListView::rowOf(std::string_view key) const {
    for (int row = 1; row <= count(); ++row) {
        if (this->key(row) == key) return row;
    }
    return 0;
}

void ListView::setTextColour(int row, Long number) {
    const QScopedValueRollback started(byCode_, true);
    for (int column = 0; column < columns_; ++column) item(row)->setForeground(column, colour(number));
}

void ListView::setBold(int row, bool bold) {
    const QScopedValueRollback started(byCode_, true);
    QFont font = this->font();
    font.setBold(bold);
    for (int column = 0; column < columns_; ++column) item(row)->setFont(column, font);
}

int ListView::selected() const {
    return rowOf(selectedItem());
}

void ListView::select(int row) {
    selectSilently(item(row));
}

void ListView::showCheckBoxes(bool shown) {
    checkBoxes_ = shown;
}

bool ListView::isChecked(int row) const {
    return item(row)->checkState(0) == Qt::Checked;
}

void ListView::setChecked(int row, bool checked) {
    const QScopedValueRollback started(byCode_, true);
    item(row)->setCheckState(0, checked ? Qt::Checked : Qt::Unchecked);
}

}  // namespace ui
