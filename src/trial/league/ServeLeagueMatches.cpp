// League matches: the matches left today, results, and income from tickets and sponsors
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "rules/MatchConstants.h"
#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/grounds/Grounds.h"
#include "trial/honours/Honours.h"
#include "trial/league/LeagueSeason.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr int prices[] = {20, 40, 80, 120, 160};
constexpr int winsPerFreeTraining = 3;

// ---- Remaining matches ----

void recover(const TrialClub& club, const Value& league) {
  while (league["free"].num() < league::maxFreeMatches && secondsLeft(club, league, "next") <= 0) {
    league.add("free", 1);
    league.add("next", league::freeMatchInterval);
  }
}

double vipMatches(const TrialClub& club) { return privilege(club, "leagueMatches"); }

Value matchCountsToday(const TrialClub& club) { return today(club, "league"); }

Value useMatch(const TrialClub& club, const Value& league) {
  const Value counts = matchCountsToday(club);
  if (league["free"].num() > 0) {
    if (league["free"].num() == league::maxFreeMatches)
      league.set("next", club.now() + league::freeMatchInterval);
    league.add("free", -1);
  } else if (counts["vip"].num() < vipMatches(club)) {
    counts.add("vip", 1);
  } else {
    throw Refused{"You have no matches left today."};
  }
  return {};
}

double matchesBoughtToday(const TrialClub& club) { return matchCountsToday(club)["bought"].num(); }

double purchasableMatchesLeft(const TrialClub& club) {
  const double purchaseLimit = std::min(privilege(club, "leagueBuys"), 1.0 * std::size(prices));
  return std::max(0.0, purchaseLimit - matchesBoughtToday(club));
}

Value buyMatch(const TrialClub& club) {
  const Value league = leagueStateOf(club), counts = matchCountsToday(club);
  const auto boughtCount = static_cast<size_t>(counts["bought"].toint());
  if (purchasableMatchesLeft(club) <= 0) throw Refused{"You can't buy any more matches today."};
  const Value cost = club.pay("d", prices[boughtCount]);
  counts.set("bought", boughtCount + 1);
  league.add("free", 1);
  return {{"base", leagueMatchAllowance(club)}, {"cost", {{"num", cost["num"]}}}};
}

// ---- League Week ----

Value leagueWeek(const TrialClub& club) {
  const double purchasableCount = purchasableMatchesLeft(club),
               purchaseLimit = purchasableCount + matchesBoughtToday(club);
  return {{"times", purchaseLimit},
          {"base", isLeagueUnlocked(club) ? Value{{"l_buy", purchasableCount}} : Value::record()}};
}
REGISTER(ServerActivity, {.kind = "CareerDouble",
                          .name = "League Week",
                          .desc = "League matches earn twice as much money.",
                          .record = leagueWeek,
                          .durationDays = 7,
                          .pauseDays = 7});

int incomeMultiplier(const TrialClub& club) { return isActive(club, "CareerDouble") ? 2 : 1; }

// ---- A match ----

struct HomeIncome {
  double total;
  Value detail;  // how much each building contributes
};

