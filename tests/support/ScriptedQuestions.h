// Answers the program's questions from a script, in order; a question that the script does not expect fails the test.
#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <string>
#include <vector>

#include "platform/Questions.h"

class ScriptedQuestions : public questions::Asker {
  public:
    ScriptedQuestions() : former_(questions::answeredBy(this)) {}
    ~ScriptedQuestions() override {
        questions::answeredBy(former_);
        EXPECT_TRUE(boxes_.empty()) << "not asked: " << boxes_.front().first;
        EXPECT_TRUE(picks_.empty()) << "not picked: " << picks_.front();
    }
    ScriptedQuestions(const ScriptedQuestions&) = delete;

    // The next box holds this text somewhere, and gets this answer.
    ScriptedQuestions& expect(const std::string& part, questions::Answer answer = questions::Answer::Ok) {
        boxes_.emplace_back(part, answer);
        return *this;
    }
    // The next file, folder or font dialog gives this program path or font name; "" stands for Cancel.
    ScriptedQuestions& pick(const std::string& path) {
        picks_.push_back(path);
        return *this;
    }
    const std::vector<questions::Box>& asked() const { return asked_; }

    questions::Answer ask(const questions::Box& box) override {
        asked_.push_back(box);
        for (const char* drive : {"C:\\", "T:\\", "Z:\\"}) {
            EXPECT_EQ(box.text.find(drive), std::string::npos) << "a path lacks files::shown: " << box.text;
        }
        if (boxes_.empty()) {
            ADD_FAILURE() << "unexpected question: " << box.title << ": " << box.text;
            return questions::Answer::Cancel;
        }
        const auto [part, answer] = boxes_.front();
        boxes_.pop_front();
        EXPECT_NE((box.title + "|" + box.text).find(part), std::string::npos) << box.title << "|" << box.text;
        return answer;
    }
    std::string openFile(questions::FileDialog& dialog) override { return pickedFile(dialog); }
    std::string saveFile(questions::FileDialog& dialog) override { return pickedFile(dialog); }
    std::string pickFolder(const std::string&, const std::string&) override { return nextPick(); }
    bool pickFont(const std::string&, FontSettings& font) override {
        const std::string name = nextPick();
        if (!name.empty()) font.stName = name;
        return !name.empty();
    }

  private:
    std::string nextPick() {
        if (picks_.empty()) {
            ADD_FAILURE() << "unexpected dialog";
            return {};
        }
        const std::string pick = picks_.front();
        picks_.pop_front();
        return pick;
    }
    std::string pickedFile(questions::FileDialog& dialog) {
        const std::string pick = nextPick();
        if (pick.empty()) return {};
        dialog.fileName = pick;
        dialog.fileTitle = pick.substr(pick.rfind('\\') + 1);
        return pick;
    }

    questions::Asker* former_;
    std::deque<std::pair<std::string, questions::Answer>> boxes_;
    std::deque<std::string> picks_;
    std::vector<questions::Box> asked_;
};
