#include "features/league/Play.h"

#include "game/Screens.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "tessel/SceneStack.h"

namespace club::league {
namespace {

constexpr double dropsDelay = 0.05;  // seconds

Task<> enter() {
  if (!(co_await leagueIndex()).success) co_return;
  if (League().hasSponsor())
    launch(openLeague());
  else
    go(Welcome);
}
ROUTE(EnterLeague, enter);

Task<> showResult(Settlement settlement) {
  launch(showEventDropsAfter(dropsDelay, grantEventDrops(settlement.record)));
  if (settlement.hasMovedUp() || settlement.money() > 0) co_await ask(MatchReward, settlement);
  if (settlement.freeTrainingSessions().size() > 0)
    co_await ask(PlayerReward, settlement.freeTrainingSessions());
}

Task<> collectPrize() {
  const Reply season = co_await leagueReward();
  if (!season.success) co_return;
  grant(season.val["contents"]);
  co_await ask(SeasonReward, season.val);
  co_await showReward(season.val["contents"], {.isGranted = true});
}

}  // namespace

Task<> openLeague() {
  if (League().rounds().size() == 0 && !(co_await leagueSchedule()).success) co_return;
  const Reply season = co_await leagueEnter();
  if (!season.success) co_return;
  if (const SceneInfo* scene = scenes().curSceneInfo(); !scene || scene->path != Main.path) {
    // Prevents the player from going back to an older copy of this screen
    scenes().removeFromBackStack(Main.path);
    co_await scenes().push(Main.path);
  }
  co_await TaskOwnerChange{scenes().curSceneInfo()};
  if (const double fee = Settlement{season.val}.sponsorIncome(); fee > 0)
    co_await showReward({{"m", fee}}, {.isGranted = true});
  if (const Settlement newResult{League().data.take("newResult")}; newResult.record.isRecord())
    co_await showResult(newResult);
  if (League().hasPrizeToCollect()) co_await collectPrize();
}

Task<> play() {
  const Reply reply = co_await leagueStartMatch();
  if (!reply.success) co_return;
  co_await match::playMatch(reply.val);
  co_await enter();
}

Task<> startNewSeason() {
  if ((co_await leagueNewSeason()).success) co_await enter();
}

}  // namespace club::league
