# A layer is a folder under src/ with its tests, benchmarks and programs under the same name:
#   src/<name>/**.cpp    one library <name>
#   tests/<name>/**.cpp  one test program <name>-tests
#   bench/<name>/**.cpp  one benchmark program <name>-bench, in optimised builds
#   apps/<name>/*.cpp    one program for each file, with the file's name
#   fuzz/<name>/*.cpp    one fuzzer for each file, in builds with sanitizers; a test runs it for a short time
# CMake finds new files, so there are no lists of files.
#
# Screens, models and tables register themselves in files that no other file refers to. A linker would drop these files
# from a static library. So programs link whole layers, except the layers in TOOL_LAYERS.
set(TOOL_LAYERS sides datagen terminal bots)
function(link_layers target scope)
  foreach(library ${ARGN})
    if(TARGET ${library} AND NOT library IN_LIST TOOL_LAYERS)
      get_target_property(kind ${library} TYPE)
      if(kind STREQUAL STATIC_LIBRARY)
        set(library $<LINK_LIBRARY:WHOLE_ARCHIVE,${library}>)
      endif()
    endif()
    target_link_libraries(${target} ${scope} ${library})
  endforeach()
endfunction()

function(layer name)
  set(root ${PROJECT_SOURCE_DIR})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${root}/src/${name}/*.cpp)
  file(GLOB_RECURSE headers CONFIGURE_DEPENDS ${root}/src/${name}/*.h)
  if(sources)
    add_library(${name} STATIC ${sources} ${headers})
    set(scope PUBLIC)
  else()
    add_library(${name} INTERFACE)
    set(scope INTERFACE)
  endif()
  target_include_directories(${name} ${scope} ${root}/src)
  link_layers(${name} ${scope} ${ARGN})

  file(GLOB apps CONFIGURE_DEPENDS ${root}/apps/${name}/*.cpp)
  foreach(app ${apps})
    get_filename_component(program ${app} NAME_WE)
    add_executable(${program} ${app})
    target_compile_definitions(${program} PRIVATE PROJECT_DIR="${root}")
    link_layers(${program} PRIVATE ${name})
  endforeach()

  if(NOT BUILD_TESTING)
    return()
  endif()

  file(GLOB_RECURSE tests CONFIGURE_DEPENDS ${root}/tests/${name}/*.cpp)
  if(tests)
    add_executable(${name}-tests ${tests})
    target_include_directories(${name}-tests PRIVATE ${root}/tests)
    target_compile_definitions(${name}-tests PRIVATE PROJECT_DIR=".")  # tests run at the project's root
    link_layers(${name}-tests PRIVATE ${name} GTest::gmock GTest::gtest_main)
    precompile(${name}-tests <gmock/gmock.h>)
    set(environment TZ=UTC)  # days begin at local midnight
    if(CLUB_SANITIZE)
      list(APPEND environment EVERY_NTH_SCREEN=10)  # all screens would take ten minutes in each of the longest tests
    endif()
    # Each process runs many tests, because it takes longer to load the game's tables than to run a test.
    foreach(shard RANGE 7)
      add_test(NAME ${name}-tests-${shard} COMMAND ${root}/cmake/failures $<TARGET_FILE:${name}-tests>
               WORKING_DIRECTORY ${root})
      set_tests_properties(${name}-tests-${shard} PROPERTIES TIMEOUT 1500
        ENVIRONMENT "${environment};GTEST_TOTAL_SHARDS=8;GTEST_SHARD_INDEX=${shard}")
    endforeach()
  endif()

  file(GLOB_RECURSE benches CONFIGURE_DEPENDS ${root}/bench/${name}/*.cpp)
  if(benches)
    if(CMAKE_BUILD_TYPE STREQUAL Release AND NOT CLUB_QUICK_BUILD)
      add_executable(${name}-bench ${benches})
    else()
      add_library(${name}-bench OBJECT ${benches})  # only compiled, because slow code would give wrong times
    endif()
    target_include_directories(${name}-bench PRIVATE ${root}/bench)
    target_compile_definitions(${name}-bench PRIVATE PROJECT_DIR="${root}")
    link_layers(${name}-bench PRIVATE ${name} benchmark::benchmark_main)
  endif()

  file(GLOB fuzzers CONFIGURE_DEPENDS ${root}/fuzz/${name}/*.cpp)
  if(fuzzers AND CLUB_SANITIZE)
    target_compile_options(${name} PRIVATE -fsanitize=fuzzer-no-link)  # lets the fuzzer see which branches ran
    foreach(fuzzer ${fuzzers})
      get_filename_component(program ${fuzzer} NAME_WE)
      add_executable(${program} ${fuzzer})
      target_include_directories(${program} PRIVATE ${root}/tests)
      target_link_options(${program} PRIVATE -fsanitize=fuzzer)
      link_layers(${program} PRIVATE ${name})
      file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/${program})
      add_test(NAME ${program} COMMAND ${program} -max_total_time=45 ${program} ${root}/testdata ${root}/tests/${name}/finds
               WORKING_DIRECTORY ${CMAKE_BINARY_DIR})
    endforeach()
  endif()
endfunction()
