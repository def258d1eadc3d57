// Bets on matches that go on by the clock, one after the other, for ever.
#include <algorithm>
#include <cmath>
#include <string>

#include "core/AccountConstants.h"
#include "core/GameRules.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/Activities.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr double betweenMatches = 30 * secondsPerMinute;
constexpr int atFirst = 6, shown = 8, open = 4, before = 1, running = 2, finished = 3;
constexpr size_t betsKept = 30;
constexpr double odds[] = {1.8, 3.2, 4.1};  // of a win, a draw and a defeat
constexpr const char* teams[] = {"Harbour Rovers", "Northgate", "Saltwick",
                                 "Old Mill",       "Westfall",  "Lantern Bay"};

double kickOff(const Value& quiz, int match) {
  return quiz["began"].num() + (match - atFirst + open) * betweenMatches;
}

// When it began, the bets by match and result, and how many more there were: {placed, won}
Value quizOf(const TrialClub& club) {
  const Value quiz =
      club.modeState("quiz", {{"bets", Value::record()}, {"prized", 0}, {"past", Value::record()}});
  secondsSince(club, quiz, "began");
  return quiz;
}
int statusOf(const Value& quiz, int match, double now) {
  const double begins = kickOff(quiz, match);
  return now < begins ? before : now < begins + bets::matchDuration ? running : finished;
}
int resultOf(int match) { return match % 3 + 1; }
int lastShown(const Value& quiz, double now) {
  return atFirst + static_cast<int>((now - quiz["began"].num()) / betweenMatches);
}

Value betsOn(const Value& quiz, int match) {
  const Value own = Value::record();
  for (int result = 1; result <= 3; ++result)
    if (const Value bet = quiz["bets"][std::to_string(match) + "-" + std::to_string(result)]; bet.isRecord())
      own.set(std::to_string(result), {{"stakeNumber", bet["units"]}});
  return own;
}

Value matchOf(const Value& quiz, int match, double now) {
  const Value all = Value::record(), stakes = Value::record();
  for (int result = 1; result <= 3; ++result) {
    all.set(std::to_string(result), odds[result - 1]);
    stakes.set(std::to_string(result), 40 / result + match);
  }
  const int status = statusOf(quiz, match, now);
  const Value record = {{"matchId", match},
                        {"matchStatus", status},
                        {"beginTime", kickOff(quiz, match)},
                        {"stakeEndTime", kickOff(quiz, match)},
                        {"homeTeam", teams[match % 6]},
                        {"guestTeam", teams[(match + 1) % 6]},
                        {"cupName", "Harbour Cup"},
                        {"globalStakeInfo", {{"odds", all}, {"stake", stakes}}},
                        {"selfStakeInfo", {{"stake", betsOn(quiz, match)}}}};
  if (status == finished) {
    record.set("homeScore", resultOf(match) == 1 ? 2 : 1);
    record.set("guestScore", resultOf(match) == 3 ? 2 : 1);
  }
  return record;
}

Value quizRecord(const TrialClub& club) {
  const Value quiz = quizOf(club), list = Value::list();
  const int last = lastShown(quiz, club.now());
  for (int match = std::max(1, last + 1 - shown); match <= last; ++match)
    list.push(matchOf(quiz, match, club.now()));
  return {{"serverTime", club.now()}, {"list", list}};
}
REGISTER(ServedActivity, {"QuizLottery", "Match Bets", "Who wins? Bet on it.", quizRecord, 30, 0});

double limitOf(const TrialClub& club) {
  double limit = 0;
  for (const auto& [id, row] : tables()["QuizLotteryLimit"].entries())
    for (const auto& [range, reached] : {std::pair("teamLevelLimit", club.info["lvl"].num()),
                                         std::pair("vipLevelLimit", club.info["vip"]["lvl"].num())})
      if (row[range][0].num() <= reached && reached <= row[range][1].num())
        limit = std::max(limit, row["quizPrice"].num());
  return limit;
}

// States of a bet: open, won, paid, lost
int stateOf(const Value& quiz, const Value& bet, double now) {
  if (statusOf(quiz, bet["match"].toint(), now) != finished) return 1;
  if (bet["result"].toint() != resultOf(bet["match"].toint())) return 4;
  return bet["paid"].isTrue() ? 3 : 2;
}

