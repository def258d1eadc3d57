// Match Bets: the player bets money on the results of invented matches. A new match begins every half hour.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Random.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr double matchInterval = 30 * secondsPerMinute;
constexpr int initialMatchCount = 6, shownMatchCount = 10, openMatchCount = 4;
constexpr size_t maxSavedBets = 30;

constexpr int homeWon = 1, drawn = 2, guestWon = 3;
constexpr int notStarted = 1, running = 2, finished = 3;             // values of `matchStatus`
constexpr int openBet = 1, wonBet = 2, paidOutBet = 3, lostBet = 4;  // values of `stakeStatus`

struct Team {
  const char* name;
  double strength;
};
struct Cup {
  const char* name;
  std::array<Team, 4> teams;
};
// A match ends before the next match of the same cup begins, so no team plays two matches at the same time.
constexpr Cup cups[] = {
    {"Harbour Cup", {{{"Harbour Rovers", 74}, {"Northgate", 66}, {"Saltwick", 60}, {"Old Mill", 55}}}},
    {"Valley Cup", {{{"Westfall", 70}, {"Lantern Bay", 68}, {"Stonebridge", 62}, {"Kestrel Park", 50}}}},
    {"Island Cup", {{{"Gull Point", 76}, {"Seven Sands", 64}, {"Marrow Isle", 63}, {"Tidewater", 58}}}},
    {"Northern Cup", {{{"Frostholm", 72}, {"Pinewood", 71}, {"Iron Hill", 57}, {"Eastmoor", 52}}}}};
static_assert(std::size(cups) * matchInterval > bets::matchDuration);

// ---- Matches ----

struct Fixture {
  const Cup& cup;
  const Team &home, &guest;
};

// The cups take turns. In each cup, every team plays at home against every other team.
Fixture fixtureOf(int match) {
  const Cup& cup = cups[match % std::size(cups)];
  const size_t round = match / std::size(cups), teams = cup.teams.size(), home = round % teams,
               guest = (home + 1 + round / teams % (teams - 1)) % teams;
  return {cup, cup.teams[home], cup.teams[guest]};
}

// The probability of a win is a logistic function of the home team's lead, which is measured in goals.
std::array<double, bets::resultCount> probabilitiesOf(int match) {
  constexpr double homeAdvantage = 5, strengthPerGoal = 20, drawProbabilityOfEquals = 0.28, steepness = 1.6;
  const auto [cup, home, guest] = fixtureOf(match);
  const double lead = (home.strength + homeAdvantage - guest.strength) / strengthPerGoal,
               draw = drawProbabilityOfEquals / (1 + lead * lead / 4),
               win = (1 - draw) / (1 + std::exp(-steepness * lead));
  return {win, draw, 1 - draw - win};
}

double oddsOf(int match, int result) { return std::floor(100 / probabilitiesOf(match)[result - 1]) / 100; }

struct Score {
  int home, guest;
  int result() const { return home > guest ? homeWon : home == guest ? drawn : guestWon; }
};

// Each player sees different scores, so that nobody can reveal the winners to others.
Score scoreOf(const Value& quiz, int match) {
  constexpr uint64_t seedFactor = 1'000'003;
  const auto beganMs = static_cast<int64_t>(quiz["began"].num() * 1000);
  Random random(static_cast<uint64_t>(beganMs) * seedFactor + match);
  const auto [win, draw, defeat] = probabilitiesOf(match);
  const double roll = random.real();
  const int fewerGoals = random.integer(0, 2), moreGoals = fewerGoals + random.integer(1, 2);
  if (roll < win) return {moreGoals, fewerGoals};
  return roll < win + draw ? Score{fewerGoals, fewerGoals} : Score{fewerGoals, moreGoals};
}

double kickOffAt(const Value& quiz, int match) {
  return quiz["began"].num() + (match - initialMatchCount + openMatchCount) * matchInterval;
}

// ---- Bets ----

