// What the media dialogs are made of: a column of fields above OK and Cancel, file names, previews of pictures.
#pragma once

#include <QBoxLayout>
#include <QDialogButtonBox>
#include <QLabel>
#include <QPushButton>
#include <functional>
#include <string>

#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "platform/ui/TextBox.h"

class MediaDialog : public ui::Dialog {
  public:
    MediaDialog(std::string name, std::string_view title);

  protected:
    using Work = std::function<void()>;

    QPushButton* button(std::string_view caption, const char* handler, Work work);
    // Adds a frame to a layout and returns the layout inside it.
    static QBoxLayout* frame(QBoxLayout& outer, std::string_view caption,
                             QBoxLayout::Direction direction = QBoxLayout::LeftToRight);
    // Comes last: OK and Cancel, and on their left the other things of that row.
    void addButtons(std::initializer_list<QWidget*> others = {});
    // What OK does.
    virtual void confirm() { finish("OK"); }

    QVBoxLayout* const column;
    QPushButton* OKButton = nullptr;
};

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

// Fills a box that takes so many characters. A longer text, which a project file may hold, is not cut.
void fillLimited(ui::TextBox& box, int longest, const std::string& text);
// For the keys of a box that takes a number. Copy, paste and the like still work.
void digitsOnly(int& code);
