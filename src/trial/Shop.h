// Sells items to the club: checks the limit, charges the price and grants the contents.
#pragma once

#include "trial/TrialClub.h"

namespace club {

int itemCount(const TrialClub& club, const Value& id);

int requireCount(const Value& value);

double nextPrice(const char* costRow, double boughtCount);  // `costRow` is a key of the table `CommonCost`

struct Sale {
  const char* currency;
  double price;    // for the whole purchase
  Value contents;  // for the whole purchase
  int count = 1;
  Value record = {};  // its `cnt` is the number bought so far
  int limit = 0;      // for `record`'s `cnt`; 0 means unlimited
};

// Refuses the purchase if the club can't pay or would exceed the limit. Returns {cost, contents, cnt}.
//
//   server.on("arena/buy", [=](const Value& body) { return sell(club, saleOf(body["ID"])); });
Value sell(const TrialClub& club, const Sale& sale);

}  // namespace club
