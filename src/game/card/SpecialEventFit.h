// Some matches weaken everybody who neither comes from certain countries nor brings a certain skill to his
// place.
#pragma once

#include "game/card/CardModel.h"

namespace club {

struct SpecialEventFit {
  bool nation = false, skill = false;
  int discount = 0;  // percent of its strength
  bool suits() const { return nation || skill; }
};

// At the place where it stands, or at any that it could play.
SpecialEventFit specialEventFit(const CardModel& card, const Value& matchId, const Value& position = {});

}  // namespace club
