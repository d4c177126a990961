# Most of a file's compile time goes into its headers, so the files of a folder are compiled as one unit.

# The files that match patterns, in all folders below theirs, as paths from the repository's root.
function(find_files result)
  list(TRANSFORM ARGN PREPEND ${CMAKE_SOURCE_DIR}/)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
  set(${result} ${files} PARENT_SCOPE)
endfunction()

# Writes the unit of these sources. CMake's own would name them by whole paths, which no other checkout finds in ccache.
function(unit result name)
  list(TRANSFORM ARGN REPLACE "(.+)" "#include \"\\1\"\n")
  string(JOIN "" text ${ARGN})
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/units/${name}.cpp CONTENT "${text}" @ONLY)
  set(${result} ${CMAKE_BINARY_DIR}/units/${name}.cpp PARENT_SCOPE)
endfunction()

# folder_units(result FOLDER [EXCEPT regex]): a unit for the folder and one for each below it.
function(folder_units result root)
  cmake_parse_arguments(PARSE_ARGV 2 arg "" EXCEPT "")
  find_files(sources ${root}/*.cpp)
  if(arg_EXCEPT)
    list(FILTER sources EXCLUDE REGEX "${arg_EXCEPT}")
  endif()
  list(TRANSFORM sources REPLACE "/[^/]+$" "" OUTPUT_VARIABLE folders)
  list(REMOVE_DUPLICATES folders)
  set(units "")
  foreach(folder ${folders})
    set(own ${sources})
    list(FILTER own INCLUDE REGEX "^${folder}/[^/]+$")
    unit(file ${folder} ${own})
    list(APPEND units ${file})
  endforeach()
  set(${result} ${units} PARENT_SCOPE)
endfunction()

# An object library, so that what registers itself is never dropped by the linker. It is built when a program needs it.
function(objects name headers)
  add_library(${name} OBJECT EXCLUDE_FROM_ALL ${ARGN})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC PkgConfig::DEPS box2d::box2d Threads::Threads)
  if(NOT name STREQUAL headers)
    target_precompile_headers(${name} REUSE_FROM ${headers})
  endif()
endfunction()

# A set of headers that is compiled once, for all `objects` that name it.
function(precompile name)
  unit(nothing ${name})
  objects(${name} ${name} ${nothing})
  list(TRANSFORM ARGN REPLACE "(.+)" "<\\1>")
  target_precompile_headers(${name} PRIVATE ${ARGN})
  set_target_properties(${name} PROPERTIES
                        CXX_COMPILER_LAUNCHER "${CMAKE_SOURCE_DIR}/cmake/sum_headers;${CMAKE_CXX_COMPILER_LAUNCHER}")
endfunction()

set(STANDARD_HEADERS algorithm array charconv cmath coroutine cstdint filesystem functional map memory numeric
    optional set span string string_view unordered_map utility variant vector)
# What nearly every game includes anyway.
set(GAME_HEADERS ${STANDARD_HEADERS} engine/core/random.h engine/data/settings.h engine/scene/stage.h engine/sound/sound.h
    platform/gameframework/shell.h platform/look/scenery.h)
precompile(standard-headers ${STANDARD_HEADERS})
precompile(game-headers ${GAME_HEADERS})

function(layer name)
  objects(${name} standard-headers ${ARGN})
endfunction()
