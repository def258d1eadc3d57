// The model of a footballer, put together from parts while the game runs. There is nothing to see; the parts
// are plain state. `game/looks/PlayerReplacer.h` chooses them.
#pragma once

#include "host/Prop.h"

namespace club {

struct PlayerBuilder {
  Value look;  // face, hair, beard, body, skin and height
  Value kit;   // pictures and colours of what he wears
};

// One that stands in a screen of its own
struct PlayerModel : Prop, PlayerBuilder {};

}  // namespace club
