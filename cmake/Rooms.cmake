# A room is a folder of the source tree. Its core half (plain C++) becomes the library brisa_<room>, its windows become
# brisa_<room>_windows. Files are found by themselves: a new file needs no line here.

set(BRISA_CORE_ROOMS "" CACHE INTERNAL "core rooms declared so far")
set(BRISA_WINDOW_ROOMS "" CACHE INTERNAL "window rooms declared so far")
add_library(brisa_core INTERFACE)

# brisa_core_room(<folder> [SHARED]): the files of the folder and of its subfolders but windows/, which see the rooms
# before it. Each subfolder of platform/ is a target of its own.
function(brisa_core_room room)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${room}/*.cpp)
  list(FILTER files EXCLUDE REGEX "/windows/|^platform/.*/|^shell/main.cpp$")
  if(NOT files)
    return()
  endif()
  set(kind STATIC)
  if("SHARED" IN_LIST ARGN)
    set(kind SHARED)
  endif()
  add_library(brisa_${room} ${kind} ${files})
  set_target_properties(brisa_${room} PROPERTIES AUTOMOC OFF)
  target_include_directories(brisa_${room} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(brisa_${room} PUBLIC ${BRISA_CORE_ROOMS})
  target_link_libraries(brisa_core INTERFACE brisa_${room})
  set(BRISA_CORE_ROOMS ${BRISA_CORE_ROOMS} brisa_${room} CACHE INTERNAL "")
endfunction()

# Runs moc again when a target has other files than before: by itself it overlooks new ones.
function(brisa_moc target)
  if(NOT "${ARGN}" STREQUAL "${BRISA_FILES_OF_${target}}")
    file(REMOVE ${CMAKE_CURRENT_BINARY_DIR}/${target}_autogen/timestamp)
    set(BRISA_FILES_OF_${target} "${ARGN}" CACHE INTERNAL "")
  endif()
endfunction()

# brisa_window_room(<room> <subfolder> [SHARED]): the half of a room that sees Qt.
function(brisa_window_room room subfolder)
  set(folder ${CMAKE_SOURCE_DIR}/${room}/${subfolder})
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h ${folder}/*.qrc)
  if(NOT files MATCHES "\\.cpp")
    return()
  endif()
  set(kind STATIC)
  if("SHARED" IN_LIST ARGN)
    set(kind SHARED)
  endif()
  set(target brisa_${room}_windows)
  add_library(${target} ${kind} ${files})
  set_target_properties(${target} PROPERTIES AUTORCC ON)
  brisa_moc(${target} ${files})
  # A shared library of controls sees the layer only, never the program's rooms.
  if(kind STREQUAL SHARED)
    target_link_libraries(${target} PUBLIC brisa_platform Qt6::Widgets ${BRISA_WINDOW_ROOMS})
  else()
    target_link_libraries(${target} PUBLIC brisa_core Qt6::Widgets ${BRISA_WINDOW_ROOMS})
  endif()
  set(BRISA_WINDOW_ROOMS ${BRISA_WINDOW_ROOMS} ${target} CACHE INTERNAL "")
  if(NOT TARGET brisa_windows)
    add_library(brisa_windows INTERFACE)
  endif()
  target_link_libraries(brisa_windows INTERFACE ${target})
endfunction()

# brisa_loaded_library(<name> <libraries>...): platform/<name>/, the layer over a library that is too heavy for the start.
# Nothing links it: ui::loaded (platform/ui/LoadedLibrary.h) brings it in when it is first needed.
function(brisa_loaded_library name)
  file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/platform/${name}/*.cpp ${CMAKE_SOURCE_DIR}/platform/${name}/*.h)
  add_library(brisa_${name} MODULE ${files})
  brisa_moc(brisa_${name} ${files})
  target_link_libraries(brisa_${name} PRIVATE brisa_platform_windows ${ARGN})
  add_dependencies(brisa_windows brisa_${name})
  install(TARGETS brisa_${name} LIBRARY DESTINATION lib/brisa)
endfunction()
