#include "features/peak/Peak.h"

#include <algorithm>
#include <set>
#include <string>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "rules/GameRules.h"
#include "rules/MatchConstants.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey PeakInfo{"keyPeakTeamData"};
}  // namespace club::stored

namespace club::peak {
namespace {

Value nameOf(int team) { return "peak" + std::to_string(team); }

void take(const Reply& reply) {
  const Value info = reply.val;
  if (!info.isRecord()) return;
  info.set("seasonEndsAt", endTimeAfter(info["endTime"].num() - info["serverTime"].num()));
  info.set("paysAt", endTimeAfter(info["sendRewardTime"]));
  info.set("playsAgainAt", endTimeAfter(info["cdRemainTime"]));
  stored::PeakInfo.set(info);
}
void takeTeam(const Value& ptid, const Value& lineUp) {
  const auto [order, record] = Peak().ownTeams();
  const Value gameNumber = order[nameOf(ptid.toint() + 1)].text();
  if (!record.isRecord()) return;
  record.ensureRecordAt("teamInfo").set(gameNumber, lineUp);
  record.ensureRecordAt("teamFlag").set(gameNumber, lineUp.isRecord());
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[peakInfo.path].push_back(take);
  on.reply["peak/saveTeam"].push_back([](const Reply& reply) {
    const Value lineUp = reply.body.clone(), ptid = lineUp["ptid"];
    lineUp.set("tid", ptid);
    takeTeam(ptid, lineUp);
  });
  on.reply[peakClearTeam.path].push_back([](const Reply& reply) { takeTeam(reply.body["ptid"], {}); });
});

Task<> showRival(Value pid, Value sid) {
  const Reply profile = co_await peakViewOpponent(sid, pid);
  if (profile.success) go(PeakProfile, profile.val, pid, sid);
}
ROUTE(ShowRival, showRival);

Value byTeam(const Value& first, const Value& second, const Value& third) {
  return {{"peak1", first.num()}, {"peak2", second.num()}, {"peak3", third.num()}};
}

}  // namespace

Request peakSwapTeam(const Value& placeOfTeam1, const Value& placeOfTeam2, const Value& placeOfTeam3) {
  return {"peak/swapTeam", {{"order", byTeam(placeOfTeam1, placeOfTeam2, placeOfTeam3)}}};
}

Request peakHideTeam(const Value& showsTeam1, const Value& showsTeam2, const Value& showsTeam3) {
  return {"peak/hideTeam", {{"status", byTeam(showsTeam1, showsTeam2, showsTeam3)}}};
}

Request peakSaveTeam(req::LineUp lineUp) {
  lineUp.teamType = {};
  return req::saveLineUp("peak/saveTeam", lineUp);
}

Value Peak::storedRecord() { return stored::PeakInfo.get(); }

int Teams::teamInGame(int gameNumber) const {
  for (int team = 1; team <= teamCount; ++team)
    if (order[nameOf(team)].toint() == gameNumber) return team;
  return gameNumber;
}

Value Teams::lineUpInGame(int gameNumber) const {
  const Value lineUp = record["teamInfo"][std::to_string(gameNumber)];
  return lineUp.size() > 0 ? lineUp : Value();
}

std::vector<Value> Teams::lineUps() const {
  std::vector<Value> all;
  for (int gameNumber = 1; gameNumber <= teamCount; ++gameNumber)
    if (const Value lineUp = lineUpInGame(gameNumber); lineUp.isRecord()) all.push_back(lineUp);
  return all;
}

int Teams::readyTeamCount() const {
  int count = 0;
  for (int gameNumber = 1; gameNumber <= teamCount; ++gameNumber) count += hasTeamInGame(gameNumber);
  return count;
}

bool Teams::isVisibleToOthers(int team) const { return record["teamShow"][nameOf(team)].num() != 0; }

// The table begins with the highest reward.
Value Peak::reachedRewardRow() const {
  for (const Value& row : tables()["PeakRewardNum"].items())
    if (data["peakDailyCount"].num() >= row["peakCountReward"].num()) return row;
  return {};
}

Value Peak::unfinishedSeries() const {
  const Value series = data["openSeries"].clone();
  if (!series.isRecord() || series.size() == 0) return {};
  if (!series.has("list")) series.set("list", Value::record());
  return series;
}

std::string missingFootballersHint() {
  const Teams ownTeams = Peak().ownTeams();
  if (ownTeams.readyTeamCount() == teamCount) return "";
  std::set<std::string> footballers;
  for (const Value& pcid : PlayerCardsMapModel().getCardList())
    footballers.insert(CardModel::owned(pcid).getCid().text());
  const int missingCount = teamCount * match::starterCount - static_cast<int>(footballers.size());
  if (missingCount > 0) return trans("peak_footballers_missing", missingCount);
  int benchCount = 0;
  for (const Value& lineUp : ownTeams.lineUps()) benchCount += static_cast<int>(lineUp["rep"].size());
  return missingCount + benchCount > 0 ? trans("peak_footballers_on_bench") : "";
}

bool Peak::hasReachedTopReward() const { return reachedRewardRow() == tables()["PeakRewardNum"][0]; }

Task<> createFirstTeamIfNone() {
  const Peak peak;
  const Value mainTeam = PlayerTeamsModel().getCurrentTeam(), bench = Value::record();
  if (!peak.data.isRecord() || peak.ownTeams().readyTeamCount() > 0 || !mainTeam.isRecord()) co_return;
  for (const auto& [slot, pcid] : mainTeam["rep"].entries())
    if (pcid != 0) bench.set(slot, pcid);
  const Reply reply = co_await peakSaveTeam({.ptid = peak.ownTeams().teamInGame(1) - 1,
                                             .formationID = mainTeam["formationID"],
                                             .init = mainTeam["init"],
                                             .rep = bench,
                                             .keyRoles = mainTeam,
                                             .tactics = mainTeam["tactics"],
                                             .selectedType = PlayerTeamsModel().getSelectedType()})
                          .onFailed(silently);
  if (reply.success) PlayerCardsMapModel().updateLocks(reply.val["lock"]);
}

Value ownLineUpsForGame(int gameNumber, const Value& tid) {
  const Teams ownTeams = Peak().ownTeams();
  const Value lineUps = Value::list();
  for (const Value& lineUp : ownTeams.lineUps()) lineUps.push(lineUp.clone());
  return normalizedTeams(
      {{"currTid", tid.isAbsent() ? ownTeams.lineUpInGame(gameNumber)["tid"] : tid}, {"teams", lineUps}});
}

}  // namespace club::peak
