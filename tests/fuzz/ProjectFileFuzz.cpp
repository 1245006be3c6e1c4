// Any bytes opened as a project file: refused as damaged, or read, repaired, and saved without loss. The first files
// are made projects of all versions.
#include <sanitizer/allocator_interface.h>

#include <cstdint>
#include <cstdlib>

#include "document/ProjectFile.h"
#include "document/Repair.h"

namespace {

std::size_t mostMemory = 0;

// A short file must not ask for much memory, whatever its counts say.
void watch(const volatile void*, std::size_t size) {
    if (mostMemory != 0 && size > mostMemory) std::abort();
}

void open(std::string_view bytes) {
    Project project;
    try {
        project = readProject(bytes, {});
        RepairArraysAfterLoad(project);
    } catch (const DamagedFile&) {
        return;
    } catch (const RuntimeError& error) {
        if (error.number() != errors::kOutsideList) std::abort();
        return;
    }
    ArrayTest(project);
    if (RepairArraysAfterLoad(project) || ArrayTest(project)) std::abort();

    const std::string saved = writeProject(project, kFormat64);
    const Project again = readProject(saved, {});
    if (writeProject(again, kFormat64) != saved) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    __sanitizer_install_malloc_and_free_hooks(watch, [](const volatile void*) {});
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    mostMemory = 100'000 + 100 * size;
    open({reinterpret_cast<const char*>(data), size});
    mostMemory = 0;
    return 0;
}
