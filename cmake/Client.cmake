# The client's layers, each standing only on those before it.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
find_package(CURL REQUIRED)
layer(host libs CURL::libcurl png turbojpeg qrcodegencpp)
layer(core host)
layer(sides core)              # who plays in a match, and how well
layer(datagen sides)           # makes tables of the game
layer(playback core emulator)  # how a match is shown, without a screen
find_package(ZLIB REQUIRED)
layer(trial sides playback ZLIB::ZLIB)  # a game server and a club, to play and to test with
layer(tessel core)
layer(game tessel)                # what features are made of
layer(features game)              # the features, a folder each
layer(match features playback)    # matches with all their screens
layer(distribute match)           # the editions' own modules
layer(terminal distribute trial)  # plays all that by hand
layer(bots terminal)              # and by itself

set(SCREENS tessel game features match distribute terminal)
foreach(layer ${SCREENS})
  precompile(${layer} <tessel/BaseCtrl.h> <map>)
endforeach()
precompile(trial <trial/Serve.h>)

# Screens are fast enough in any case: where the game is built to be played, or with sanitizers, a short build is worth
# more.
if(CLUB_SANITIZE OR NOT BUILD_TESTING)
  compile_quickly(trial tessel game features match distribute)
endif()

# Of the generators, only those of formations and of matches need the simulator.
foreach(program make-data story-odds)
  link_layers(${program} PRIVATE emulator)
endforeach()
