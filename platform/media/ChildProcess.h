// Another program that works for ours: started with a list of arguments, never through a shell, and heard through
// pipes. Nothing here waits longer than it is told to. The program ends with this object, and at the latest with the
// thread that started it, also when the editor is killed.
#pragma once

#include <chrono>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class ChildProcess {
  public:
    // The first word is the program: a path of the machine, or a name that is looked for along PATH.
    explicit ChildProcess(const std::vector<std::string>& command);
    ~ChildProcess();
    ChildProcess(const ChildProcess&) = delete;

    // The system's number of the failure, 0 when the program started. One that did not start has ended.
    int startError() const { return startError_; }

    // What it has written and was not read yet, at most that many bytes. It stands still while nobody reads.
    std::string read(std::size_t most = 1 << 20);
    // Returns when there is something to read, the program has ended, or the time is over.
    void wait(std::chrono::milliseconds longest);
    // For an event loop to watch: readable when there is something to read, and at the end. Open while this object
    // lives.
    int outputDescriptor() const { return output_; }
    // A short command for its input; false when it was not taken whole.
    [[nodiscard]] bool write(std::string_view bytes);
    void closeInput();

    // True once it has gone and all of its output was read.
    bool hasEnded();
    // Nothing while it runs, and when it was killed or never started.
    std::optional<int> exitCode() const { return exitCode_; }
    // The start of what it has written to its error stream.
    const std::string& complaints() const { return complaints_; }
    // At once, without a chance to tidy up. What was not read yet is dropped.
    void kill();

  private:
    void hearComplaints();
    bool reap();

    int id_ = 0;  // 0 once it has gone
    int input_ = -1, output_ = -1, errors_ = -1;
    int startError_ = 0;
    bool outputEnded_ = false;
    std::optional<int> exitCode_;
    std::string complaints_;
};
