// The squad that a card belongs to. Partners in the squad can make the card stronger.
#pragma once

#include "libs/Value.h"

namespace club {

struct Squad {
  Value cards;     // {pcid: card's record}, with string keys
  Value team;      // line-up: {tid, init, rep}
  Value partners;  // {partner's cid: bonus}

  operator Value() const { return {{"cards", cards}, {"team", team}, {"partners", partners}}; }
  static Squad from(const Value& record) { return {record["cards"], record["team"], record["partners"]}; }
};

}  // namespace club
