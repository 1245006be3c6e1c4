#include "platform/ui/LoadedLibrary.h"

#include <dlfcn.h>

#include <filesystem>
#include <string>

#include "platform/Errors.h"
#include "platform/Text.h"

namespace {

// Of the library that holds this code: the program, its tests and its benchmarks lie in different folders.
std::filesystem::path ownFolder() {
    Dl_info own{};
    dladdr(reinterpret_cast<void*>(&ownFolder), &own);
    return std::filesystem::path(own.dli_fname).parent_path();
}

}  // namespace

std::string ui::besideLibraries(std::string_view name) {
    return ownFolder() / name;
}

void (*ui::loadedAddress(std::string_view library, const char* function))() {
    const std::filesystem::path file = ownFolder() / ("libbrisa_" + std::string(library) + ".so");
    void* const handle = dlopen(file.c_str(), RTLD_LAZY);
    void* const address = handle ? dlsym(handle, function) : nullptr;
    if (!address) throw RuntimeError(errors::kOwnText, text::fromUtf8(dlerror()));
    return reinterpret_cast<void (*)()>(address);
}
