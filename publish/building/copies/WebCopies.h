// The copies that browsers play in place of a project's videos, Flash films and odd sounds: those that are kept, and
// the work on those that are due. It outlives a build, so that a preview need not wait.
#pragma once

#include <chrono>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "platform/media/CopyStore.h"

struct WantedCopy {
    converter::Original original;
    std::string name;       // of the original, as the disk spells it
    std::set<int> entries;  // of the page index: the pages that play it
};

class WebCopies {
  public:
    struct Copy {
        enum State { Due, Made, Failed } state = Due;
        const files::KnownFolder* folder = nullptr;  // of one that is made
        converter::WebCopy::Verdict verdict;
    };

    // A copy goes into the first store that takes it.
    WebCopies(converter::Programs programs, std::vector<converter::CopyStore> stores);

    // One that has failed stays so until `forgetFailures`.
    Copy find(const converter::Original& original) const;
    void forgetFailures() { failures_.clear(); }

    // From now on these are to be made, in this order; work on any other is halted. Starts nothing.
    void await(const std::vector<WantedCopy>& due);
    bool isAwaiting() const { return !queue_.empty(); }
    // Works on them, one after the other; but those of the page `urgent` do not wait for their turn.
    void advance(std::chrono::milliseconds longest, int urgent = 0);
    // "Converting drill.avi ... 42%", preferably of that page; "" when nothing is awaited.
    std::string doing(int urgent = 0) const;
    // Whether a copy of this page was made or has failed since `await`.
    bool hasNewsFor(int entry) const { return news_.contains(entry); }

  private:
    struct Job {
        WantedCopy wanted;
        std::string copyName;
        std::size_t store = 0;
        std::unique_ptr<converter::WebCopy> work;  // null until its turn
    };

    std::size_t firstOf(int entry) const;
    bool hasEnded(Job& job, std::chrono::milliseconds longest);

    converter::Programs programs_;
    std::vector<converter::CopyStore> stores_;
    bool isTidied_ = false;
    std::vector<Job> queue_;
    std::map<std::string, converter::WebCopy::Verdict> failures_;  // by the name of the copy
    std::set<int> news_;
};
