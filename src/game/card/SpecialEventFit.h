// In some matches cards lose strength unless they come from certain countries or have a certain skill for
// their position.
#pragma once

#include "game/card/CardModel.h"

namespace club {

struct SpecialEventFit {
  bool nation = false, skill = false;
  int discount = 0;  // loss in per cent
  bool suits() const { return nation || skill; }
};

// Without `position`, checks all positions that the card can play.
SpecialEventFit specialEventFit(const CardModel& card, const Value& matchId, const Value& position = {});

}  // namespace club
