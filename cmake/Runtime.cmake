# The scripts and sheets of a course, in the installation: each is joined from the files of runtime/ that the table
# of its design lists for it, and minified. They are not bundled, since pages call the names at their top level.
find_program(ESBUILD esbuild REQUIRED)

# Appends the files that it makes to the list of the given name.
function(brisa_runtime listing folder made)
  set(runtime ${CMAKE_SOURCE_DIR}/runtime)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${runtime}/${listing})
  file(READ ${runtime}/${listing} table)
  string(REGEX REPLACE "#[^\n]*" "" table "${table}")
  string(REPLACE "\n " " " table "${table}")
  string(REGEX MATCHALL "[^\n]+" rows "${table}")
  foreach(row ${rows})
    separate_arguments(sources UNIX_COMMAND "${row}")
    list(POP_FRONT sources name)
    list(TRANSFORM sources PREPEND ${runtime}/)
    string(REGEX MATCH "[a-z]+$" language ${name})
    set(minify "")
    if(NOT BRISA_PLAIN_SCRIPTS)
      set(minify | ${ESBUILD} --minify --target=chrome102 --charset=ascii --loader=${language} --log-level=warning
                 --sourcefile=${name})
    endif()
    add_custom_command(OUTPUT ${folder}/${name} VERBATIM DEPENDS ${sources}
                       COMMAND ${CMAKE_COMMAND} -E cat ${sources} ${minify} > ${folder}/${name})
    list(APPEND ${made} ${folder}/${name})
  endforeach()
  return(PROPAGATE ${made})
endfunction()