// `past` counts the deleted bets. Only clubs from earlier versions have no `hasChance` (`Migrations.cpp`).
Value quizOf(const TrialClub& club) {
  const Value quiz = club.modeState(
      "quiz", {{"bets", Value::record()}, {"prized", 0}, {"past", Value::record()}, {"hasChance", true}});
  ensureStartTime(club, quiz, "began");
  return quiz;
}
int statusOf(const Value& quiz, int match, double now) {
  const double startsAt = kickOffAt(quiz, match);
  return now < startsAt ? notStarted : now < startsAt + bets::matchDuration ? running : finished;
}
int lastShownMatch(const Value& quiz, double now) {
  return initialMatchCount + static_cast<int>((now - quiz["began"].num()) / matchInterval);
}

std::string betId(int match, int result) { return std::to_string(match) + '-' + std::to_string(result); }

Value betsOn(const Value& quiz, int match) {
  const Value betsByResult = Value::record();
  for (int result = 1; result <= bets::resultCount; ++result)
    if (const Value bet = quiz["bets"][betId(match, result)]; bet.isRecord())
      betsByResult.set(std::to_string(result), {{"stakeNumber", bet["units"]}});
  return betsByResult;
}

Value matchOf(const Value& quiz, int match, double now) {
  const Value odds = Value::record(), stakes = Value::record();  // the stakes of other players are invented
  for (int result = 1; result <= bets::resultCount; ++result) {
    odds.set(std::to_string(result), oddsOf(match, result));
    stakes.set(std::to_string(result), std::round(100 * probabilitiesOf(match)[result - 1]) + match % 9);
  }
  const int status = statusOf(quiz, match, now);
  const auto [cup, home, guest] = fixtureOf(match);
  const Value record = {{"matchId", match},
                        {"matchStatus", status},
                        {"beginTime", kickOffAt(quiz, match)},
                        {"stakeEndTime", kickOffAt(quiz, match)},
                        {"homeTeam", home.name},
                        {"guestTeam", guest.name},
                        {"cupName", cup.name},
                        {"globalStakeInfo", {{"odds", odds}, {"stake", stakes}}},
                        {"selfStakeInfo", {{"stake", betsOn(quiz, match)}}}};
  if (status == finished) {
    const Score score = scoreOf(quiz, match);
    record.set("homeScore", score.home);
    record.set("guestScore", score.guest);
  }
  return record;
}

Value quizRecord(const TrialClub& club) {
  const Value quiz = quizOf(club), list = Value::list();
  const int last = lastShownMatch(quiz, club.now());
  for (int match = std::max(1, last + 1 - shownMatchCount); match <= last; ++match)
    list.push(matchOf(quiz, match, club.now()));
  return {{"serverTime", club.now()}, {"list", list}};
}
REGISTER(ServerActivity,
         {.kind = "QuizLottery",
          .name = "Match Bets",
          .desc = "Who wins? Each bet costs 1,000K. If you are right, you get your stake times the odds.",
          .record = quizRecord,
          .durationDays = 30,
          .pauseDays = 0});

double limitOf(const TrialClub& club) {
  double limit = 0;
  for (const auto& [id, row] : tables()["QuizLotteryLimit"].entries())
    for (const auto& [range, level] : {std::pair("teamLevelLimit", club.info["lvl"].num()),
                                       std::pair("vipLevelLimit", club.info["vip"]["lvl"].num())})
      if (row[range][0].num() <= level && level <= row[range][1].num())
        limit = std::max(limit, row["quizPrice"].num());
  return limit;
}

int stateOf(const Value& quiz, const Value& bet, double now) {
  if (statusOf(quiz, bet["match"].toint(), now) != finished) return openBet;
  if (bet["result"].toint() != scoreOf(quiz, bet["match"].toint()).result()) return lostBet;
  return bet["paid"].isTruthy() ? paidOutBet : wonBet;
}

void deleteOldBets(const Value& quiz, double now) {
  const Value bets = quiz["bets"], past = quiz["past"];
  while (bets.size() >= maxSavedBets) {
    const auto [id, oldest] = *bets.entries().begin();
    const int state = stateOf(quiz, oldest, now);
    if (state == openBet || state == wonBet) return;
    past.add("placed", 1);
    past.add("won", state == paidOutBet);
    bets.take(id);
  }
}

