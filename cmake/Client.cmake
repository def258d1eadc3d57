# The layers of the client. Each layer depends only on layers above it in this file.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
layer(rules libs)  # rules of the game, for client and server
find_package(CURL REQUIRED)
layer(host libs CURL::libcurl png turbojpeg qrcodegencpp)
layer(core host)
layer(sides core rules)        # line-ups and their strength
layer(datagen sides)           # generates tables of the game
layer(playback core emulator)  # the course of a match, without a screen
find_package(ZLIB REQUIRED)
layer(trial sides playback ZLIB::ZLIB)  # a game server and a club for tests and offline play
layer(tessel core)
layer(game tessel rules)          # shared parts of the features
layer(features game)              # one folder for each feature
layer(match features playback)    # matches with all their screens
layer(distribute match)           # modules of single editions
layer(terminal distribute trial)  # plays the game in a terminal
layer(bots terminal)              # play the game without a person
find_package(CLI11 REQUIRED)
target_link_libraries(club PRIVATE CLI11::CLI11)
foreach(program club screenshot)  # a bot plays in them
  link_layers(${program} PRIVATE bots)
endforeach()

set(SCREENS tessel game features match distribute terminal)
# The headers that most screens include
set(FOR_SCREENS
  <algorithm> <map> <core/Format.h> <core/Lang.h> <core/Tables.h> <host/Labels.h> <tessel/BaseCtrl.h> <tessel/Popups.h>
  <tessel/control/ButtonGroup.h> <tessel/control/ListView.h> <tessel/control/Timer.h> <tessel/control/refill.h>
  <tessel/dialog/DialogView.h>)
precompile(tessel ${FOR_SCREENS})
foreach(layer game features)
  precompile(${layer} ${FOR_SCREENS}
    <game/Screens.h> <game/account/PlayerInfoModel.h> <game/bars/InfoBar.h> <game/card/CardFace.h>
    <game/items/ItemBox.h> <game/items/RewardRow.h> <game/pay/Price.h>)
endforeach()
foreach(layer match distribute terminal)
  precompile(${layer} <tessel/BaseCtrl.h> <map>)
endforeach()
precompile(trial <trial/Serve.h>)

# Optimising the screens would take half of their compile time. Players wouldn't notice the difference: with -O1, the game
# reacts to a key a few milliseconds earlier.
compile_quickly(game features match distribute)
# The trial server is optimised for tests that simulate months.
if(CLUB_SANITIZE OR NOT BUILD_TESTING)
  compile_quickly(trial tessel)
endif()

# These two generators also need the simulator.
foreach(program make-data story-odds)
  link_layers(${program} PRIVATE emulator)
endforeach()
