// The looks and the kit of a footballer's 3D model.
#pragma once

#include "host/Prop.h"

namespace club {

struct PlayerBuilder {
  Value look;
  Value kit;
};

struct PlayerModel : Prop, PlayerBuilder {};

}  // namespace club
