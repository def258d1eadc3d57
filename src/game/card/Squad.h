// Whose cards a card stands among: what it is worth depends on who plays with it. Screens hand it on as a
// value.
#pragma once

#include "libs/Value.h"

namespace club {

struct Squad {
  Value cards;     // records by the text of their own id
  Value team;      // {tid, init, rep}, perhaps an editor's working copy; absent: the saved line-up in use
  Value partners;  // another manager's `cidChemical`; absent for one's own cards

  operator Value() const { return {{"cards", cards}, {"team", team}, {"partners", partners}}; }
  static Squad from(const Value& handed) { return {handed["cards"], handed["team"], handed["partners"]}; }
};

}  // namespace club
