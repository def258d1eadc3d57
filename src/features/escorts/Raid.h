// A raid on another club's tour is a match against its owner; where somebody guards the tour, one against him
// comes first, and both scores add up.
#pragma once

#include "tessel/Screen.h"

namespace club::escorts {

// The owner is {pid, sid}.
inline constexpr Dialog<void(Value owner, Value settlement)> RaidResult{
    "ui/controllers/transfort/TransportMatchDetailCtrl"};

// Answers whether the match began. `next` names the raid and the line-up of its second match: {robberyId,
// ptid}.
Task<bool> raid(Value owner, Value next = {});

std::vector<Value> playedIn(const Value& settlement, const Value& owner);  // his own match comes last
bool isHalfway(const Value& settlement);                                   // only the guard has been played

}  // namespace club::escorts
