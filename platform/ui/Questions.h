// The questions of platform/Questions.h, asked with real message boxes and dialogs.
#pragma once

#include <QEvent>

#include "platform/Questions.h"

namespace ui {

// True for a typed key that would answer a message box: whoever was typing when it came up has not read it.
bool isTypedAnswer(const QObject* receiver, const QEvent* event);

class Asker : public questions::Asker {
  public:
    questions::Answer ask(const questions::Box& box) override;
    std::string openFile(questions::FileDialog& dialog) override;
    std::string saveFile(questions::FileDialog& dialog) override;
    std::string pickFolder(const std::string& title, const std::string& start) override;
    bool pickFont(const std::string& title, FontSettings& font) override;
};

}  // namespace ui
