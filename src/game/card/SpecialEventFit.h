// In special events, cards lose strength unless the footballer's country or skills suit the match.
#pragma once

#include "game/card/CardModel.h"

namespace club {

struct SpecialEventFit {
  bool nation = false, skill = false;
  int discount = 0;  // percentage of strength lost
  bool suits() const { return nation || skill; }
};

// Without `position`, checks all positions that the card can play.
SpecialEventFit specialEventFit(const CardModel& card, const Value& matchId, const Value& position = {});

}  // namespace club
