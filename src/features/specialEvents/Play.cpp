// Plays or sweeps a match of a special event, and shows the reward.
#include "features/specialEvents/SpecialEvents.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"

namespace club::specialEvents {
namespace {

void showRewardAndDrops(const Value& settlement) {
  showReward(settlement["contents"]);
  grantAndShowEventDrops(settlement);
}

}  // namespace

Task<> play(Challenge challenge) {
  const SpecialEvent event = challenge.event();
  const Reply team = co_await specificGetTeam(event.id);
  if (!team.success) co_return;
  const Reply reply = co_await specificMatch(challenge.id);
  if (!reply.success) co_return;
  const Value result = co_await match::playMatch(
      reply.val, {.playerLineUps = lineUpOf(event, team.val).data, .specialEventMatchId = challenge.id});
  if (!result["settlement"].isRecord()) co_return;
  select(event.next());
  sendSafely(Changed);
  showRewardAndDrops(result["settlement"]);
}

Task<> sweepChallenge(Challenge challenge) {
  const Reply reply = co_await specificSweep(challenge.id);
  if (reply.success) showRewardAndDrops(reply.val);
}

}  // namespace club::specialEvents
