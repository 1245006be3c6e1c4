// An underlined text that acts as a button. It is bold while the pointer is over it.
#pragma once

#include <QToolButton>
#include <string_view>

class LinkLabel : public QToolButton {
  public:
    LinkLabel();

    void setCaption(std::string_view caption);
    // Red in place of blue.
    void setWarning(bool warning);
    bool isWarning() const { return warning_; }

    // The blue or the red that can be read on this ground.
    static QColor colourOn(const QPalette& ground, bool warning);

    QSize sizeHint() const override;

  protected:
    void paintEvent(QPaintEvent* event) override;

  private:
    QFont look(bool bold) const;

    bool warning_ = false;
};
