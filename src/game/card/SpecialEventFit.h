// Checks whether a footballer's country or skills suit a match in a special event.
#pragma once

#include "game/card/CardModel.h"

namespace club {

struct SpecialEventFit {
  bool nation = false, skill = false;
  int discount = 0;  // how much power the card loses if it doesn't suit the match, in percent
  bool suits() const { return nation || skill; }
};

SpecialEventFit specialEventFit(const CardModel& card, const Value& matchId, const Value& position = {});

}  // namespace club
