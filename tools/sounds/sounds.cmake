# Sounds and music, played from their recipes; one file each.
pkg_check_modules(ENCODERS REQUIRED IMPORTED_TARGET flac vorbisenc vorbisfile vorbis ogg)
add_executable(bake_sounds sounds/bake_sounds.cpp sounds/instruments.cpp sounds/loop_file.cpp sounds/recipe.cpp
               ${CMAKE_SOURCE_DIR}/engine/sound/loudness.cpp)
target_include_directories(bake_sounds PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(bake_sounds PRIVATE PkgConfig::ENCODERS)

function(bake_recipes result from to extension)
  file(GLOB_RECURSE names CONFIGURE_DEPENDS RELATIVE ${from} ${from}/*.txt)
  list(TRANSFORM names REPLACE "\\.txt$" "")
  set(all "")
  foreach(name ${names})
    set(baked ${to}/${name}.${extension})
    add_custom_command(
      OUTPUT ${baked}
      COMMAND ${CMAKE_CURRENT_SOURCE_DIR}/sounds/bake_once $<TARGET_FILE:bake_sounds> ${from}/${name}.txt ${baked}
      DEPENDS bake_sounds ${from}/${name}.txt
      COMMENT "Playing ${from}/${name}"
      VERBATIM)
    list(APPEND all ${baked})
  endforeach()
  set(${result} ${all} PARENT_SCOPE)

  file(GLOB_RECURSE there RELATIVE ${to} ${to}/*)
  foreach(file ${there})
    string(REGEX REPLACE "(\\.[0-9]+)?\\.${extension}$" "" name ${file})
    if(NOT name IN_LIST names)
      file(REMOVE ${to}/${file})
    endif()
  endforeach()
endfunction()
