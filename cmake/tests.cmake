# One program for all tests. With the sanitizers there is also one for the engine's alone, which is built quicker;
# that is what ./test runs of them.
enable_testing()
include(GoogleTest)

function(test_program name)
  add_executable(${name} ${ARGN})
  target_link_libraries(${name} PRIVATE PkgConfig::HTTPLIB GTest::gtest GTest::gtest_main)
  target_compile_options(${name} PRIVATE -fpch-preprocess -O0)
  target_precompile_headers(${name} PRIVATE <gtest/gtest.h> ${STANDARD_HEADERS})
  string(SHA1 sum "gtest ${STANDARD_HEADERS} ${CMAKE_CXX_COMPILER_VERSION} ${CMAKE_BUILD_TYPE}")
  file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.gch.sum ${sum})
endfunction()

file(GLOB_RECURSE all_tests CONFIGURE_DEPENDS tests/*.cpp games/*_test.cpp)
only_chosen_games(all_tests "/games/[a-z]+/([^/]+)/")
test_program(tests ${all_tests})
target_link_libraries(tests PRIVATE ${LAYERS})
add_dependencies(tests pictures sounds orchard-web)
set(run_by_default tests)

if(SANITIZE)
  file(GLOB_RECURSE engine_tests CONFIGURE_DEPENDS tests/engine/*.cpp)
  test_program(engine-tests ${engine_tests})
  target_link_libraries(engine-tests PRIVATE engine)
  add_dependencies(engine-tests pictures sounds)
  set(run_by_default engine-tests)
endif()

gtest_discover_tests(${run_by_default} DISCOVERY_MODE PRE_TEST WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} PROPERTIES TIMEOUT 300)
