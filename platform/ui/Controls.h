// The small controls of the forms. One rule for all: setting a value from code raises `changed` at once, inside the
// statement, when the value changes. Qt's own QPushButton, QGroupBox, QSlider and QScrollBar keep it as they are.
#pragma once

#include <QButtonGroup>
#include <QCheckBox>
#include <QComboBox>
#include <QFormLayout>
#include <QLabel>
#include <QProgressBar>
#include <QRadioButton>
#include <QStatusBar>
#include <QTabBar>
#include <QTimer>
#include <string>
#include <string_view>

namespace ui {

// A list that drops down. Rows count from 0; row -1 means that none is selected, as after filling.
class ComboBox : public QComboBox {
    Q_OBJECT
  public:
    explicit ComboBox(QWidget* parent = nullptr);

    void clear();
    void add(std::string_view text, int data = 0);
    int row() const { return currentIndex(); }
    void setRow(int row);
    int dataOf(int row) const;
    std::string textOf(int row) const;

    void showPopup() override;

  signals:
    void changed();  // also when the user picks the selected row once more
    void opened();

  protected:
    void wheelEvent(QWheelEvent* event) override;

  private:
    void checkRow(int row) const;
    int rowWhenOpened_ = -2;
};

class CheckBox : public QCheckBox {
    Q_OBJECT
  public:
    explicit CheckBox(std::string_view caption = {}, QWidget* parent = nullptr);

  signals:
    void changed();
};

// Buttons of which one at most is on. The form lays them out; they count from 0.
class OptionGroup : public QButtonGroup {
    Q_OBJECT
  public:
    explicit OptionGroup(QObject* parent = nullptr);

    QRadioButton* add(std::string_view caption);
    int value() const { return checkedId(); }  // -1 when none is on
    void setValue(int option);

  signals:
    void changed();  // once, for the button that goes on
};

// Plain text; "&&" shows one "&".
class Label : public QLabel {
    Q_OBJECT
  public:
    explicit Label(std::string_view caption = {}, QWidget* parent = nullptr);

    const std::string& caption() const { return caption_; }
    void setCaption(std::string_view caption);
    // Names the field for screen readers, and an access key ("&Title") leads to it.
    void setField(QWidget* field);

  private:
    std::string caption_;
};

// Tabs count from 1; 0 means that none is selected, as after filling. A right click selects nothing.
class TabStrip : public QTabBar {
    Q_OBJECT
  public:
    explicit TabStrip(QWidget* parent = nullptr);

    void clear();
    void add(std::string_view caption, const QIcon& picture = {});
    int selected() const { return selected_; }
    void select(int tab);

  signals:
    void changed();
    void clicked();  // also on the tab that is selected already

  protected:
    void initStyleOption(QStyleOptionTab* option, int index) const override;
    void mousePressEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;

  private:
    void take(int tab);
    int selected_ = 0;
    bool filling_ = false;
};

// A value outside the range becomes the nearest one inside.
class ProgressBar : public QProgressBar {
    Q_OBJECT
  public:
    using QProgressBar::QProgressBar;
    void setValue(int value);
    // One further; a bar that would become full grows, so that it never overflows.
    void step();
};

// The line at the foot of a window. A text that is too long loses its middle, and the pointer shows it whole.
class StatusBar : public QStatusBar {
    Q_OBJECT
  public:
    explicit StatusBar(QWidget* parent = nullptr);
    const std::string& text() const { return text_; }
    void setText(std::string_view text);

  protected:
    bool eventFilter(QObject* watched, QEvent* event) override;

  private:
    void fit();

    std::string text_;
    QLabel* panel_;
};

// Ticks (QTimer::timeout) while events run, also behind a message box; a handler is not entered again before its end.
class Timer : public QTimer {
    Q_OBJECT
  public:
    explicit Timer(int milliseconds, QObject* parent = nullptr);
    // Switching on a timer that runs does not start its time anew.
    void setEnabled(bool enabled);
};

// Adds a field to a form, with its label in front.
void addRow(QFormLayout& rows, std::string_view caption, QWidget& field);

// Shows the text when the pointer rests on the widget.
void setHint(QWidget* widget, std::string_view text);

}  // namespace ui
