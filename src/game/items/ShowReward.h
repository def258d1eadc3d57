// Adds a reward to the player's account, and shows the reward:
//
//   if (bought.success) showReward(bought.val["contents"]);
//
// The account is updated during this call. A notice about a new player level appears after the reward.
// `co_await showReward(...)` waits until the player has seen the reward.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Sent shortly after the player has closed the page that shows a reward. The argument is the reward, or
// absent if all items were shown in a row.
inline constexpr Event<Value> CongratulationsPageClosed{"CongratulationsPageClosed"};

struct RewardPopupOptions {
  std::string title = {};     // replaces the usual title, if the page has room for one
  bool guideComment = false;  // on iOS, asks the player to rate the game afterwards
  bool granted = false;       // true if the account already has the reward
  bool share = false;         // offers to share the first card
};

// Combines several rewards into one: adds up amounts and joins lists.
//
//   showReward(merged(listOfContents), {.granted = true});   // each reward was granted earlier
Value merged(const Value& rewards);

// Grants and shows the reward. The result arrives after the player has seen the reward. It's false if no page
// was shown.
Deferred<bool> showReward(const Value& contents, const RewardPopupOptions& options = {});

// These functions are for event items that the player wins in a match or a sweep. The reply contains the
// items as `exchangeReward`. To show something else first, call `grantDrops` immediately, and pass its result
// to `showDropsAfter` later.
void showDrops(const Value& settlement);
Value grantDrops(const Value& settlement);
Task<> showDropsAfter(double delay, Value granted);  // `delay` in seconds

}  // namespace club
