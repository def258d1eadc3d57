#pragma once

#include "trial/TrialClub.h"

namespace club {

int itemCount(const TrialClub& club, const Value& id);

// Refuses anything but whole numbers from 1 to a limit.
int requireCount(const Value& request);

// Returns the price after `boughtCount` purchases. `costRow` is a row in the table `CommonCost`.
double nextPrice(const char* costRow, double boughtCount);

struct Sale {
  const char* currency;
  double price;    // for the whole purchase
  Value contents;  // for the whole purchase
  int count = 1;
  Value record = {};  // its `cnt` counts the items sold
  int limit = 0;      // highest `cnt`, or 0 for no limit
};

// Charges the price and grants the contents, or refuses. Returns {cost, contents, cnt}, where `cnt` is the
// number sold so far.
//
//   server.on("arena/buy", [=](const Value& body) { return sell(club, offerText(body["ID"])); });
Value sell(const TrialClub& club, const Sale& sale);

}  // namespace club
