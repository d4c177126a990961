# A picture pack: the icons that icons.txt lists, from sets on npm, and the drawings in art/.
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)
add_executable(bake_pictures pictures/bake_pictures.cpp pictures/sources.cpp)
target_include_directories(bake_pictures PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(bake_pictures PRIVATE PkgConfig::RSVG PkgConfig::DEPS Threads::Threads)

set(ICON_SETS ${CMAKE_BINARY_DIR}/icons)
add_custom_command(
  OUTPUT ${ICON_SETS}.linked
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/pictures/icon_sets ${ICON_SETS}
  COMMAND ${CMAKE_COMMAND} -E touch ${ICON_SETS}.linked
  DEPENDS pictures/package-lock.json
  COMMENT "Installing the icon sets")
add_custom_target(icon-sets DEPENDS ${ICON_SETS}.linked)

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
    COMMAND bake_pictures ${from} ${ICON_SETS}/node_modules/@iconify-json ${to}/pictures.pack
    DEPENDS bake_pictures ${ICON_SETS}.linked ${to}/pictures.sources ${list} ${art}
    COMMENT "Baking the pictures of ${from}")
  set(${result} ${to}/pictures.pack PARENT_SCOPE)
endfunction()
