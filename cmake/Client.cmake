# The client's layers, each standing only on those before it.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
find_package(CURL REQUIRED)
layer(host libs emulator CURL::libcurl png turbojpeg qrcodegencpp)
target_link_libraries(host-tests PRIVATE ZXing)  # reads QR codes
layer(core host)
layer(playback core)  # how a match is shown, without a screen
layer(tessel core)
target_link_libraries(tessel-tests PRIVATE ssl crypto)  # a secured server
layer(ui tessel playback)
precompile(ui <tessel/BaseCtrl.h> <map>)
precompile(ui-tests <gmock/gmock.h> <support/Player.h>)
layer(distribute ui)  # the editions' own modules
layer(datagen core emulator)
layer(trial core datagen)  # a game server and a club, to play and to test with
link_layers(ui-tests PRIVATE trial)
link_layers(ui-bench PRIVATE trial)
link_layers(distribute-tests PRIVATE trial)
link_layers(club PRIVATE trial)

# Their time goes into compiling, not into running.
foreach(tests host-tests core-tests tessel-tests ui-tests distribute-tests)
  target_compile_options(${tests} PRIVATE -O0)
endforeach()
