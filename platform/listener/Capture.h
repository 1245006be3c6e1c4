// Passes the sound of one source on to the program's output, until the program's input ends or the source goes.
#pragma once

#include "platform/listener/Server.h"

// A null source is the server's default one. False when the source was lost; what it gave before is written all the
// same.
[[nodiscard]] bool capture(Server& server, const char* source, const pa_sample_spec& format);
