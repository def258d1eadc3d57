# Additional libraries for the client's tests, and programs that run as tests.
target_link_libraries(host-tests PRIVATE ZXing)         # reads QR codes
target_link_libraries(tessel-tests PRIVATE ssl crypto)  # a server with TLS

foreach(layer ${SCREENS})
  precompile(${layer}-tests <support/Player.h>)
endforeach()
foreach(program host-tests tessel-tests)  # they can't use the whole layer `trial`, which depends on more layers
  target_sources(${program} PRIVATE src/trial/GameServer.cpp src/trial/ClubClock.cpp src/trial/ReplyFormat.cpp)
endforeach()
target_sources(playback-tests PRIVATE src/trial/ReplyFormat.cpp)
foreach(program game-tests features-tests features-bench match-tests distribute-tests)
  link_layers(${program} PRIVATE trial)
endforeach()
link_layers(datagen-tests PRIVATE emulator)
link_layers(terminal-tests PRIVATE bots)
target_compile_definitions(terminal-tests PRIVATE CLUB="$<TARGET_FILE:club>")  # runs the program in a terminal
# A dependency of the target would delay compiling, not only linking.
set_target_properties(terminal-tests PROPERTIES LINK_DEPENDS ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/club)

# These tests take longer to compile than to run.
compile_quickly(host-tests core-tests tessel-tests game-tests features-tests match-tests distribute-tests)

# Each seed plays a different game, which is the same in every run. Short games find faults that only the first minutes
# of a club can show. Long games find growing memory, but only in a build without sanitizers.
foreach(seed RANGE 3 4)
  add_test(NAME monkey-${seed} COMMAND monkey ${seed} 15000)
endforeach()
foreach(seed RANGE 100 170 10)
  add_test(NAME monkey-${seed} COMMAND monkey ${seed} 1500 10)
endforeach()
add_test(NAME monkey-fuzzed COMMAND monkey 4 8000 fuzzed)  # the server damages some replies

# The client must also understand servers that use other formats for their replies (trial/ReplyFormat.h). These tests
# repeat others, so only `./check all` runs them, in halves that run at the same time.
if(NOT CLUB_SANITIZE)
  foreach(format texts lists)
    foreach(half 0 1)
      set(environment ANSWERS=${format} TZ=UTC EVERY_NTH_SCREEN=10 GTEST_TOTAL_SHARDS=2 GTEST_SHARD_INDEX=${half})
      foreach(screens game features match terminal)
        set(name ${screens}-${format}-${half})
        add_test(NAME ${name} COMMAND ${screens}-tests --gtest_filter=-Taps* --gtest_brief=1
                 WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
        set_tests_properties(${name} PROPERTIES ENVIRONMENT "${environment}" COST 100 LABELS again)
      endforeach()
    endforeach()
    add_test(NAME monkey-${format} COMMAND monkey 5 15000)
    set_tests_properties(monkey-${format} PROPERTIES ENVIRONMENT ANSWERS=${format} COST 100 LABELS again)
  endforeach()
endif()
add_test(NAME play COMMAND ${PROJECT_SOURCE_DIR}/tests/tools/play)
add_test(NAME setup COMMAND ${PROJECT_SOURCE_DIR}/tests/tools/setup)
add_test(NAME months COMMAND months 1 5 7 1970 2016)  # a visit each week, and two starts with a wrong date

# The longest tests start first, so that all cores are busy until the end.
foreach(shard RANGE 7)
  set_tests_properties(terminal-tests-${shard} trial-tests-${shard} match-tests-${shard} PROPERTIES COST 10)
endforeach()
set_tests_properties(months monkey-3 monkey-4 PROPERTIES COST 10)
