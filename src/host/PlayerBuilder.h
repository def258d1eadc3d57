// A footballer's 3D model: his body and his kit. `game/looks/PlayerReplacer.h` fills them in.
#pragma once

#include "host/Prop.h"

namespace club {

struct PlayerBuilder {
  Value look;
  Value kit;
};

struct PlayerModel : Prop, PlayerBuilder {};

}  // namespace club
