// A row of the buttons that format a selection and show its look. It is one stop for Tab; the arrow keys lead from
// button to button. Each bar puts them into the row in its own order, and says what they do.
#pragma once

#include <QHBoxLayout>
#include <QToolButton>
#include <optional>

#include "platform/Numbers.h"

class FormatButtons : public QWidget {
    Q_OBJECT
  public:
    QList<QToolButton*> buttons() const { return findChildren<QToolButton*>(Qt::FindDirectChildrenOnly); }

  protected:
    // Nothing leaves a button as it is.
    struct Look {
        std::optional<bool> italic, bold, underline, bullet;
        Long colour = 0;
    };

    explicit FormatButtons(QWidget* parent = nullptr);

    // Makes a further button like the others.
    QToolButton* dress(QToolButton* button, const char* sign, const char* tip);
    static QFont signFont(bool italic, bool bold, bool underline);
    void makeTabStop(const QToolButton* stop);
    void showLook(const Look& look);
    bool eventFilter(QObject* button, QEvent* event) override;

    QHBoxLayout* const row;
    QToolButton* const chkItalic;
    QToolButton* const chkBold;
    QToolButton* const chkUnderline;
    QToolButton* const chkBullet;
    QToolButton* const lblColour;
};
