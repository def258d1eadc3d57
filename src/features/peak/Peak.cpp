#include "features/peak/Peak.h"

#include <algorithm>
#include <set>
#include <string>

#include "core/GameRules.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardModel.h"
#include "game/requests/Peak.h"
#include "game/team/PlayerTeamsModel.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey PeakInfo{"keyPeakTeamData"};
}  // namespace club::stored

namespace club::peak {
namespace {

constexpr int startersPerTeam = 11;

Value nameOf(int team) { return "peak" + std::to_string(team); }

void take(const Reply& reply) {
  const Value info = reply.val;
  if (!info.isRecord()) return;
  info.set("seasonEnds", endTimeAfter(info["endTime"].num() - info["serverTime"].num()));
  info.set("pays", endTimeAfter(info["sendRewardTime"]));
  info.set("playsAgain", endTimeAfter(info["cdRemainTime"]));
  stored::PeakInfo.set(info);
}
// Keeps the record current, so that the editor doesn't offer footballers who play in another team.
void takeTeam(const Value& ptid, const Value& lineUp) {
  const auto [order, held] = Peak().own();
  const Value place = order[nameOf(ptid.toint() + 1)].text();
  if (!held.isRecord()) return;
  held.ensureRecordAt("teamInfo").set(place, lineUp);
  held.ensureRecordAt("teamFlag").set(place, lineUp.isRecord());
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::peakInfo.path].push_back(take);
  on.reply["peak/saveTeam"].push_back([](const Reply& saved) {
    const Value lineUp = saved.body.clone(), ptid = lineUp["ptid"];
    lineUp.set("tid", ptid);
    takeTeam(ptid, lineUp);
  });
  on.reply[req::peakClearTeam.path].push_back(
      [](const Reply& cleared) { takeTeam(cleared.body["ptid"], {}); });
});

}  // namespace

Value Peak::known() { return stored::PeakInfo.get(); }

int Teams::at(int index) const {
  for (int team = 1; team <= teams; ++team)
    if (order[nameOf(team)].toint() == index) return team;
  return index;
}

Value Teams::lineUpAt(int index) const {
  const Value lineUp = record["teamInfo"][std::to_string(index)];
  return lineUp.size() > 0 ? lineUp : Value();
}

// Also counts line-ups without a `teamFlag`, so that `createFirstTeamIfNone` doesn't replace them.
int Teams::ready() const {
  int all = 0;
  for (int index = 1; index <= teams; ++index) all += hasTeamAt(index) || lineUpAt(index).isRecord();
  return all;
}

bool Teams::isVisible(int team) const { return record["teamShow"][nameOf(team)].num() != 0; }

Value Peak::reachedRewardRow() const {
  for (const Value& row : tables()["PeakRewardNum"].items())
    if (data["peakDailyCount"].num() >= row["peakCountReward"].num()) return row;
  return {};
}

// Replies leave out empty lists, so an open series without a match has no `list`.
Value Peak::unfinishedSeries() const {
  const Value open = data["openSeries"].clone();
  if (!open.isRecord() || open.size() == 0) return {};
  if (!open.has("list")) open.set("list", Value::record());
  return open;
}

int missingFootballerCount() {
  std::set<std::string> footballers;
  for (const Value& pcid : PlayerCardsMapModel().getCardList())
    footballers.insert(CardModel::own(pcid).getCid().text());
  return std::max(0, teams * startersPerTeam - static_cast<int>(footballers.size()));
}

bool Peak::hasReachedTopReward() const { return reachedRewardRow() == tables()["PeakRewardNum"][0]; }

Task<> createFirstTeamIfNone() {
  const Peak peak;
  const Value own = PlayerTeamsModel().getCurrentTeam(), bench = Value::record();
  if (!peak.data.isRecord() || peak.own().ready() > 0 || !own.isRecord()) co_return;
  for (const auto& [slot, pcid] : own["rep"].entries())
    if (pcid != 0) bench.set(slot, pcid);
  const Reply saved = co_await req::peakSaveTeam({.ptid = peak.own().at(1) - 1,
                                                  .formationID = own["formationID"],
                                                  .init = own["init"],
                                                  .rep = bench,
                                                  .keyPlayers = own,
                                                  .tactics = own["tactics"],
                                                  .selectedType = PlayerTeamsModel().getSelectedType()})
                          .onFailed(silently);
  if (saved.success) PlayerCardsMapModel().updateLocks(saved.val["lock"]);
}

namespace {
Task<> showRival(Value pid, Value sid) {
  const Reply profile = co_await req::peakViewOpponent(sid, pid);
  if (profile.success) go(PeakProfile, profile.val, pid, sid);
}
ROUTE(ShowRival, showRival);
}  // namespace

Value lineUpsForGame(int game) {
  const Teams own = Peak().own();
  const Value all = Value::list();
  for (int index = 1; index <= teams; ++index)
    if (const Value lineUp = own.lineUpAt(index); lineUp.isRecord()) all.push(lineUp.clone());
  return normalizedTeams({{"currTid", own.lineUpAt(game)["tid"]}, {"teams", all}});
}

}  // namespace club::peak
