// What a club buys.
#pragma once

#include "trial/TrialClub.h"

namespace club {

int itemCount(const TrialClub& club, const Value& id);  // so many lie in its bag

// How many of something a request asks for: a whole number from 1 on, or it's refused.
int requestedCount(const Value& request);

// What is bought again and again costs more and more: the next one's price, by a row of the table `CommonCost`
double nextPrice(const char* of, double bought);

struct Sale {
  const char* currency;
  double price;    // of all that is bought at once
  Value contents;  // of all, too
  int count = 1;
  Value record = {};  // counts them in `cnt`,
  int limit = 0;      // up to this number; 0 for no limit
};

// Takes the price and gives the goods, or refuses. Answers `cost`, `contents`, and `cnt`: how many were sold
// so far.
//
//   server.on("arena/buy", [=](const Value& body) { return sell(club, offerText(body["ID"])); });
Value sell(const TrialClub& club, const Sale& sale);

}  // namespace club
