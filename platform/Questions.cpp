#include "platform/Questions.h"

#include <iostream>

#include "platform/Text.h"

namespace questions {
namespace {

class NobodyThere : public Asker {
  public:
    Answer ask(const Box& box) override {
        std::cerr << text::toUtf8(box.title) << ": " << text::toUtf8(box.text) << '\n';
        return box.buttons == Buttons::Ok ? Answer::Ok : Answer::Cancel;
    }
    std::string openFile(FileDialog&) override { return {}; }
    std::string saveFile(FileDialog&) override { return {}; }
    std::string pickFolder(const std::string&, const std::string&) override { return {}; }
    bool pickFont(const std::string&, FontSettings&) override { return false; }
};

NobodyThere nobody;
Asker* current = &nobody;

}  // namespace

Asker* answeredBy(Asker* asker) {
    Asker* former = current;
    current = asker ? asker : &nobody;
    return former;
}

Asker& asker() {
    return *current;
}

Answer ask(const Box& box) {
    return current->ask(box);
}

void tell(const std::string& text, const std::string& title) {
    ask({text, title});
}

bool confirm(const std::string& text, const std::string& title) {
    return ask({text, title, Buttons::YesNo}) == Answer::Yes;
}

bool confirmLoss(const std::string& text, const std::string& title) {
    return ask({.text = text, .title = title, .buttons = Buttons::YesNo, .noIsDefault = true}) == Answer::Yes;
}

}  // namespace questions
