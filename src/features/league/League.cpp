#include "features/league/League.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/reports/CustomEvent.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/NativeEvents.h"
#include "rules/GameRules.h"
#include "rules/MatchConstants.h"
#include "rules/TableConstants.h"
#include "tessel/ReplyListeners.h"
#include "tessel/control/Timer.h"

namespace club::league {
namespace {

constexpr int atHome = 1;

// ---- Replies ----

Value record() {
  if (!stored::LeagueInfo.get().isRecord()) stored::LeagueInfo.set(Value::record());
  return stored::LeagueInfo.get();
}

void merge(const Value& base, const Value& fields) {
  for (const auto& [field, value] : fields.entries()) base.set(field, value);
  if (fields.has("r_t"))
    base.set("nextGainedAt", fields["r_t"].num() > 0 ? endTimeAfter(fields["r_t"]) : Value());
}

// Replaces `base`, because merging would keep a former sponsor.
void takeBase(const Value& fields) {
  if (!fields.isRecord()) return;
  const Value base = Value::record(), info = record();
  merge(base, fields);
  if (base["diff"] != info["base"]["diff"]) info.set("rounds", {});
  info.set("base", base);
}

void takeIndex(const Reply& reply) {
  takeBase(reply.val["base"]);
  record().set("managers", reply.val["opponentList"]);
}

void takeSchedule(const Reply& reply) {
  takeBase(reply.val["base"]);
  record().set("rounds", reply.val["list"]);
}

void takeSeason(const Reply& reply) {
  takeBase(reply.val["base"]);
  record().set("next", reply.val["scheduleContent"]);
  record().set("standings", reply.val["scores"]["scores"]);
  PlayerInfoModel().addMoney(Settlement{reply.val}.sponsorIncome());
  sendSafely(Changed);
}

void takeMatch(const Reply& reply) {
  const Settlement settlement{reply.val["settlement"]};
  if (reply.val["matchType"] != match::MatchType::LEAGUE || !settlement.record.isRecord()) return;
  record().set("newResult", settlement.record);
  if (settlement.money() > 0) PlayerInfoModel().addMoney(settlement.money());
  for (const Value& entry : settlement.freeTrainingSessions().items())
    if (const CardModel card = CardModel::owned(entry["pcid"]); card.exists())
      card.setFreeTrainings(card.getFreeTrainings() + entry["freeAdvance"].toint());
  const Value rounds = League().rounds();
  if (const auto round = static_cast<size_t>(settlement.record["currScheduleIndex"].toint());
      round < rounds.size())
    rounds.set(round, settlement.record["score"]);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[leagueIndex.path].push_back(takeIndex);
  on.reply[leagueSchedule.path].push_back(takeSchedule);
  on.reply[leagueEnter.path].push_back(takeSeason);
  on.reply[leagueSeasonInfo.path].push_back([](const Reply& reply) { takeBase(reply.val["base"]); });
  on.reply[leagueBuyChallengeTimes.path].push_back(
      [](const Reply& reply) { merge(League().base(), reply.val["base"]); });
  on.reply[leagueReward.path].push_back(
      [](const Reply&) { League().base().set("isFinal", LeagueSeasonState::PrizeCollected); });
  on.reply[leagueNewSeason.path].push_back([](const Reply&) { record().set("rounds", {}); });
  on.reply["match/match"].push_back(takeMatch);
});

// ---- Analytics ----

enum Source { Prize = 1, Sponsor, HomeMatch };

void reportMoney(Source source, double money) {
  if (money > 0) natevt().trig(native::PelloryBISendCounterRes, "inflow", static_cast<int>(source), money);
}

REPORTS(
    {leagueStartMatch.path,
     [](const Reply&) { report("LeagueMatchStart", League().level(), PlayerTeamsModel().getTotalPower()); }},
    {leagueEnter.path,
     [](const Reply& reply) {
       const double fee = Settlement{reply.val}.sponsorIncome();
       reportGains({{"m", fee}}, "1", "1");
       reportMoney(Sponsor, fee);
     }},
    {"match/match",
     [](const Reply& reply) {
       const Settlement settlement{reply.val["settlement"]};
       if (reply.val["matchType"] != match::MatchType::LEAGUE) return;
       reportMoney(HomeMatch, settlement.homeIncome());
       reportMoney(Sponsor, settlement.sponsorIncome());
       report("GetMoney", "1", settlement.money());
     }},
    {leagueReward.path,
     [](const Reply& reply) {
       reportGains(reply.val["contents"], "1", "1");
       reportMoney(Prize, reply.val["contents"]["m"].num());
     }},
    {leagueBuyChallengeTimes.path, [](const Reply& reply) { reportDiamondCost(reply.val["cost"], "4"); }});

}  // namespace

