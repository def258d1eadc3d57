// A raid on another club's tour is a match against the owner. If the tour has a guard, the raider plays
// against the guard first, and the goals of both matches are added.
#pragma once

#include "features/escorts/Escort.h"

namespace club::escorts {

// The server's record of a raid that is in progress or over
struct Raid {
  Value record;

  Pay taken() const { return {record["robberyReward"]}; }
  std::vector<Value> matches(const Value& owner) const;  // the match against the owner comes last
  bool isHalfway() const;                                // the raider still has to play against the owner
  std::string exitWarning() const;

  // Some servers let the player continue a raid later.
  static bool canBeResumed();
};

// `owner` is {pid, sid}.
inline constexpr Dialog<void(Value owner, Raid raid)> RaidResult{
    "ui/controllers/transfort/TransportMatchDetailCtrl"};

// Returns whether the match began. For the second match of a raid, `next` is {robberyId, ptid}: the ids of
// the raid and of the selected team.
Task<bool> raid(Value owner, Value next = {});

}  // namespace club::escorts
