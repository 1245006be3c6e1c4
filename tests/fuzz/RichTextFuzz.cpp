// Any bytes read as rich text; and what was read must be written in a form that comes back byte for byte.
#include <cstdint>
#include <cstdlib>

#include "platform/rtf/RichText.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const RichText text = RichText::fromRtf({reinterpret_cast<const char*>(data), size});
    const std::string rtf = text.toRtf();
    if (RichText::fromRtf(rtf).toRtf() != rtf) std::abort();
    return 0;
}
