// The parts that make up a footballer's model. `game/looks/PlayerReplacer.h` selects them.
#pragma once

#include "host/Prop.h"

namespace club {

struct PlayerBuilder {
  Value look;
  Value kit;
};

struct PlayerModel : Prop, PlayerBuilder {};

}  // namespace club
