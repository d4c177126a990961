# Makes the level files again: ninja levels, then build/dev/tools/levels cf otd in the repository's folder.
file(GLOB_RECURSE level_tool CONFIGURE_DEPENDS levels/*.cpp)
file(GLOB level_rules CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/games/*/*/rules.cpp
     ${CMAKE_SOURCE_DIR}/games/eliminate/tbp/board.cpp ${CMAKE_SOURCE_DIR}/games/eliminate/tbp/level.cpp)
add_executable(levels EXCLUDE_FROM_ALL ${level_tool} ${level_rules})
target_include_directories(levels PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(levels PRIVATE engine)
