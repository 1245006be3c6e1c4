#include "tests/support/Sources.h"

std::string inSources(const std::string& path) {
    return BRISA_SOURCE_DIR "/" + path;
}
