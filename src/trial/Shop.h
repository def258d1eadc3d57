// Purchases by a club
#pragma once

#include "trial/TrialClub.h"

namespace club {

int itemCount(const TrialClub& club, const Value& id);  // number of items in the bag

// Reads a count from a request. Refuses anything but whole numbers from 1.
int requestedCount(const Value& request);

// Returns the price after a number of purchases. `of` is a row of the table `CommonCost`.
double nextPrice(const char* costRow, double boughtCount);

struct Sale {
  const char* currency;
  double price;    // for the whole purchase
  Value contents;  // for the whole purchase
  int count = 1;
  Value record = {};  // counts sold items in `cnt`
  int limit = 0;      // maximum of `cnt`; 0 for no limit
};

// Charges the price and grants the contents, or refuses. Returns `cost`, `contents`, and `cnt`, the number
// sold so far.
//
//   server.on("arena/buy", [=](const Value& body) { return sell(club, offerText(body["ID"])); });
Value sell(const TrialClub& club, const Sale& sale);

}  // namespace club
