#include "features/escorts/Raid.h"

#include <algorithm>

#include "core/Lang.h"
#include "features/escorts/TourReward.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "tessel/ReplyListeners.h"

namespace club::escorts {
namespace {

struct RaidRules {
  bool keepsRaids = false;
};

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[transportExpress.path].push_back(
      [](const Reply& tour) { service<RaidRules>().keepsRaids = tour.val["keepsRaids"].isTruthy(); });
});

Task<> play(Value owner, Value match) {
  co_await nextFrame();  // lets the caller close its dialog before the match
  const Raid raid{(co_await match::playMatch(match))["settlement"]};
  if (!raid.record.isRecord()) co_return;
  const Value reward = raid.record["reward"], baseReward = raid.loot().base();
  if (reward.isRecord()) grant(reward);
  go(RaidResult, owner, raid);
  const bool hasLoot =
      baseReward.isRecord() ? rewardAmount(baseReward) >= 1 : raid.loot().special().isRecord();
  if (!raid.isHalfway() && hasLoot) showReward(reward, {.isGranted = true});
  grantAndShowEventDrops(raid.record);
}

}  // namespace

Task<bool> raid(Value owner, Value secondMatch) {
  const Reply reply =
      co_await transportBattle(owner["pid"], owner["sid"], secondMatch["robberyId"], secondMatch["ptid"]);
  if (reply.success) launch(play(owner, reply.val["matchData"]));
  co_return reply.success;
}

std::vector<Value> Raid::matches(const Value& owner) const {
  std::vector<Value> result;
  for (const Value& match : valuesInKeyOrder(record["match"]))
    if (match.has("robberyScore")) result.push_back(match);
  std::ranges::stable_partition(
      result, [&](const Value& match) { return match["opponentId"].text() != owner["pid"].text(); });
  return result;
}

bool Raid::canBeResumed() { return service<RaidRules>().keepsRaids; }

bool Raid::isHalfway() const { return Tour{record["express"]}.guard().isRecord() && matches({}).size() == 1; }

std::string Raid::exitWarning() const {
  return isHalfway() && !canBeResumed() ? trans("exit_unfinished_raid") : "";
}

}  // namespace club::escorts
