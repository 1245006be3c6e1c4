#include "publish/building/copies/WebCopies.h"

#include <algorithm>
#include <utility>

#include "output/Lines.h"

using namespace converter;

WebCopies::WebCopies(Programs programs, std::vector<CopyStore> stores)
    : programs_(std::move(programs)), stores_(std::move(stores)) {}

WebCopies::Copy WebCopies::find(const Original& original) const {
    for (const CopyStore& store : stores_) {
        if (const auto flaws = store.use(original)) return {Copy::Made, &store.folder(), {.flaws = *flaws}};
    }
    const auto failure = failures_.find(original.copyName());
    return failure == failures_.end() ? Copy() : Copy{Copy::Failed, nullptr, failure->second};
}

void WebCopies::await(const std::vector<WantedCopy>& due) {
    std::vector<Job> before = std::exchange(queue_, {});
    for (const WantedCopy& wanted : due) {
        Job job{wanted, wanted.original.copyName()};
        if (const auto begun = std::ranges::find(before, job.copyName, &Job::copyName); begun != before.end()) {
            job.store = begun->store;
            job.work = std::move(begun->work);
        }
        queue_.push_back(std::move(job));
    }
    news_.clear();
    // Only now, when the copies that are in use have been looked up.
    if (!std::exchange(isTidied_, true)) stores_.at(0).tidy();
}

// The place in the queue of the page's first copy; else of one that is begun, else of the first of all.
std::size_t WebCopies::firstOf(int entry) const {
    auto job = std::ranges::find_if(queue_, [&](const Job& each) { return each.wanted.entries.contains(entry); });
    if (job == queue_.end()) job = std::ranges::find_if(queue_, [](const Job& each) { return each.work != nullptr; });
    return job == queue_.end() ? 0 : static_cast<std::size_t>(job - queue_.begin());
}

void WebCopies::advance(std::chrono::milliseconds longest, int urgent) {
    constexpr int kMostAtOnce = 3;  // however fast the designer goes from page to page
    if (queue_.empty()) return;
    Job& next = queue_[firstOf(urgent)];
    const auto begun = std::ranges::count_if(queue_, [](const Job& job) { return job.work != nullptr; });
    if (!next.work && begun < kMostAtOnce) next.work = stores_[next.store].start(programs_, next.wanted.original);
    for (auto job = queue_.begin(); job != queue_.end();) {
        if (job->work && hasEnded(*job, std::exchange(longest, {}))) {
            news_.merge(job->wanted.entries);
            job = queue_.erase(job);
        } else {
            ++job;
        }
    }
}

bool WebCopies::hasEnded(Job& job, std::chrono::milliseconds longest) {
    if (!job.work->advance(longest)) return false;
    WebCopy::Verdict verdict = job.work->verdict();
    if (verdict.written && verdict.badSource.empty()) {
        const CopyStore& store = stores_[job.store];
        verdict.written = store.keep(*job.work, job.wanted.original);
        if (verdict.written && store.use(job.wanted.original)) return true;
        if (verdict.written) verdict.written = {errors::kDevice, store.folder().path(), "The copy cannot be read back"};
    }
    job.work.reset();
    if (!verdict.written && ++job.store < stores_.size()) return false;
    failures_[job.copyName] = verdict;
    return true;
}

std::string WebCopies::doing(int urgent) const {
    if (queue_.empty()) return {};
    const Job& job = queue_[firstOf(urgent)];
    const std::string others = queue_.size() > 1 ? Lines::line(" (and ", queue_.size() - 1, " more)") : "";
    return Lines::line("Converting ", files::shown(job.wanted.name), " ... ", job.work ? job.work->percent() : 0, "%",
                       others);
}
