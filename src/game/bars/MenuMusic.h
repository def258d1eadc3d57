// The background music of most screens
#pragma once

#include "tessel/control/MusicManager.h"

namespace club {

struct MenuMusic : MusicManager {
  MenuMusic()
      : MusicManager("BGM", {"Assets/MorvaneRes/Game/Audio/UI/Home/HomeBgm1.wav",
                             "Assets/MorvaneRes/Game/Audio/UI/Home/HomeBgm2.wav",
                             "Assets/MorvaneRes/Game/Audio/UI/Home/HomeBgm3.wav"}) {}
};

}  // namespace club
