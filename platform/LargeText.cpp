#include "platform/LargeText.h"

#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>

void reserveLarge(std::string& text, std::size_t size) {
    text.reserve(size);
    constexpr std::size_t kWorthIt = 4 << 20;
    if (size < kWorthIt) return;
    const auto page = static_cast<std::uintptr_t>(::sysconf(_SC_PAGESIZE));
    const auto start = reinterpret_cast<std::uintptr_t>(text.data());
    const std::uintptr_t first = (start + page - 1) / page * page;
    // Only advice: without large pages the room is there all the same.
    ::madvise(reinterpret_cast<void*>(first), (start + size - first) / page * page, MADV_HUGEPAGE);
}
