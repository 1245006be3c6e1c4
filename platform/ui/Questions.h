// The questions of platform/Questions.h, asked with real message boxes and dialogs.
#pragma once

#include "platform/Questions.h"

namespace ui {

class Asker : public questions::Asker {
  public:
    questions::Answer ask(const questions::Box& box) override;
    std::string openFile(questions::FileDialog& dialog) override;
    std::string saveFile(questions::FileDialog& dialog) override;
    std::string pickFolder(const std::string& title, const std::string& start) override;
    bool pickFont(const std::string& title, FontSettings& font) override;
};

}  // namespace ui
