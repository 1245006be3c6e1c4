#include "platform/ui/AccessKeys.h"

#include <QAbstractButton>
#include <QDialog>
#include <QHash>
#include <QLabel>
#include <QMenu>
#include <QMenuBar>
#include <QScopedValueRollback>
#include <QSet>
#include <QToolButton>
#include <functional>
#include <vector>

namespace ui {
namespace {

// A caption in Qt's form: "&" stands before the access key, "&&" for an "&" that shows.
struct Caption {
    explicit Caption(const QString& marked) : plain(marked) {
        for (qsizetype i = marked.indexOf('&'); i >= 0 && i + 1 < marked.size(); i = marked.indexOf('&', i + 2)) {
            if (marked[i + 1] == '&') continue;
            plain.remove(i, 1);
            key = i;
            return;
        }
    }
    QString marked() const { return key < 0 ? plain : QString(plain).insert(key, '&'); }
    QChar letterAt(qsizetype position) const { return plain[position].toUpper(); }

    // Where a key may stand: first the starts of the words. Only letters that every keyboard has.
    QList<qsizetype> choices() const {
        QList<qsizetype> starts, others;
        for (qsizetype i = 0; i < plain.size(); ++i) {
            if (!plain[i].isLetter() || plain[i].unicode() >= 0x80) continue;
            const bool isStart = i == 0 || !plain[i - 1].isLetterOrNumber();
            (isStart ? starts : others) += i;
        }
        return starts + others;
    }

    QString plain;
    qsizetype key = -1;
};

// What is in reach at the same time, so that no two may share a letter.
class Place {
  public:
    template <class Item>
    void add(Item* item) {
        items_.push_back({Caption(item->text()), [item](const QString& marked) { item->setText(marked); }});
    }
    // One that keeps its letter whatever comes.
    void addFixed(const QString& marked) { items_.push_back({Caption(marked), {}}); }

    void giveKeys() {
        for (Item& item : items_) {
            if (item.caption.key >= 0) owners_.insert(item.caption.letterAt(item.caption.key), &item);
        }
        for (Item& item : items_) {
            QSet<QChar> tried;
            if (item.caption.key < 0) giveKey(item, tried);
        }
        for (const Item& item : items_) {
            if (item.isChanged) item.setText(item.caption.marked());
        }
    }

  private:
    struct Item {
        Caption caption;
        std::function<void(const QString&)> setText;
        bool isChanged = false;
    };

    // When no letter is free, another item may have to take a different one.
    bool giveKey(Item& item, QSet<QChar>& tried) {
        if (!item.setText) return false;
        for (const bool onlyFree : {true, false}) {
            for (const qsizetype position : item.caption.choices()) {
                const QChar letter = item.caption.letterAt(position);
                Item* const owner = owners_.value(letter);
                if (tried.contains(letter) || (onlyFree && owner)) continue;
                tried.insert(letter);
                if (owner && !giveKey(*owner, tried)) continue;
                owners_.insert(letter, &item);
                item.caption.key = position;
                item.isChanged = true;
                return true;
            }
        }
        return false;
    }

    std::vector<Item> items_;
    QHash<QChar, Item*> owners_;
};

}  // namespace

void followWithAccessKeys(QObject* receiver, QEvent::Type event) {
    static bool giving = false;  // the changes made here raise events too
    const bool isItem = event == QEvent::ActionAdded || event == QEvent::ActionChanged;
    if (isItem && !giving && (qobject_cast<QMenu*>(receiver) || qobject_cast<QMenuBar*>(receiver))) {
        const QScopedValueRollback started(giving, true);
        Place menu;
        for (QAction* item : static_cast<QWidget*>(receiver)->actions()) menu.add(item);
        menu.giveKeys();
    } else if (event == QEvent::Show && qobject_cast<QDialog*>(receiver)) {
        giveAccessKeys(static_cast<QWidget*>(receiver));
    }
}

void giveAccessKeys(const QWidget* widget) {
    Place form;
    for (const QMenuBar* bar : widget->window()->findChildren<QMenuBar*>(Qt::FindDirectChildrenOnly)) {
        for (const QAction* menu : bar->actions()) form.addFixed(menu->text());
    }
    while (!widget->isWindow() && widget->windowType() != Qt::SubWindow) widget = widget->parentWidget();
    for (QLabel* label : widget->findChildren<QLabel*>()) {
        if (label->buddy() && label->isVisible()) form.add(label);
    }
    for (QAbstractButton* button : widget->findChildren<QAbstractButton*>()) {
        const bool showsPicture = qobject_cast<QToolButton*>(button);
        if (button->isVisible() && !showsPicture) form.add(button);
    }
    form.giveKeys();
}

}  // namespace ui