Value placeBet(const TrialClub& club, const Value& body) {
  const Value quiz = quizOf(club), bets = quiz["bets"];
  constexpr const char* refusal = "This bet doesn't exist.";
  const int match = requireInteger(body["matchId"], 1, lastShownMatch(quiz, club.now()), refusal),
            result = requireInteger(body["matchResult"], 1, bets::resultCount, refusal),
            units = requireCount(body["stakeNumber"]);
  double sum = units;
  for (const auto& [otherResult, placedBet] : betsOn(quiz, match).entries())
    sum += placedBet["stakeNumber"].num();
  if (statusOf(quiz, match, club.now()) != notStarted) throw Refused{"This match has already started."};
  if (sum * bets::stakeUnit > limitOf(club)) throw Refused{"This bet is above your limit for the match."};
  club.invest("m", units * bets::stakeUnit);
  deleteOldBets(quiz, club.now());
  const std::string id = betId(match, result);
  bets.set(id, {{"match", match}, {"result", result}, {"units", bets[id]["units"].num() + units}});
  return Value::record(
      {{"m", units * bets::stakeUnit}, {std::to_string(match), matchOf(quiz, match, club.now())}});
}

Value rowOf(const Value& quiz, const Value& bet, double now) {
  const int match = bet["match"].toint();
  const auto [cup, home, guest] = fixtureOf(match);
  return {{"matchId", match},
          {"homeTeam", home.name},
          {"guestTeam", guest.name},
          {"stakeResult", bet["result"]},
          {"stakeNumber", bet["units"]},
          {"odds", oddsOf(match, bet["result"].toint())},
          {"stakeStatus", stateOf(quiz, bet, now)}};
}

Value statisticOf(const Value& quiz, double now) {
  const Value past = quiz["past"];
  double placedCount = past["placed"].num(), settledCount = placedCount, wonCount = past["won"].num();
  for (const auto& [id, bet] : quiz["bets"].entries()) {
    const int state = stateOf(quiz, bet, now);
    ++placedCount;
    settledCount += state != openBet;
    wonCount += state == wonBet || state == paidOutBet;
  }
  return {{"stakeTotalTimes", placedCount},
          {"stakeOverTimes", settledCount},
          {"stakeWinTimes", wonCount},
          {"prized", quiz["prized"]}};
}

Value history(const Value& quiz, double now) {
  const Value list = Value::list();
  for (const auto& [id, bet] : quiz["bets"].entries()) list.push(rowOf(quiz, bet, now));
  return {{"list", list}, {"statistic", statisticOf(quiz, now)}};
}

Value payOut(const TrialClub& club, const Value& match) {
  const Value quiz = quizOf(club), paidBets = Value::list();
  double money = 0;
  for (const auto& [id, bet] : quiz["bets"].entries()) {
    if (bet["match"].text() != match.text() || stateOf(quiz, bet, club.now()) != wonBet) continue;
    bet.set("paid", true);
    money += bet["units"].num() * bets::stakeUnit * oddsOf(bet["match"].toint(), bet["result"].toint());
    paidBets.push(rowOf(quiz, bet, club.now()));
  }
  if (money == 0) throw Refused{"There is nothing to collect."};
  quiz.add("prized", money);
  const Value prize = club.give({{"m", money}});
  prize.set("list", paidBets);
  prize.set("statistic", statisticOf(quiz, club.now()));
  return prize;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("lottery/stake", [=](const Value& body) { return placeBet(club, body); });
  server.on("lottery/history", [=](const Value&) { return history(quizOf(club), club.now()); });
  server.on("lottery/bonus", [=](const Value& body) { return payOut(club, body["matchId"]); });
  server.counter("lotteryStake", [=]() -> Value {
    const Value quiz = quizOf(club);
    int wonCount = 0;
    for (const auto& [id, bet] : quiz["bets"].entries()) wonCount += stateOf(quiz, bet, club.now()) == wonBet;
    return wonCount;
  });
});

}  // namespace
}  // namespace club
