// What a running build tells: its progress to whoever waits, its failures and warnings to its result.
#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "common/FileWarnings.h"
#include "publish/Builder.h"

class BuildLog {
  public:
    // Raised when the build cannot go on. The result says why.
    struct Ended {};

    explicit BuildLog(Progress& progress);

    // These let events run, and end the build when the user has stopped it.
    void announce(int steps);
    void begin(const std::string& part);
    void step();
    // For what comes by the thousand: shown only as often as a person can read. Without a text the last one stays.
    void now(const std::string& text = "");

    // Notes a failure as "<what>: <reason>", or without `what` by the path. A full disk and a folder that
    // may not be changed end the build: every further file would fail too.
    bool succeeded(const files::Outcome& outcome, const std::string& what = "");
    void fail(const std::string& sentence);
    void warn(const std::string& sentence);
    bool hasFailed() const { return !result_.failures.empty(); }
    // The errors that were reported since the last call, which no box shows; "" without any.
    std::string takeReports();

    BuildResult finish();

  private:
    template <class Tell>
    void tell(Tell toProgress);
    void noteReports();

    Progress& progress_;
    BuildResult result_;
    std::chrono::steady_clock::time_point told_;
    std::optional<FileWarnings> reports_;  // none while events run: what goes wrong in them is not the build's
};
