// The squad that a card belongs to. Partners in the squad can make the card stronger.
#pragma once

#include "libs/Value.h"

namespace club {

struct Squad {
  Value cards;     // {pcid: card's record}, with string keys
  Value team;      // {tid, init, rep}; absent for the current saved line-up
  Value partners;  // {cid: bonus}; only for other managers' cards

  operator Value() const { return {{"cards", cards}, {"team", team}, {"partners", partners}}; }
  static Squad from(const Value& record) { return {record["cards"], record["team"], record["partners"]}; }
};

}  // namespace club
