// Adds a reward to the player's account and shows it to him:
//
//   if (bought.success) showReward(bought.val["contents"]);
//
// The account is updated within this call. If the manager's level rises, the notice comes after the player
// has seen the reward. Tasks can wait for that: `co_await showReward(...)`.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Sent a moment after the player has left the page. Has the reward if its items were shown one after another.
inline constexpr Event<Value> CongratulationsPageClosed{"CongratulationsPageClosed"};

struct RewardPopup {
  std::string title = {};     // replaces the usual title, if the page has room for one
  bool guideComment = false;  // asks the player to rate the game afterwards
  bool granted = false;       // the account already has the reward, so it's only shown
  bool share = false;         // offers to share the first card
};

// Combines several rewards into one: adds up amounts and joins lists.
//
//   showReward(merged(listOfContents), {.granted = true});   // each was granted when it arrived
Value merged(const Value& rewards);

// Gives false if there was nothing to show.
Deferred<bool> showReward(const Value& contents, const RewardPopup& options = {});

// Drops of events, which the reply to a match or a sweep contains as `exchangeReward`. If other things are
// shown first, call `grantDrops` at once, and pass its result to `showDropsAfter` later.
void showDrops(const Value& settlement);
Value grantDrops(const Value& settlement);
Task<> showDropsAfter(double delay, Value granted);  // `delay` in seconds

}  // namespace club
