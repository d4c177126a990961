# The picture pack: icon sets from npm, rasterised with our own art.

pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)
add_executable(bake_pictures pictures/bake_pictures.cpp)
target_include_directories(bake_pictures PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(bake_pictures PRIVATE -O2 -fno-sanitize=all)
target_link_options(bake_pictures PRIVATE -fno-sanitize=all)
target_link_libraries(bake_pictures PRIVATE PkgConfig::RSVG PkgConfig::DEPS Threads::Threads)

set(icon_sets ${CMAKE_BINARY_DIR}/icon_sets)
add_custom_command(
  OUTPUT ${icon_sets}/installed
  COMMAND ${CMAKE_COMMAND} -E make_directory ${icon_sets}
  COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_CURRENT_SOURCE_DIR}/pictures/package.json
          ${CMAKE_CURRENT_SOURCE_DIR}/pictures/package-lock.json ${icon_sets}
  COMMAND npm ci --prefix ${icon_sets} --prefer-offline --ignore-scripts --no-audit --no-fund --silent
  COMMAND ${CMAKE_COMMAND} -E touch ${icon_sets}/installed
  DEPENDS pictures/package.json pictures/package-lock.json
  COMMENT "Installing the icon sets")

file(GLOB picture_art CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/art/*)
add_custom_command(
  OUTPUT ${BAKED_ASSETS}/pictures.pack
  COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/bake_once ${BAKED_ASSETS}/pictures.pack
          $<TARGET_FILE:bake_pictures> ${CMAKE_SOURCE_DIR}/assets/icons.txt ${CMAKE_SOURCE_DIR}/assets/art
          ${CMAKE_CURRENT_SOURCE_DIR}/pictures/package-lock.json --
          $<TARGET_FILE:bake_pictures> ${CMAKE_SOURCE_DIR}/assets ${icon_sets}/node_modules/@iconify-json ${BAKED_ASSETS}/pictures.pack
  DEPENDS bake_pictures ${icon_sets}/installed ${CMAKE_SOURCE_DIR}/assets/icons.txt ${picture_art}
  COMMENT "Baking the pictures")
add_custom_target(pictures ALL DEPENDS ${BAKED_ASSETS}/pictures.pack)
