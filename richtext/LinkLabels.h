// Shows links as labels where the text is edited: the caption in angle brackets.
#pragma once

#include <QSyntaxHighlighter>

class QPainter;
class QTextEdit;

class LinkLabels : public QSyntaxHighlighter {
    Q_OBJECT
  public:
    explicit LinkLabels(QTextEdit* view);

    void setVisible(bool visible);
    bool isVisible() const { return document() != nullptr; }
    void paint(QPainter& painter) const;

  protected:
    // Makes room for the brackets. They are no characters, so the caret never stops at them.
    void highlightBlock(const QString& text) override;

  private:
    QTextEdit* view_;
};
