// The libraries that are too heavy for the start of the program. They lie beside it and come in when first needed.
#pragma once

#include <string>
#include <string_view>

namespace ui {

// The machine's path of a file that lies beside the program's libraries.
std::string besideLibraries(std::string_view name);

// The address of an extern "C" function of the library that is built from platform/<library>/. Raises error 999, with
// the machine's reason, when it cannot be loaded.
void (*loadedAddress(std::string_view library, const char* function))();

// The same with its type: loaded<decltype(makeBrowser)>("browser", "makeBrowser")().
template <class Function>
Function* loaded(std::string_view library, const char* function) {
    return reinterpret_cast<Function*>(loadedAddress(library, function));
}

}  // namespace ui
