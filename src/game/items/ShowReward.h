// Shows the player what he has just been given, and gives it to him:
//
//   if (bought.success) showReward(bought.val["contents"]);
//
// Inside the call the account has it already. A new level is told of when the player has seen everything.
// A task may wait for that: `co_await showReward(...)`.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// A moment after the player has left it: with the reward if he saw it piece by piece
inline constexpr Event<Value> CongratulationsPageClosed{"CongratulationsPageClosed"};

struct RewardPopup {
  std::string title = {};     // in the place of the usual one, where there is room for it
  bool guideComment = false;  // then ask him to rate the game
  bool granted = false;       // he has it already
  bool share = false;         // offer to share the first card in it
};

// What a list of rewards holds together: amounts add up, lists join.
//
//   showReward(merged(listOfContents), {.granted = true});   // each was given when it came
Value merged(const Value& rewards);

// Answers false if there was nothing to show.
Deferred<bool> showReward(const Value& contents, const RewardPopup& options = {});

// What an event adds to what a match or a rush brought, its `exchangeReward`. Where more is told first, it is given
// before, and shown after that: what was given answers what there is to show.
void showDrops(const Value& settlement);
Value grantDrops(const Value& settlement);
Task<> showDropsAfter(double delay, Value granted);  // seconds

}  // namespace club
