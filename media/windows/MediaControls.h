// Small controls for media: the name of a file, the preview of a picture, boxes with limits.
#pragma once

#include <QBoxLayout>
#include <QLabel>
#include <string>

#include "platform/ui/Controls.h"
#include "platform/ui/TextBox.h"

// The name of a file; one that is too long loses its middle.
class FileLabel : public QLabel {
  public:
    // `none` stands there, in grey, without a name.
    explicit FileLabel(std::string none = {});
    void showName(const std::string& name);

  protected:
    void resizeEvent(QResizeEvent*) override { fit(); }

  private:
    void fit();

    std::string none_;
    QString shown_;
};

// A picture in a box, with its proportions kept.
class PicturePreview : public QLabel {
  public:
    enum class Small { Enlarged, AsItIs };
    PicturePreview(QSize room, Small small);
    // Returns the picture's own size. When the file is missing or no picture, the box says so and the size is empty.
    QSize showFile(const std::string& path);

  private:
    QSize room_;
    Small small_;
};

// The last row of a view: its status bar, and the button that ends it.
void addFoot(QBoxLayout& column, ui::StatusBar& bar, QWidget* exit);
// Fills a box that takes so many characters. A longer text, which a project file may hold, is not cut.
void fillLimited(ui::TextBox& box, int longest, const std::string& text);
// For a box that takes a number: only digits can be typed, and the first click selects what it holds. Copy, paste and
// the like still work.
void holdNumber(ui::TextBox& box);
