// Adds a reward to the player's account immediately, and shows it:
//
//   const Reply reply = co_await receiveReward(id);
//   if (reply.success) showReward(reply.val["contents"]);
//
// `buy` and `purchase` already do this (`game/pay/Purchase.h`), so a second call would grant the reward twice.
//
// A notice about a new player level appears after the reward. `co_await showReward(...)` waits until the
// player has seen the reward.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Sent after the player has closed the dialog that shows a reward. The argument is the reward, or absent if it had
// too many items to show one by one.
inline constexpr Event<Value> CongratulationsPageClosed{"CongratulationsPageClosed"};

struct RewardDialogOptions {
  std::string title = {};
  bool asksForRating = false;  // on iOS, asks the player to rate the game afterwards
  bool isGranted = false;      // the account already has the reward
  bool canShare = false;
};

// Combines several rewards: adds up amounts, and joins lists.
//
//   showReward(merged(listOfContents), {.isGranted = true});   // each reward was granted earlier
Value merged(const Value& rewards);

// The result is false if no dialog was shown.
Deferred<bool> showReward(const Value& contents, const RewardDialogOptions& options = {});

// Drops are event items that the player can win in matches.
void grantAndShowEventDrops(const Value& settlement);
Value grantEventDrops(const Value& settlement);          // returns the reward for `showEventDropsAfter`
Task<> showEventDropsAfter(double delay, Value reward);  // `delay` is in seconds

}  // namespace club
