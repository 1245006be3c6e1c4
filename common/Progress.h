// How long work tells the user where it stands. Silent by itself; the windows derive one that shows it.
#pragma once

#include <string>

class Progress {
  public:
    virtual ~Progress() = default;
    virtual void text(const std::string&) {}
    // One step further; the maximum grows when there are more steps than were announced.
    virtual void step() {}
    virtual void setMaximum(int /*steps*/) {}
    // Lets waiting events run, so that the windows are drawn and the Stop button works.
    virtual void letEventsRun() {}
    virtual bool stopped() const { return false; }
};