// ---- The season ----

std::vector<double> League::prizes() const {
  const Value row = tables().row("League", level());
  std::vector<double> all;
  for (int index = 1; index <= clubsPerLeague; ++index)
    all.push_back(row["rank" + std::to_string(index) + "Income"].num());
  return all;
}

std::string sponsorTerms(const Value& sponsor) {
  return trans(sponsor["type"] == SponsorType::PAY_IN_FULL ? "league_oneTimeGetSponsorshipFees"
                                                           : "league_everyWinAGameGetSponsorshipFees");
}

Value League::sponsor() const { return tables().row("Sponsor", base()["sponserID"]); }

std::vector<Value> League::sponsors() const {
  const Value row = tables().row("SponsorLvl", level());
  return {row["1"], row["2"]};
}

LeagueStanding League::standingOf(const Value& club) const {
  for (const Value& row : standings().items())
    if (const LeagueStanding standing{row}; standing.club() == club) return standing;
  return {};
}

// Includes the free matches that the player has gained since the last reply.
FreeMatches League::freeMatches() const {
  FreeMatches matches{base()["free"].toint(), base()["nextGainedAt"]};
  while (!matches.nextGainedAt.isAbsent() && secondsUntil(matches.nextGainedAt) <= 0) {
    ++matches.count;
    matches.nextGainedAt =
        matches.count < maxFreeMatches ? Value(matches.nextGainedAt.num() + freeMatchInterval) : Value();
  }
  return matches;
}

double League::matchPrice() const {
  return purchasableMatchesLeft() > 0 ? base()["diamond"][boughtMatchCount()].num() : 0;
}

// ---- Clubs and footballers ----

LeagueClub findClub(const Value& id) {
  if (const PlayerInfoModel me; id == me.getID()) return {me.getName(), me.getTeamLogo(), true};
  if (const Value club = tables()["LeagueTeam"][id]; club.isRecord()) {
    const Value team = tables()["TeamTotal"][club["teamID"]], preset = tables()["InitTeam"][team["robotID"]];
    return {team["teamName"], preset.isRecord() ? preset["logo"] : team["teamLogo"]};
  }
  const League season;
  for (const Value& list : {season.managers(), season.standings(),
                            Value::list({season.nextFixture()["t1"], season.nextFixture()["t2"]})})
    for (const Value& manager : list.items())
      if (manager["id"] == id && manager.has("name")) return {manager["name"], manager["logo"]};
  return {};
}

Sides sidesOf(const Value& fixture) {
  const auto side = [&](const char* key) {
    const Value team = fixture[key];
    return Side{team["id"], team["goal"], team["power"]};
  };
  if (fixture["h"] == atHome) return {side("t1"), side("t2")};
  return {side("t2"), side("t1")};
}

Value TopFootballer::name() const {
  const Value computerRow = tables()["NPCCard"][card()];
  return (computerRow.isRecord() ? computerRow : tables()["Card"][card()])["name2"];
}

double Settlement::homeIncome() const { return std::max(0.0, record["homeIncome"].num()); }
double Settlement::sponsorIncome() const { return std::max(0.0, record["sponserMoney"].num()); }

}  // namespace club::league
