# The client's layers, each standing only on those before it.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
find_package(CURL REQUIRED)
layer(host libs CURL::libcurl png turbojpeg qrcodegencpp)
target_link_libraries(host-tests PRIVATE ZXing)  # reads QR codes
layer(core host)
layer(datagen core)
layer(playback core emulator)  # how a match is shown, without a screen
find_package(ZLIB REQUIRED)
layer(trial datagen playback ZLIB::ZLIB)  # a game server and a club, to play and to test with
layer(tessel core)
target_link_libraries(tessel-tests PRIVATE ssl crypto)  # a secured server
layer(game tessel)                # what features are made of
layer(features game)              # the features, a folder each
layer(match features playback)    # matches with all their screens
layer(distribute match)           # the editions' own modules
layer(terminal distribute trial)  # plays all that, by hand and by itself

foreach(screens tessel game features match distribute terminal)
  precompile(${screens} <tessel/BaseCtrl.h> <map>)
  precompile(${screens}-tests <support/Player.h>)
endforeach()
precompile(trial <trial/Serve.h>)
foreach(program host-tests tessel-tests)  # the rest of `trial` stands above them
  target_sources(${program} PRIVATE src/trial/GameServer.cpp src/trial/ClubClock.cpp src/trial/Manner.cpp
                                             src/trial/NeededFields.cpp)
endforeach()
foreach(program game-tests features-tests features-bench match-tests distribute-tests)
  link_layers(${program} PRIVATE trial)
endforeach()
# Of the generators, only those of formations and of matches need the simulator.
foreach(program datagen-tests make-data story-odds)
  link_layers(${program} PRIVATE emulator)
endforeach()

# Their time goes into compiling, not into running.
set(QUICKLY_COMPILED host-tests core-tests tessel-tests game-tests features-tests match-tests
    distribute-tests)
if(CLUB_SANITIZE)
  list(APPEND QUICKLY_COMPILED tessel game features match distribute)
endif()
foreach(target ${QUICKLY_COMPILED})
  target_compile_options(${target} PRIVATE -O0)
endforeach()

# Four players at random, each another one and always the same. Only without sanitizers can they watch the memory.
foreach(seed RANGE 1 4)
  add_test(NAME monkey-${seed} COMMAND monkey ${seed} 15000)
endforeach()
add_test(NAME monkey-spoiled COMMAND monkey 4 8000 spoiled)  # some answers come damaged

# The same client has to do with servers that word their answers otherwise (trial/Manner.h).
if(NOT CLUB_SANITIZE)
  foreach(manner texts lists)
    foreach(screens game features match terminal)
      add_test(NAME ${screens}-${manner} COMMAND ${screens}-tests --gtest_filter=-Touches* --gtest_brief=1
               WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
      list(APPEND OTHERWISE ${screens}-${manner})
    endforeach()
    add_test(NAME monkey-${manner} COMMAND monkey 5 15000)
    set_tests_properties(${OTHERWISE} monkey-${manner} PROPERTIES ENVIRONMENT ANSWERS=${manner} COST 100)
    unset(OTHERWISE)
  endforeach()
endif()
add_test(NAME months COMMAND months 1 5 7 1970 2016)  # a visit a week, and two starts with a wrong date
