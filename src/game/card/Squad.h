// The squad that a card belongs to. A card's strength depends on its partners in the squad. Screens pass a
// squad to other screens as a `Value`.
#pragma once

#include "libs/Value.h"

namespace club {

struct Squad {
  Value cards;     // {pcid: card's record}; the keys are texts
  Value team;      // {tid, init, rep}, such as an editor's working copy; absent for the current saved line-up
  Value partners;  // {cid: bonus} from another manager's cards; absent for the player's own cards

  operator Value() const { return {{"cards", cards}, {"team", team}, {"partners", partners}}; }
  static Squad from(const Value& handed) { return {handed["cards"], handed["team"], handed["partners"]}; }
};

}  // namespace club
