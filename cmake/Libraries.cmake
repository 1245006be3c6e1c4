# The outside libraries that more than one target may call.
find_package(Threads REQUIRED)
find_package(ZLIB REQUIRED)
