# The outside libraries that more than one target may call.
find_package(Threads REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(ZLIB REQUIRED)
pkg_check_modules(libzip REQUIRED IMPORTED_TARGET libzip)
pkg_check_modules(hunspell REQUIRED IMPORTED_TARGET hunspell)

# The layer over a library that few rooms need is a target of its own, and only they load it.
add_library(brisa_zip STATIC platform/zip/ZipArchive.cpp)
set_target_properties(brisa_zip PROPERTIES AUTOMOC OFF)
target_link_libraries(brisa_zip PUBLIC brisa_platform PRIVATE PkgConfig::libzip)

add_library(brisa_docx STATIC platform/docx/Document.cpp platform/docx/Markup.cpp platform/docx/Picture.cpp)
set_target_properties(brisa_docx PROPERTIES AUTOMOC OFF)
target_link_libraries(brisa_docx PUBLIC brisa_platform PRIVATE brisa_zip)
add_library(brisa_spelling STATIC platform/spelling/Dictionary.cpp platform/spelling/Speller.cpp platform/spelling/Words.cpp)
set_target_properties(brisa_spelling PROPERTIES AUTOMOC OFF)
target_link_libraries(brisa_spelling PUBLIC brisa_platform PRIVATE PkgConfig::hunspell)
# LAME comes without a file for pkg-config in some distributions.
pkg_check_modules(soxr REQUIRED IMPORTED_TARGET soxr)
find_library(LAME_LIBRARY mp3lame REQUIRED)
add_library(brisa_encoders STATIC platform/encoders/SoundConverter.cpp)
set_target_properties(brisa_encoders PROPERTIES AUTOMOC OFF)
target_link_libraries(brisa_encoders PUBLIC brisa_platform PRIVATE PkgConfig::soxr ${LAME_LIBRARY})
