// Anything that a box can show: items, equipment, pieces, cards, stickers, medals, currencies.
//
//   Good::received("item", entry)     // of a reward that came: `add` were gained
//   Good::offered("item", entry)      // of one that could be had
//   Good::owned("eqs", eid)           // in the bag: as many as the manager has
//   Good::amount("d", 50)             // a currency
//
// Kinds go by their keys in a reward. Good.cpp holds one table row for each: where its id stands, its tables,
// its picture and frame, the count without `add`, and the detail that a touch opens.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct GoodKind;

struct Good {
  const GoodKind* kind = nullptr;
  Value id;
  Value record;      // of the server, where there is one
  Value row;         // of the kind's table
  double count = 0;  // that the box shows; a shop sets it to what it sells

  static Good received(const std::string& key, const Value& entry);
  static Good offered(const std::string& key, const Value& entry);
  static Good owned(const std::string& key, const Value& id);
  static Good amount(const std::string& key, double count);

  std::string getName() const;
  std::string getDesc() const;
  int getQuality() const;
  Value getIconIndex() const;
};

}  // namespace club
