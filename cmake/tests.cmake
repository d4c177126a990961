# `tests` holds all tests. `test-<code>` holds one game with its own tests and those that every game must pass.
enable_testing()
include(GoogleTest)

function(compile_as_test name)
  target_link_libraries(${name} PUBLIC PkgConfig::HTTPLIB GTest::gtest)
  target_compile_options(${name} PRIVATE -O0)
endfunction()

precompile(test-headers ${GAME_HEADERS} tests/games/play_test.h)
compile_as_test(test-headers)

function(test_objects name)
  objects(${name} test-headers ${ARGN})
  compile_as_test(${name})
endfunction()

function(test_program name)
  add_executable(${name} ${ARGN})
  target_link_libraries(${name} PRIVATE test-support engine platform server play GTest::gtest_main)
  target_link_libraries(${name} PRIVATE every-game-tests)
  add_dependencies(${name} orchard-web)
endfunction()

# What lies in tests/ and is no *_test.cpp serves all of them.
find_files(support tests/*.cpp)
list(FILTER support EXCLUDE REGEX "_test\\.cpp$|^tests/scenes/")
unit(file tests/support ${support})
test_objects(test-support ${file})
list(JOIN support "|" support)

folder_units(sources tests/games EXCEPT "${support}")
folder_units(rows tests/catalogue)
test_objects(every-game-tests ${sources} ${rows})
folder_units(sources tests EXCEPT "${support}|^tests/(catalogue|games|scenes)/")
test_objects(shared-tests ${sources})

foreach(code ${GAMES})
  if(${code}_tests)
    unit(file ${${code}_folder}/tests ${${code}_tests})
    test_objects(${code}-tests ${file})
  endif()
  test_program(test-${code} EXCLUDE_FROM_ALL)
  link_games(test-${code} PARTS game player tests GAMES ${code})
endforeach()

# What tools/new_game copies has to compile.
find_files(first_game tools/first_game/*.cpp)
unit(file tools/first_game ${first_game})
test_objects(first-game ${file})

test_program(tests)
add_dependencies(tests first-game)
target_link_libraries(tests PRIVATE shared-tests test-scenes)
link_games(tests PARTS game player tests GAMES ${CHOSEN_GAMES})
# Only what hangs runs into these limits: a busy machine is several times slower.
gtest_discover_tests(tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
                     TEST_FILTER -Climb.* PROPERTIES TIMEOUT 600)
# The longest test starts first, and the others run beside it.
add_test(NAME Climb COMMAND tests --gtest_filter=Climb.* WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
set_tests_properties(Climb PROPERTIES COST 1000 TIMEOUT 3600 SKIP_REGULAR_EXPRESSION "\\[  SKIPPED \\]")
