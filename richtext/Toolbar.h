// The bar above the text: its buttons format the selection, or insert and edit links. It is one stop for Tab; the arrow
// keys lead from button to button.
#pragma once

#include <QLabel>
#include <QToolButton>
#include <array>

#include "richtext/TextView.h"
#include "richtext/Views.h"

class Toolbar : public QWidget {
    Q_OBJECT
  public:
    explicit Toolbar(TextView* text);

    // Offers what the view allows, and describes it.
    void showView(View view);
    QList<QToolButton*> buttons() const { return findChildren<QToolButton*>(Qt::FindDirectChildrenOnly); }

  signals:
    void linkWanted();

  protected:
    bool eventFilter(QObject* button, QEvent* event) override;

  private:
    void makeTabStop(const QToolButton* stop);
    QToolButton* add(QToolButton* button, const char* sign, const char* tip);
    void followSelection();
    void pickColour();

    TextView* rtf;
    std::array<QToolButton*, 3> chkFont;  // italic, bold, underline
    QToolButton* lblColour;
    QToolButton* chkBullet;
    QToolButton* chkHyper;
    QLabel* lblViewDesc;
};
