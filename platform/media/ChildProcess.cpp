#include "platform/media/ChildProcess.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <thread>
#include <utility>

#include "platform/Text.h"

namespace {

constexpr std::size_t kBlock = 65536;
constexpr std::size_t kMostComplaints = 16384;  // a damaged video brings a line for each frame
constexpr int kRoomInPipe = 1 << 20;
constexpr int kPatience = 250;  // tries of 1 ms each

void closeOnce(int& descriptor) {
    if (descriptor >= 0) ::close(std::exchange(descriptor, -1));
}

// A folder of PATH that is not given in full would be looked for wherever the editor was started.
std::string located(const std::string& program) {
    if (program.find('/') != std::string::npos) return program;
    const char* const folders = std::getenv("PATH");
    for (const std::string& folder : text::split(folders ? folders : "/usr/bin:/bin", ":")) {
        const std::string path = folder + "/" + program;
        if (folder.starts_with('/') && ::access(path.c_str(), X_OK) == 0) return path;
    }
    return {};
}

// Returns the child's number. Until it becomes the other program it borrows our memory, which is how it tells `error`;
// a copy would take the longer the larger the open projects are.
[[gnu::noinline]] int spawn(const char* program, char* const* arguments, const int* streams, volatile int& error) {
    const pid_t parent = ::getpid();
    const pid_t child = ::vfork();
    if (child < 0) error = errno;
    if (child != 0) return std::max(child, 0);
    if (::prctl(PR_SET_PDEATHSIG, SIGKILL) == 0 && ::getppid() == parent && ::dup2(streams[0], 0) >= 0 &&
        ::dup2(streams[1], 1) >= 0 && ::dup2(streams[2], 2) >= 0) {
        ::close_range(3, ~0U, 0);  // it must hold none of the editor's locks
        ::execv(program, arguments);
    }
    error = errno;
    ::_exit(127);
}

}  // namespace

ChildProcess::ChildProcess(const std::vector<std::string>& command) {
    std::vector<char*> arguments;
    for (const std::string& word : command) arguments.push_back(const_cast<char*>(word.c_str()));
    arguments.push_back(nullptr);
    const std::string program = located(command.at(0));

    // The input is a socket, since writing to a pipe whose reader has died would end the editor.
    int in[2] = {-1, -1}, out[2] = {-1, -1}, err[2] = {-1, -1};
    const bool isWired = ::socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, in) == 0 &&
                         ::pipe2(out, O_CLOEXEC) == 0 && ::pipe2(err, O_CLOEXEC) == 0;
    volatile int error = isWired ? 0 : errno;
    input_ = in[0], output_ = out[0], errors_ = err[0];
    int theirs[] = {in[1], out[1], err[1]};
    if (isWired) {
        for (const int ours : {output_, errors_}) ::fcntl(ours, F_SETFL, O_NONBLOCK);
        ::fcntl(output_, F_SETPIPE_SZ, kRoomInPipe);
        id_ = spawn(program.c_str(), arguments.data(), theirs, error);
    }
    for (int& descriptor : theirs) closeOnce(descriptor);
    startError_ = error;
    if (startError_ != 0) kill();
}

ChildProcess::~ChildProcess() {
    kill();
    for (int* descriptor : {&input_, &output_, &errors_}) closeOnce(*descriptor);
}

std::string ChildProcess::read(std::size_t most) {
    hearComplaints();
    std::string bytes;
    std::array<char, kBlock> block;
    while (!outputEnded_ && bytes.size() < most) {
        const ssize_t got = ::read(output_, block.data(), std::min(block.size(), most - bytes.size()));
        outputEnded_ = got == 0;
        if (got <= 0) break;
        bytes.append(block.data(), got);
    }
    return bytes;
}

void ChildProcess::hearComplaints() {
    if (errors_ < 0) return;
    std::array<char, kBlock> block;
    const ssize_t got = ::read(errors_, block.data(), block.size());
    if (got == 0) closeOnce(errors_);
    if (got > 0) complaints_.append(block.data(), std::min<std::size_t>(got, kMostComplaints - complaints_.size()));
}

void ChildProcess::wait(std::chrono::milliseconds longest) {
    using Clock = std::chrono::steady_clock;
    const Clock::time_point end = Clock::now() + longest;
    for (int left = 1; left > 0 && !hasEnded();) {
        left = std::max<int>(std::chrono::ceil<std::chrono::milliseconds>(end - Clock::now()).count(), 0);
        // Once the output is closed, nothing wakes us at the program's end.
        pollfd pipes[] = {{outputEnded_ ? -1 : output_, POLLIN, 0}, {errors_, POLLIN, 0}};
        ::poll(pipes, 2, outputEnded_ ? std::min(left, 1) : left);
        if (pipes[0].revents & POLLIN) return;
        if (pipes[0].revents & POLLHUP) outputEnded_ = true;
    }
}

bool ChildProcess::write(std::string_view bytes) {
    return ::send(input_, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT) == std::ssize(bytes);
}

void ChildProcess::closeInput() {
    closeOnce(input_);
}

bool ChildProcess::hasEnded() {
    const bool ended = outputEnded_ && reap();
    hearComplaints();
    return ended;
}

bool ChildProcess::reap() {
    if (id_ == 0) return true;
    int status = 0;
    const pid_t found = ::waitpid(id_, &status, WNOHANG);
    if (found == 0) return false;
    if (found > 0 && WIFEXITED(status) && startError_ == 0) exitCode_ = WEXITSTATUS(status);
    id_ = 0;
    return true;
}

void ChildProcess::kill() {
    outputEnded_ = true;
    if (id_ == 0) return;
    ::kill(id_, SIGKILL);
    for (int tries = 0; tries < kPatience && !reap(); ++tries) ::usleep(1000);
    // It hangs in a disk that does not answer, and will do nothing more when it wakes.
    if (id_ != 0) std::thread([id = std::exchange(id_, 0)] { ::waitpid(id, nullptr, 0); }).detach();
}
