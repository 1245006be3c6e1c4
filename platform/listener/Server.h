// The listening program's connection to the sound server.
#pragma once

#include <pulse/pulseaudio.h>

#include <functional>

// Whatever fails ends the program: the editor hears of it by the exit code, or by the end of the samples.
[[noreturn]] void giveUp();

// Lives as long as the program. It starts no server.
class Server {
  public:
    Server();
    Server(const Server&) = delete;

    pa_context* context() const { return context_; }
    pa_mainloop_api& events() const { return *pa_mainloop_get_api(loop_); }

    void runUntil(const std::function<bool()>& condition);
    // Waits for the server's answer to a request.
    void finish(pa_operation* request);
    // The callback for a request that must succeed.
    static void demandSuccess(pa_context*, int success, void*);

  private:
    pa_context_state_t state() const { return pa_context_get_state(context_); }

    pa_mainloop* const loop_;
    pa_context* const context_;
};
