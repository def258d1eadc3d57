// League seasons: sponsors, the table and prizes
#include <algorithm>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/league/League.h"
#include "trial/league/LeagueSeason.h"

namespace club {
namespace {

constexpr int promotedClubCount = 2;  // as many are relegated

Value baseOf(const TrialClub& club) {
  const Value league = leagueStateOf(club);
  const Value base = Value::joinDisjointRecords(leagueMatchAllowance(club),
                                                {{"diff", league["level"]},
                                                 {"leagueRanking", leagueTableIndex(club, league)},
                                                 {"currScheduleIndex", league["round"]},
                                                 {"isFinal", league["isFinal"]},
                                                 {"seasonIncome", league["income"]}});
  if (league["sponsor"].num() > 0) base.set("sponserID", league["sponsor"]);
  if (league.has("before")) base.set("preSeason", league["before"]);
  return base;
}

Value sign(const TrialClub& club, const Value& id) {
  const Value league = leagueStateOf(club), offers = tables().row("SponsorLvl", league["level"]);
  if (league["sponsor"].num() > 0) throw Refused{"You already have a sponsor."};
  for (const auto& [slot, offer] : offers.entries()) {
    if (offer["ID"] != id) continue;
    league.set("sponsor", id);
    if (offer["type"] == SponsorType::PAY_IN_FULL) league.set("fee", offer["reward"]);
    return {};
  }
  throw Refused{"This sponsor isn't available."};
}

Value enter(const TrialClub& club) {
  const Value league = leagueStateOf(club);
  const double fee = league["fee"].num();
  if (fee > 0) earn(club, league, fee);
  league.set("fee", 0);
  strengthenRivals(club, league);
  const Value nextRound = league["rounds"][std::min(league["round"].toint(), leagueRoundCount - 1)];
  return {{"base", baseOf(club)},
          {"scheduleContent", fixtureOf(nextRound, clubIdOf(club))},
          {"scores", {{"scores", standingsOf(club, league)}}},
          {"sponserMoney", fee}};
}

Value collectPrize(const TrialClub& club) {
  const Value league = leagueStateOf(club);
  if (league["isFinal"] != LeagueSeasonState::PrizePending) throw Refused{"There is nothing to collect."};
  const int index = leagueTableIndex(club, league);
  const Value prize = tables().row("League", league["level"])["rank" + std::to_string(index + 1) + "Income"];
  league.set("isFinal", LeagueSeasonState::PrizeCollected);
  return {{"pos", index},
          {"contents", club.give({{"m", prize}})},
          {"shooter", bestFootballers(club, league, RankedBy::Goals)},
          {"assister", bestFootballers(club, league, RankedBy::Assists)}};
}

Value beginNext(const TrialClub& club) {
  const Value league = leagueStateOf(club), standing = ownStanding(club, league);
  if (league["isFinal"] != LeagueSeasonState::PrizeCollected) throw Refused{"The season isn't over yet."};
  const int index = standing["pos"].toint(), level = league["level"].toint(),
            change = index < promotedClubCount                             ? 1
                     : index >= league::clubsPerLeague - promotedClubCount ? -1
                                                                           : 0;
  const Value oldStanding = {{"diff", level}};
  for (const char* field : {"score", "pwin", "goal", "pos"}) oldStanding.set(field, standing[field]);
  league.set("before", oldStanding);
  beginSeason(club, league, std::clamp(level + change, 1, league::topLevel));
  return {};
}

Value ranksOf(const TrialClub& club) {
  const Value list = managers(), player = managerRow(club);
  const auto strongerCount = std::ranges::count_if(
      list.elements(), [&](const Value& manager) { return manager["power"].num() > player["power"].num(); });
  list.insert(static_cast<size_t>(strongerCount), player);
  for (size_t index = 0; index < list.size(); ++index) {
    list[index].set("id", list[index]["pid"]);
    list[index].set("pos", index);
  }
  return {{"pos", strongerCount}, {"rankLeague", list}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("league/index", [=](const Value&) -> Value {
    const Value base = baseOf(club), rivals = Value::list();
    for (const Value& id : leagueClubIds(leagueStateOf(club)))
      if (!isOwnClub(club, id)) rivals.push({{"id", id}, {"type", "npc"}});
    return {{"base", base}, {"opponentList", rivals}};
  });
  server.on("league/sponsor", [=](const Value& body) { return sign(club, body["id"]); });
  server.on("league/schedule", [=](const Value&) -> Value {
    return {{"base", baseOf(club)}, {"list", leagueStateOf(club)["rounds"]}};
  });
  server.on("league/enter", [=](const Value&) { return enter(club); });
  server.on("league/reward", [=](const Value&) { return collectPrize(club); });
  server.on("league/newSeason", [=](const Value&) { return beginNext(club); });
  server.on("league/rank", [=](const Value&) { return ranksOf(club); });
  server.on("league/board", [=](const Value& body) -> Value {
    const bool byGoals = body["type"] == "shoot";
    return {{byGoals ? "shooter" : "assister",
             bestFootballers(club, leagueStateOf(club), byGoals ? RankedBy::Goals : RankedBy::Assists)}};
  });
  server.on("league/report", [=](const Value&) -> Value {
    const Value league = leagueStateOf(club);
    return {{"base", baseOf(club)},
            {"shooter", bestFootballers(club, league, RankedBy::Goals)},
            {"assister", bestFootballers(club, league, RankedBy::Assists)}};
  });
});

}  // namespace

Value leagueStandingOf(const TrialClub& club, const Value& pid) {
  const Value ranks = ranksOf(club)["rankLeague"], league = club.modeState("league");
  for (const Value& row : ranks.items()) {
    if (row["pid"] != pid) continue;
    const int index = row["pos"].toint();
    if (!isOwnClub(club, pid))
      return {{"diff", leagueLevelFor(row["power"].num())},
              {"pos", index % league::clubsPerLeague + 1},
              {"totalPos", index + 1}};
    if (league["round"].num() > 0)
      return {
          {"diff", league["level"]}, {"pos", leagueTableIndex(club, league) + 1}, {"totalPos", index + 1}};
  }
  return {};
}

}  // namespace club
