// Starts the tests of the core: no window, no screen.
#include <gtest/gtest.h>

#include "editor/project/Converting.h"

int main(int argc, char** argv) {
    webConverter.reset();  // a test of web copies brings its own
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
