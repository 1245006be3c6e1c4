#include "publish/building/BuildLog.h"

#include <algorithm>

#include "platform/Text.h"

namespace {

constexpr std::chrono::milliseconds kBetweenTexts(40);

void addOnce(std::vector<std::string>& sentences, const std::string& sentence) {
    if (std::ranges::find(sentences, sentence) == sentences.end()) sentences.push_back(sentence);
}

}  // namespace

BuildLog::BuildLog(Progress& progress) : progress_(progress), reports_(std::in_place) {}

template <class Tell>
void BuildLog::tell(Tell toProgress) {
    noteReports();
    reports_.reset();
    toProgress();
    progress_.letEventsRun();
    reports_.emplace();
    told_ = std::chrono::steady_clock::now();
    result_.stopped = progress_.stopped();
    if (result_.stopped) throw Ended();
}

void BuildLog::announce(int steps) {
    tell([&] { progress_.setMaximum(steps); });
}

void BuildLog::begin(const std::string& part) {
    tell([&] {
        progress_.text(part);
        progress_.step();
    });
}

void BuildLog::step() {
    tell([&] { progress_.step(); });
}

void BuildLog::now(const std::string& text) {
    noteReports();  // they are not those of what comes next
    if (std::chrono::steady_clock::now() - told_ < kBetweenTexts && !progress_.stopped()) return;
    tell([&] {
        if (!text.empty()) progress_.text(text);
    });
}

bool BuildLog::succeeded(const files::Outcome& outcome, const std::string& what) {
    if (outcome) return true;
    if (outcome.error == errors::kDiskFull) {
        fail("The disk is full: there is no room for " + files::shown(outcome.path) + ".");
        throw Ended();
    }
    if (outcome.error == errors::kPermissionDenied) {
        fail("Could not write into " + outcome.reason() + ".");
        throw Ended();
    }
    fail(what.empty() ? "Could not write " + outcome.reason() + "." : what + ": " + outcome.detail + ".");
    return false;
}

void BuildLog::fail(const std::string& sentence) {
    addOnce(result_.failures, sentence);
}

void BuildLog::warn(const std::string& sentence) {
    addOnce(result_.warnings, sentence);
}

std::string BuildLog::takeReports() {
    return reports_ ? text::replaceAll(text::join(reports_->take(), "; "), "\r", ", ") : "";
}

void BuildLog::noteReports() {
    const std::string reports = takeReports();
    if (!reports.empty()) fail("A text or a picture of the project could not be read (" + reports + ").");
}

BuildResult BuildLog::finish() {
    noteReports();
    return result_;
}
