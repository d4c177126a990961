# A picture pack: the icons that icons.txt lists, out of icons/ here, and the drawings in art/.
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)
add_executable(bake_pictures pictures/bake_pictures.cpp pictures/sources.cpp)
target_include_directories(bake_pictures PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(bake_pictures PRIVATE PkgConfig::RSVG PkgConfig::DEPS Threads::Threads)

function(bake_pictures result from to)
  file(GLOB list CONFIGURE_DEPENDS ${from}/icons.tx[t])
  file(GLOB_RECURSE art CONFIGURE_DEPENDS ${from}/art/*)
  set(${result} "" PARENT_SCOPE)
  if(NOT list AND NOT art)
    file(REMOVE ${to}/pictures.pack)
    return()
  endif()
  # Changes when a drawing is renamed or removed, which no file's time tells.
  file(CONFIGURE OUTPUT ${to}/pictures.sources CONTENT "${list};${art}" @ONLY)
  add_custom_command(
    OUTPUT ${to}/pictures.pack
    COMMAND bake_pictures ${from} ${CMAKE_SOURCE_DIR}/tools/pictures/icons ${to}/pictures.pack
    DEPENDS bake_pictures ${to}/pictures.sources ${list} ${art}
    COMMENT "Baking the pictures of ${from}"
    VERBATIM)
  set(${result} ${to}/pictures.pack PARENT_SCOPE)
endfunction()
