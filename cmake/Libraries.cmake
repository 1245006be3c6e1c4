# The outside libraries, and the layers over them.
find_package(Threads REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(ZLIB REQUIRED)
foreach(library libzip hunspell soxr lcms2 libjpeg)
  pkg_check_modules(${library} REQUIRED IMPORTED_TARGET ${library})
endforeach()
find_library(LAME_LIBRARY mp3lame REQUIRED)  # some distributions have no file for pkg-config

# brisa_layer(<name> <libraries>...): platform/<name>/, which few rooms need. It is a target of its own, brisa_<name>.
function(brisa_layer name)
  file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/platform/${name}/*.cpp)
  add_library(brisa_${name} STATIC ${files})
  set_target_properties(brisa_${name} PROPERTIES AUTOMOC OFF)
  target_link_libraries(brisa_${name} PUBLIC brisa_platform PRIVATE ${ARGN})
endfunction()

brisa_layer(zip PkgConfig::libzip)
brisa_layer(docx brisa_zip)
brisa_layer(spelling PkgConfig::hunspell)
brisa_layer(encoders PkgConfig::soxr ${LAME_LIBRARY})
brisa_layer(cmyk PkgConfig::lcms2 PkgConfig::libjpeg)
