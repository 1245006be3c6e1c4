# The folder that the installed program reads, in the build folder: the plain files of installation/, the scripts and
# sheets of runtime/, and the pictures that are rendered from installation/art, as its table pictures.txt lists them.
set(BRISA_INSTALLATION ${CMAKE_BINARY_DIR}/installation)
set(art ${CMAKE_SOURCE_DIR}/installation/art)
set(installed "")
set(compiled_in "")

file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/installation ${CMAKE_SOURCE_DIR}/installation/*)
list(FILTER files EXCLUDE REGEX "^art/")
foreach(file ${files})
  add_custom_command(OUTPUT ${BRISA_INSTALLATION}/${file} DEPENDS ${CMAKE_SOURCE_DIR}/installation/${file}
                     COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/installation/${file} ${BRISA_INSTALLATION}/${file})
  list(APPEND installed ${BRISA_INSTALLATION}/${file})
endforeach()

include(${CMAKE_CURRENT_LIST_DIR}/Runtime.cmake)
brisa_runtime(published.txt ${BRISA_INSTALLATION}/Resources/js installed)
brisa_runtime(classic/published.txt ${BRISA_INSTALLATION}/Resources/classic installed)
brisa_runtime(accessible/published.txt ${BRISA_INSTALLATION}/Resources/accessible installed)

# The published schema files of SCORM packages are fetched once, like a library.
set(schemas LICENSE)
foreach(file imsmd_rootv1p2p1 imscp_rootv1p1p2 ims_xml adlcp_rootv1p2)
  list(APPEND schemas standard/${file}.xsd oracle/${file}.xsd)
endforeach()
list(TRANSFORM schemas PREPEND ${BRISA_INSTALLATION}/schemas/)
add_custom_command(OUTPUT ${schemas} VERBATIM DEPENDS ${CMAKE_SOURCE_DIR}/tools/schemas ${CMAKE_SOURCE_DIR}/tools/npm-package.js
                   COMMAND ${CMAKE_SOURCE_DIR}/tools/schemas ${CMAKE_BINARY_DIR}/downloads ${BRISA_INSTALLATION}/schemas)
list(APPEND installed ${schemas})

# So is the emulator that plays Flash films. It lies apart from the scripts that every course gets.
set(ruffle ruffle.js core.ruffle.c80159b526e567babaf5.js 826bb0938097485a2c9d.wasm.js LICENSE_MIT LICENSE_APACHE)
list(TRANSFORM ruffle PREPEND ${BRISA_INSTALLATION}/Resources/ruffle/)
add_custom_command(OUTPUT ${ruffle} VERBATIM DEPENDS ${CMAKE_SOURCE_DIR}/tools/ruffle ${CMAKE_SOURCE_DIR}/tools/npm-package.js
                   COMMAND ${CMAKE_SOURCE_DIR}/tools/ruffle ${CMAKE_BINARY_DIR}/downloads ${ruffle})
list(APPEND installed ${ruffle})
brisa_runtime(flash/published.txt ${BRISA_INSTALLATION}/Resources/ruffle installed)

function(brisa_picture target palette size source)
  add_custom_command(OUTPUT ${target} VERBATIM
                     DEPENDS ${art}/${source} ${art}/signs.svg ${art}/${palette} ${CMAKE_SOURCE_DIR}/tools/render-picture
                     COMMAND ${CMAKE_SOURCE_DIR}/tools/render-picture ${target} ${art}/${source} ${art}/${palette} ${size} ${ARGN})
endfunction()

file(GLOB designs CONFIGURE_DEPENDS RELATIVE ${art} ${art}/designs/*.txt)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${art}/pictures.txt)
file(STRINGS ${art}/pictures.txt rows REGEX "^[^#]")
foreach(row ${rows})
  separate_arguments(row UNIX_COMMAND "${row}")
  list(POP_FRONT row pattern size source)
  # "a[b]c" stands for "ac" and "abc"
  string(REGEX REPLACE "\\[.*\\]" "" names "${pattern}")
  if(pattern MATCHES "\\[")
    string(REGEX REPLACE "[][]" "" with "${pattern}")
    list(APPEND names ${with})
  endif()
  foreach(name ${names})
    if(name MATCHES "^:/pictures/(.*)\\.png$")
      foreach(scale "" "@2x")
        set(target ${CMAKE_BINARY_DIR}/pictures/${CMAKE_MATCH_1}${scale}.png)
        brisa_picture(${target} plain.txt ${size}${scale} ${source} ${row})
        list(APPEND compiled_in ${target})
      endforeach()
    elseif(name MATCHES "\\*")
      foreach(palette ${designs})
        get_filename_component(design ${palette} NAME_WE)
        string(REPLACE "*" ${design} target ${BRISA_INSTALLATION}/${name})
        brisa_picture(${target} ${palette} ${size} ${source} ${row})
        list(APPEND installed ${target})
      endforeach()
    else()
      brisa_picture(${BRISA_INSTALLATION}/${name} plain.txt ${size} ${source} ${row})
      list(APPEND installed ${BRISA_INSTALLATION}/${name})
    endif()
  endforeach()
endforeach()

# What a former run made and nothing names any more goes.
set(stale ${BRISA_INSTALLED_FILES})
list(REMOVE_ITEM stale ${installed} ${compiled_in})
if(stale)
  file(REMOVE ${stale})
endif()
set(BRISA_INSTALLED_FILES ${installed} ${compiled_in} CACHE INTERNAL "the files of the installation in the build folder")

add_custom_target(installation ALL DEPENDS ${installed} ${compiled_in})
if(TARGET brisa_platform_windows)
  qt_add_resources(brisa_platform_windows pictures PREFIX /pictures BASE ${CMAKE_BINARY_DIR}/pictures FILES ${compiled_in})
endif()
