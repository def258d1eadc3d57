// How a card looks as a circle: in line-ups, and wherever there is little room.
#pragma once

#include <string>
#include <vector>

#include "host/Graphics.h"
#include "ui/card/CardModel.h"

namespace club {

struct CircleFace {
  std::string portrait, frame, ribbon, sign;  // pictures
  std::string ascend, decoration;             // of its ascends and its sticker; "" without
  std::vector<GradientStop> name;
  Color figures;  // its level and power
};
CircleFace circleFaceOf(const CardModel& card);

}  // namespace club
