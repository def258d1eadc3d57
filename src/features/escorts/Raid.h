// A raid on another club's sponsor tour. If the tour has a guard, the raid takes two matches.
#pragma once

#include "features/escorts/Tours.h"

namespace club::escorts {

struct Raid {
  Value record;

  Pay loot() const { return {record["robberyReward"]}; }
  std::vector<Value> matches(const Value& owner) const;  // the match against the owner comes last
  bool isHalfway() const;
  std::string exitWarning() const;

  // Some servers let the player continue a raid later.
  static bool canBeResumed();
};

// `owner` is {pid, sid}.
inline constexpr Dialog<void(Value owner, Raid raid)> RaidResult{
    "ui/controllers/transfort/TransportMatchDetailCtrl"};

// Returns whether the match began. To select a team for the second match, pass {robberyId, ptid}.
Task<bool> raid(Value owner, Value secondMatch = {});

}  // namespace club::escorts
