// In the matches of special events, a card loses strength unless the footballer comes from certain countries
// or has a certain skill for his position.
#pragma once

#include "game/card/CardModel.h"

namespace club {

struct SpecialEventFit {
  bool nation = false, skill = false;
  int discount = 0;  // loss of strength in per cent
  bool suits() const { return nation || skill; }
};

// Checks whether the card suits this match of a special event. Without `position`, checks all positions that
// the card can play.
SpecialEventFit specialEventFit(const CardModel& card, const Value& matchId, const Value& position = {});

}  // namespace club
