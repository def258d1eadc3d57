// The parts that make up a footballer's model. `game/looks/PlayerReplacer.h` selects them.
#pragma once

#include "host/Prop.h"

namespace club {

struct PlayerBuilder {
  Value look;  // face, hair, beard, body, skin and height
  Value kit;   // pictures and colours of the clothes
};

struct PlayerModel : Prop, PlayerBuilder {};

}  // namespace club
