// A raid on another club's tour is a match against its owner; where somebody guards the tour, one against him
// comes first, and both scores add up.
#pragma once

#include "features/escorts/Escort.h"

namespace club::escorts {

// What the server tells of one, while it lasts and later
struct Raid {
  Value record;

  Pay taken() const { return {record["robberyReward"]}; }
  std::vector<Value> matches(const Value& owner) const;  // his own comes last
  bool isHalfway() const;                                // only the guard has been played
};

// The owner is {pid, sid}.
inline constexpr Dialog<void(Value owner, Raid raid)> RaidResult{
    "ui/controllers/transfort/TransportMatchDetailCtrl"};

// Answers whether the match began. `nextId` names the raid and the line-up of its second match: {robberyId,
// ptid}.
Task<bool> raid(Value owner, Value next = {});

}  // namespace club::escorts
