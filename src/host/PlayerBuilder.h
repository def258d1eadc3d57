// The model of a footballer, assembled from parts while the game runs. Nothing is drawn; the parts are plain
// data that `game/looks/PlayerReplacer.h` selects.
#pragma once

#include "host/Prop.h"

namespace club {

struct PlayerBuilder {
  Value look;  // face, hair, beard, body, skin and height
  Value kit;   // pictures and colours of the clothes
};

// A footballer's model as an object of a screen
struct PlayerModel : Prop, PlayerBuilder {};

}  // namespace club
