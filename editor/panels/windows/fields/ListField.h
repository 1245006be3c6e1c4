// A list of things that are edited in dialogs, with its buttons below it: a playlist, the events of a timeline.
#pragma once

#include "editor/panels/windows/PanelFrame.h"
#include "platform/ui/ItemViews.h"

class ListField : public ui::ListView {
  public:
    using Rows = std::vector<std::vector<std::string>>;
    // `wide` is the column that takes the spare room.
    ListField(PanelFrame& frame, const std::vector<std::string>& columns, int wide, std::function<Rows()> rows);

    // The work gets the selected row, 0 for none, and returns nothing when it changed nothing; else the row to select
    // afterwards, 0 for none.
    using Work = std::function<std::optional<int>(int row)>;
    QPushButton& command(const char* caption, std::function<bool(int row)> isPossible, Work work);
    // A double click on a row presses it, and so does Enter.
    void setDefault(QPushButton& button);
    // What a command says, given its caption, should it be run without the row that it needs. Its button is grey then.
    void askForRowWith(std::function<void(const std::string& command)> ask) { askForRow_ = std::move(ask); }

  private:
    void fill(int row);
    void showCells();
    void enableButtons();

    PanelFrame& frame_;
    std::function<Rows()> rows_;
    std::function<void(const std::string&)> askForRow_ = [](const std::string&) {};
    std::vector<std::pair<QPushButton*, std::function<bool(int)>>> buttons_;
};