// The table `Building` contains seats, attendance in percent, and extra income in hundredths of a percent.
HomeIncome homeIncome(const Value& league, const Value& buildings, int eventFactor) {
  const auto effectOf = [&](const char* type) {
    return tables()["Building"][type][buildings[type]["lvl"].toint()]["index"][0].num();
  };
  const double seats = effectOf("Audience"), attendance = effectOf("Parking") / 100,
               tickets = tables().row("League", league["level"])["homeIncome"].num() * eventFactor *
                         (1 + seats / 100'000) * attendance,
               lighting = tickets * effectOf("Lighting") / 10'000,
               scoreboard = (tickets + lighting) * effectOf("Board") / 10'000,
               shop = tickets * effectOf("Store") / 10'000;
  return {std::round(tickets + lighting + scoreboard + shop),
          {{"capacityAudience", seats},
           {"rateParking", {{"rate", attendance}, {"wave", 1}}},
           {"priceLighting", lighting},
           {"priceBoard", scoreboard},
           {"priceStore", shop}}};
}

Value sponsorOf(const Value& league) { return tables().row("Sponsor", league["sponsor"]); }

// Every few wins, one of the starters gets a free training session.
Value giveFreeTraining(const TrialClub& club, const Value& league) {
  if (league["wins"].toint() % winsPerFreeTraining != 1) return Value::list();
  const Value trainees = Value::list();
  for (const auto& [position, pcid] : activeLineUp(club)["init"].entries())
    if (pcid.isTruthy() && canTrainAttributes(club.requireCard(pcid))) trainees.push(pcid);
  if (trainees.size() == 0) return trainees;
  const Value pcid = nextInCycle(club, "freeAdvance", trainees);
  club.requireCard(pcid).add("freeAdvance", 1);
  return Value::list({{{"pcid", pcid}, {"freeAdvance", 1}}});
}

void endSeason(const TrialClub& club, const Value& league) {
  league.set("isFinal", LeagueSeasonState::PrizePending);
  const Value standing = ownStanding(club, league);
  if (standing["pos"] == 0) recordAchievement(club, "leagueTitle");
  if (standing["win"] == leagueRoundCount) recordAchievement(club, "perfectSeason");
  for (const auto& [rankedBy, achievement] :
       {std::pair(RankedBy::Goals, "topScorer"), std::pair(RankedBy::Assists, "topAssister")})
    if (isOwnClub(club, bestFootballers(club, league, rankedBy)[0]["tid"]))
      recordAchievement(club, achievement);
}

Value applyResult(const TrialClub& club, const PlayedMatch& played) {
  const Value league = leagueStateOf(club), roundIndex = league["round"],
              round = league["rounds"][roundIndex], fixture = fixtureOf(round, clubIdOf(club)),
              buildings = buildingInfoOf(club)["list"];
  const bool isFirst = isOwnClub(club, fixture["t1"]["id"]), isHome = (fixture["h"] == 1) == isFirst;
  const int oldPosition = leagueTableIndex(club, league), incomeFactor = incomeMultiplier(club);
  fixture[isFirst ? "t1" : "t2"].set("goal", played.goalsFor());
  fixture[isFirst ? "t2" : "t1"].set("goal", played.goalsAgainst());
  playOtherMatches(club, round);

  const Value settlement = {{"winGoals", played.goalsFor() - played.goalsAgainst()},
                            {"currScheduleIndex", roundIndex},
                            {"score", round},
                            {"leaguePreRanking", oldPosition}};
  if (isHome) {
    const HomeIncome income = homeIncome(league, buildings, incomeFactor);
    settlement.set("buildsLvl", buildings);
    settlement.set("homeDetail", income.detail);
    settlement.set("homeIncome", earn(club, league, income.total));
  }
  if (played.isWon()) {
    league.add("wins", 1);
    settlement.set("freeAdvance", giveFreeTraining(club, league));
    if (const Value sponsor = sponsorOf(league); sponsor["type"] != SponsorType::PAY_IN_FULL)
      settlement.set("sponserMoney", earn(club, league, incomeFactor * sponsor["reward"].num()));
  }
  league.set("round", roundIndex.num() + 1);
  if (roundIndex.num() + 1 == leagueRoundCount) endSeason(club, league);
  return settlement;
}

Value start(const TrialClub& club, GameServer& server) {
  const Value league = leagueStateOf(club);
  if (league["sponsor"].num() == 0 || league["isFinal"] != LeagueSeasonState::Running)
    throw Refused{"Sign a sponsor or start a new season first."};
  const Value fixture = fixtureOf(league["rounds"][league["round"]], clubIdOf(club)),
              rival = opponentOf(club, fixture);
  const bool isHome = (fixture["h"] == 1) == isOwnClub(club, fixture["t1"]["id"]);
  rival.set("home", isHome ? match::Ground::Home : match::Ground::Away);
  return beginMatch(
      club, server, matchAgainst(club, rival, match::MatchType::LEAGUE),
      [=](const PlayedMatch& played) { return applyResult(club, played); },
      [=] { return useMatch(club, league); });
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] {
    if (isLeagueUnlocked(club)) recover(club, leagueStateOf(club));
  });
  server.counter("leagueLimit", [=]() -> Value {
    const Value league = club.modeState("league");
    return league["sponsor"].num() > 0 && league["free"].num() >= league::maxFreeMatches ? 1 : 0;
  });
  server.on("league/start", [=, &server](const Value&) { return start(club, server); });
  server.on("league/buy", [=](const Value&) { return buyMatch(club); });
});

}  // namespace

Value leagueMatchAllowance(const TrialClub& club) {
  const Value league = leagueStateOf(club), counts = matchCountsToday(club), price = Value::list();
  for (const int diamonds : prices) price.push(diamonds);
  const double freeMatches = std::min(league["free"].num(), 1.0 * league::maxFreeMatches);
  const bool isWaiting = freeMatches < league::maxFreeMatches;
  return {{"free", freeMatches},
          {"r_t", isWaiting ? league["next"].num() - club.now() : 0},
          {"extraMaxCount", vipMatches(club)},
          {"extraCnt", counts["vip"].num()},
          {"buy", counts["bought"].num()},
          {"l_buy", purchasableMatchesLeft(club)},
          {"diamond", price}};
}

}  // namespace club
