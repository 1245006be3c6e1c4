#include "platform/listener/Capture.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdint>
#include <optional>
#include <string>

namespace {

constexpr pa_usec_t kFragment = 25 * PA_USEC_PER_MSEC;

// The output never holds the program up: while the editor is busy, the sound waits here.
class Output {
  public:
    explicit Output(pa_mainloop_api& events) : events_(events) {
        ::fcntl(STDOUT_FILENO, F_SETFL, O_NONBLOCK);
        const auto writable = [](pa_mainloop_api*, pa_io_event*, int, pa_io_event_flags_t flags, void* output) {
            if (flags & (PA_IO_EVENT_HANGUP | PA_IO_EVENT_ERROR)) giveUp();
            static_cast<Output*>(output)->add({});
        };
        watch_ = events.io_new(&events, STDOUT_FILENO, PA_IO_EVENT_NULL, writable, this);
    }

    void add(std::string_view bytes) {
        waiting_ += bytes;
        const ssize_t written = ::write(STDOUT_FILENO, waiting_.data(), waiting_.size());
        if (written < 0 && errno != EAGAIN && errno != EINTR) giveUp();
        if (written > 0) waiting_.erase(0, static_cast<std::size_t>(written));
        events_.io_enable(watch_, waiting_.empty() ? PA_IO_EVENT_NULL : PA_IO_EVENT_OUTPUT);
    }
    bool isDone() const { return waiting_.empty(); }

  private:
    pa_mainloop_api& events_;
    pa_io_event* watch_;
    std::string waiting_;
};

class Capture {
  public:
    Capture(Server& server, const char* source, const pa_sample_spec& format)
        : server_(server),
          format_(format),
          stream_(pa_stream_new(server.context(), "Narration", &format, nullptr)),
          output_(server.events()) {
        constexpr auto kLargest = static_cast<std::uint32_t>(-1);
        const pa_buffer_attr buffer{.maxlength = kLargest, .fragsize = static_cast<std::uint32_t>(bytesOf(kFragment))};
        // Else the server would go on with another source when this one is pulled: the loudspeakers, say.
        const auto flags = static_cast<pa_stream_flags_t>(PA_STREAM_DONT_MOVE | PA_STREAM_ADJUST_LATENCY);
        if (!stream_ || pa_stream_connect_record(stream_, source, &buffer, flags) < 0) giveUp();
        server.runUntil([this] { return pa_stream_get_state(stream_) != PA_STREAM_CREATING; });
        if (!isAlive()) giveUp();
        output_.add("\n");
        pa_stream_set_read_callback(
            stream_, [](pa_stream*, std::size_t, void* capture) { static_cast<Capture*>(capture)->take(); }, this);
        take();
    }

    bool run() {
        const auto inputEnded = [](pa_mainloop_api* events, pa_io_event* watch, int, pa_io_event_flags_t, void* self) {
            events->io_free(watch);
            static_cast<Capture*>(self)->findEnd();
        };
        server_.events().io_new(&server_.events(), STDIN_FILENO, PA_IO_EVENT_INPUT, inputEnded, this);
        server_.runUntil([this] { return !isAlive() || isComplete(); });
        pa_stream_set_read_callback(stream_, nullptr, nullptr);
        server_.runUntil([this] { return output_.isDone(); });
        return isComplete();
    }

  private:
    bool isAlive() const { return pa_stream_get_state(stream_) == PA_STREAM_READY; }
    bool isComplete() const { return end_ && taken_ >= *end_; }
    std::int64_t bytesOf(pa_usec_t time) const {
        return static_cast<std::int64_t>(std::max(pa_usec_to_bytes(time, &format_), pa_frame_size(&format_)));
    }

    void take() {
        const void* bytes = nullptr;
        std::size_t length = 0;
        while (pa_stream_peek(stream_, &bytes, &length) == 0 && length > 0) {
            const std::string silence(bytes ? 0 : length, '\0');  // for a hole in the stream
            output_.add({bytes ? static_cast<const char*>(bytes) : silence.data(), length});
            taken_ += static_cast<std::int64_t>(length);
            pa_stream_drop(stream_);
        }
    }

    // The last word is still on its way: in the server's queue, and in the device.
    void findEnd() {
        const auto answered = [](pa_stream* stream, int success, void* capture) {
            auto& self = *static_cast<Capture*>(capture);
            const pa_timing_info* const now = success ? pa_stream_get_timing_info(stream) : nullptr;
            self.end_ = now ? now->write_index + self.bytesOf(now->source_usec + kFragment) : self.taken_;
        };
        if (!pa_stream_update_timing_info(stream_, answered, this)) end_ = taken_;
    }

    Server& server_;
    const pa_sample_spec format_;
    pa_stream* const stream_;
    Output output_;
    std::int64_t taken_ = 0;
    std::optional<std::int64_t> end_;  // the count of bytes at which the sound is complete
};

}  // namespace

bool capture(Server& server, const char* source, const pa_sample_spec& format) {
    return Capture(server, source, format).run();
}
