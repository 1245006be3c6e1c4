#include "platform/listener/Server.h"

#include <cstdlib>

void giveUp() {
    std::_Exit(1);
}

Server::Server() : loop_(pa_mainloop_new()), context_(pa_context_new(&events(), "Brisa")) {
    if (!context_ || pa_context_connect(context_, nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr) < 0) giveUp();
    runUntil([this] { return !PA_CONTEXT_IS_GOOD(state()) || state() == PA_CONTEXT_READY; });
    if (state() != PA_CONTEXT_READY) giveUp();
}

void Server::runUntil(const std::function<bool()>& condition) {
    while (!condition()) {
        if (pa_mainloop_iterate(loop_, 1, nullptr) < 0) giveUp();
    }
}

void Server::finish(pa_operation* request) {
    if (!request) giveUp();
    runUntil([request] { return pa_operation_get_state(request) != PA_OPERATION_RUNNING; });
    if (pa_operation_get_state(request) != PA_OPERATION_DONE) giveUp();
    pa_operation_unref(request);
}

void Server::demandSuccess(pa_context*, int success, void*) {
    if (!success) giveUp();
}
