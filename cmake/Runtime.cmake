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
    # As TypeScript, fields of a class become assignments. Else esbuild adds helpers, whose names a page may use too.
    string(REPLACE "js" "ts" loader ${language})
    set(minify "")
    if(NOT BRISA_PLAIN_SCRIPTS)
      set(minify | ${ESBUILD} --minify --target=chrome73,firefox78,safari12 --charset=ascii --loader=${loader}
                 [[--tsconfig-raw={"compilerOptions":{"useDefineForClassFields":false}}]] --log-level=warning
                 --sourcefile=${name})
    endif()
    add_custom_command(OUTPUT ${folder}/${name} VERBATIM DEPENDS ${sources}
                       COMMAND ${CMAKE_COMMAND} -E cat ${sources} ${minify} > ${folder}/${name})
    list(APPEND ${made} ${folder}/${name})
  endforeach()
  return(PROPAGATE ${made})
endfunction()
