# The client's layers, each standing only on those before it.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
find_package(CURL REQUIRED)
layer(host libs CURL::libcurl png turbojpeg qrcodegencpp)
target_link_libraries(host-tests PRIVATE ZXing)  # reads QR codes
layer(core host)
layer(datagen core)
layer(playback core emulator)  # how a match is shown, without a screen
layer(trial datagen playback)  # a game server and a club, to play and to test with
layer(tessel core)
target_link_libraries(tessel-tests PRIVATE ssl crypto)  # a secured server
layer(ui tessel)
precompile(ui <tessel/BaseCtrl.h> <map>)
precompile(ui-tests <gmock/gmock.h> <support/Player.h>)
layer(match ui playback)       # and with all its screens
precompile(match <tessel/BaseCtrl.h> <map>)
precompile(match-tests <gmock/gmock.h> <support/Player.h>)
layer(distribute match)  # the editions' own modules
layer(terminal distribute trial)  # plays all that, by hand and by itself

foreach(program host-tests tessel-tests)  # the rest of `trial` stands above them
  target_sources(${program} PRIVATE src/trial/GameServer.cpp)
endforeach()
foreach(program ui-tests ui-bench match-tests distribute-tests)
  link_layers(${program} PRIVATE trial)
endforeach()
# Of the generators, only those of formations and of matches need the simulator.
foreach(program datagen-tests make-data story-odds)
  link_layers(${program} PRIVATE emulator)
endforeach()

# Their time goes into compiling, not into running.
set(QUICKLY_COMPILED host-tests core-tests tessel-tests ui-tests match-tests distribute-tests)
if(CLUB_SANITIZE)
  list(APPEND QUICKLY_COMPILED tessel ui match distribute)
endif()
foreach(target ${QUICKLY_COMPILED})
  target_compile_options(${target} PRIVATE -O0)
endforeach()

# Four players at random, each another one and always the same. Only without sanitizers can they watch the memory.
foreach(seed RANGE 1 4)
  add_test(NAME monkey-${seed} COMMAND monkey ${seed} 15000)
endforeach()
