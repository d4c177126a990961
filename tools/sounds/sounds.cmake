# Sounds and music, played from the recipes in assets/sounds and assets/music; one file each.
pkg_check_modules(VORBIS REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
add_executable(bake_sounds sounds/bake_sounds.cpp sounds/instruments.cpp sounds/recipe.cpp)
target_include_directories(bake_sounds PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(bake_sounds PRIVATE -O2 -fno-sanitize=all)
target_link_options(bake_sounds PRIVATE -fno-sanitize=all)
target_link_libraries(bake_sounds PRIVATE PkgConfig::VORBIS)

function(bake_recipes folder extension)
  file(MAKE_DIRECTORY ${BAKED_ASSETS}/${folder})
  file(GLOB recipes CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/${folder}/*.txt)
  foreach(recipe ${recipes})
    cmake_path(GET recipe STEM name)
    set(baked ${BAKED_ASSETS}/${folder}/${name}.${extension})
    set(bake $<TARGET_FILE:bake_sounds> ${recipe} ${baked})
    if(folder STREQUAL music)  # an effect is quick, and has a file for each chain step, which the store wouldn't keep
      list(PREPEND bake ${CMAKE_CURRENT_SOURCE_DIR}/bake_once ${baked} $<TARGET_FILE:bake_sounds> ${recipe} --)
    endif()
    add_custom_command(
      OUTPUT ${baked}
      COMMAND ${bake}
      DEPENDS bake_sounds ${recipe}
      COMMENT "Playing ${folder}/${name}")
    list(APPEND all ${baked})
  endforeach()
  set(BAKED_SOUNDS ${BAKED_SOUNDS} ${all} PARENT_SCOPE)
endfunction()
bake_recipes(sounds wav)
bake_recipes(music ogg)
add_custom_target(sounds ALL DEPENDS ${BAKED_SOUNDS})
