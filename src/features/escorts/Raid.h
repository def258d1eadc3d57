// A raid is a match against the tour's guard, if it has one, followed by a match against its owner. The goals
// of both matches are added up.
#pragma once

#include "features/escorts/Escort.h"

namespace club::escorts {

struct Raid {
  Value record;

  Pay taken() const { return {record["robberyReward"]}; }
  std::vector<Value> matches(const Value& owner) const;  // the match against the owner comes last
  bool isHalfway() const;
  std::string exitWarning() const;

  // Some servers let the player continue a raid later.
  static bool canBeResumed();
};

// `owner` is {pid, sid}.
inline constexpr Dialog<void(Value owner, Raid raid)> RaidResult{
    "ui/controllers/transfort/TransportMatchDetailCtrl"};

// Returns whether the match began. Only a raid's second match needs `next`, which identifies the raid and the
// team: {robberyId, ptid}.
Task<bool> raid(Value owner, Value next = {});

}  // namespace club::escorts
