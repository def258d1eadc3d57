#include "features/specialEvents/SpecialEvents.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/requests/League.h"

namespace club::specialEvents {
namespace {

void showWon(const Value& settlement) {
  showReward(settlement["contents"]);
  grantAndShowDrops(settlement);
}

}  // namespace

Task<> play(Challenge challenge) {
  const SpecialEvent event = challenge.event();
  const Reply team = co_await req::specificGetTeam(event.id);
  if (!team.success) co_return;
  const Reply begun = co_await req::specificMatch(challenge.id);
  if (!begun.success) co_return;
  const Value result = co_await match::playMatch(
      begun.val, {.lineUps = lineUpOf(event, team.val).data, .event = challenge.id});
  if (!result["settlement"].isRecord()) co_return;
  select(event.next());
  announce(Changed);
  showWon(result["settlement"]);
}

Task<> sweepChallenge(Challenge challenge) {
  const Reply swept = co_await req::specificSweep(challenge.id);
  if (swept.success) showWon(swept.val);
}

}  // namespace club::specialEvents
