#include "features/escorts/Raid.h"

#include <algorithm>

#include "features/escorts/TourReward.h"
#include "game/goods/Grant.h"
#include "game/goods/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/requests/Transport.h"

namespace club::escorts {
namespace {

Task<> play(Value owner, Value match) {
  co_await nextFrame();  // by then the dialog that offered it closes, and doesn't come back after the match
  const Value settled = (co_await match::playMatch(match))["settlement"];
  if (!settled.isRecord()) co_return;
  if (settled["reward"].isRecord()) grant(settled["reward"]);
  go(RaidResult, owner, settled);
  const Value usual = settled["robberyReward"]["baseReward"],
              extra = settled["robberyReward"]["specialReward"];
  const bool tookSomething = usual.isRecord() ? countOf(usual) >= 1 : extra.isRecord();
  if (!isHalfway(settled) && tookSomething) showReward(settled["reward"], {.granted = true});
  showDrops(settled);
}

}  // namespace

Task<bool> raid(Value owner, Value next) {
  const Reply begun =
      co_await req::transportBattle(owner["pid"], owner["sid"], next["robberyId"], next["ptid"]);
  if (begun.success) launch(play(owner, begun.val["matchData"]));
  co_return begun.success;
}

std::vector<Value> playedIn(const Value& settlement, const Value& owner) {
  std::vector<Value> played;
  for (const Value& match : settlement["match"].items())
    if (match.has("robberyScore")) played.push_back(match);
  std::ranges::stable_partition(
      played, [&](const Value& match) { return match["opponentId"].text() != owner["pid"].text(); });
  return played;
}

bool isHalfway(const Value& settlement) {
  return settlement["express"]["guardPlayer"].isRecord() && playedIn(settlement, {}).size() == 1;
}

}  // namespace club::escorts
