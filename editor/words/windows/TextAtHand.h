// Shows a text for reading only, with the words in question selected and in view.
#pragma once

#include "editor/words/EditedText.h"
#include "richtext/FernBox.h"

// Finds ranges of a box's text as a RichText in its document, where links have no targets in between.
class DocumentPlaces {
  public:
    explicit DocumentPlaces(const fernBox& box) : document_(*box.box().document()) {}
    QTextCursor cursorOver(TextRange range) const;

  private:
    QTextDocument& document_;
    HostText positions_{document_, LinksAs::Targets};
};

class TextAtHand : public fernBox {
  public:
    TextAtHand();

    void point(const EditedText& text, TextRange range);
    // The height that it asks for.
    void setLines(int lines) { lines_ = lines; }
    QSize sizeHint() const override;

  protected:
    void resizeEvent(QResizeEvent* event) override;
    void showEvent(QShowEvent* event) override;

  private:
    void bringIntoView();

    std::string loaded_;
    int lines_ = 10;
};