void forgetOld(const Value& quiz, double now) {
  const Value bets = quiz["bets"], past = quiz["past"];
  while (bets.size() >= betsKept) {
    const auto [id, oldest] = *bets.entries().begin();
    const int state = stateOf(quiz, oldest, now);
    if (state < 3) return;
    past.add("placed", 1);
    past.add("won", state == 3);
    bets.take(id);
  }
}

Value bet(const TrialClub& club, const Value& body) {
  const Value quiz = quizOf(club), bets = quiz["bets"];
  constexpr const char* unknown = "There is no such bet.";
  const int match = requireInteger(body["matchId"], 1, lastShown(quiz, club.now()), unknown),
            result = requireInteger(body["matchResult"], 1, std::size(odds), unknown),
            units = requestedCount(body["stakeNumber"]);
  double sum = units;
  for (const auto& [other, own] : betsOn(quiz, match).entries()) sum += own["stakeNumber"].num();
  if (statusOf(quiz, match, club.now()) != before) throw Refused{"This match has begun."};
  if (sum * bets::unit > limitOf(club)) throw Refused{"You can't bet so much."};
  club.pay("m", units * bets::unit);
  forgetOld(quiz, club.now());
  const std::string id = std::to_string(match) + "-" + std::to_string(result);
  bets.set(id, {{"match", match}, {"result", result}, {"units", bets[id]["units"].num() + units}});
  return Value::record(
      {{"m", units * bets::unit}, {std::to_string(match), matchOf(quiz, match, club.now())}});
}

Value rowOf(const Value& quiz, const Value& bet, double now) {
  const int match = bet["match"].toint();
  return {{"matchId", match},
          {"homeTeam", teams[match % 6]},
          {"guestTeam", teams[(match + 1) % 6]},
          {"stakeResult", bet["result"]},
          {"stakeNumber", bet["units"]},
          {"odds", odds[bet["result"].toint() - 1]},
          {"stakeStatus", stateOf(quiz, bet, now)}};
}

Value statisticOf(const Value& quiz, double now) {
  const Value past = quiz["past"];
  double placed = past["placed"].num(), settled = placed, won = past["won"].num();
  for (const auto& [id, bet] : quiz["bets"].entries()) {
    const int state = stateOf(quiz, bet, now);
    ++placed;
    settled += state > 1;
    won += state == 2 || state == 3;
  }
  return {{"stakeTotalTimes", placed},
          {"stakeOverTimes", settled},
          {"stakeWinTimes", won},
          {"prized", quiz["prized"]}};
}

Value history(const Value& quiz, double now) {
  const Value list = Value::list();
  for (const auto& [id, bet] : quiz["bets"].entries()) list.push(rowOf(quiz, bet, now));
  return {{"list", list}, {"statistic", statisticOf(quiz, now)}};
}

Value payOut(const TrialClub& club, const Value& match) {
  const Value quiz = quizOf(club), settled = Value::list();
  double money = 0;
  for (const auto& [id, bet] : quiz["bets"].entries()) {
    if (bet["match"].text() != match.text() || stateOf(quiz, bet, club.now()) != 2) continue;
    bet.set("paid", true);
    money += bet["units"].num() * bets::unit * odds[bet["result"].toint() - 1];
    settled.push(rowOf(quiz, bet, club.now()));
  }
  if (money == 0) throw Refused{"There is nothing to collect."};
  quiz.add("prized", money);
  const Value prize = club.give({{"m", money}});
  prize.set("list", settled);
  prize.set("statistic", statisticOf(quiz, club.now()));
  return prize;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("lottery/stake", [=](const Value& body) { return bet(club, body); });
  server.on("lottery/history", [=](const Value&) { return history(quizOf(club), club.now()); });
  server.on("lottery/bonus", [=](const Value& body) { return payOut(club, body["matchId"]); });
  server.counter("lotteryStake", [=]() -> Value {
    const Value quiz = quizOf(club);
    int won = 0;
    for (const auto& [id, bet] : quiz["bets"].entries()) won += stateOf(quiz, bet, club.now()) == 2;
    return won;
  });
});

}  // namespace
}  // namespace club
