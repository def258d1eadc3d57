// The ladder, on which managers play against each other for higher ranks
#include <algorithm>

#include "core/Tables.h"
#include "emulator/Version.h"
#include "libs/Durations.h"
#include "libs/Order.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/grounds/Grounds.h"
#include "trial/ladder/Ladder.h"
#include "trial/mail/Mail.h"
#include "trial/rank/Ranking.h"

namespace club {
namespace {

constexpr double paymentInterval = secondsPerDay / ladder::rewardPayoutsPerDay,
                 breakDuration = 10 * secondsPerMinute;
constexpr int paymentsPerSeason = 14 * ladder::rewardPayoutsPerDay;
constexpr double seasonDuration = paymentsPerSeason * paymentInterval;
constexpr size_t maxPastSeasons = 5;
constexpr int matchesPerDay = 10;
constexpr size_t rivalsShown = 5, maxRecords = 20;
constexpr int maxRankStep = 3;
constexpr int paymentsPerAttack = 6;
constexpr size_t maxAttacksWhileAway = 3;

constexpr const char* topCard = "Bandamaro7";

struct SeasonReward {
  int firstRank, lastRank;
  const char* card = nullptr;
  int pieces = 0, recruits, money;
};
constexpr SeasonReward seasonRewards[] = {
    {.firstRank = 1, .lastRank = 1, .card = topCard, .recruits = 10, .money = 2'000'000},
    {.firstRank = 2, .lastRank = 2, .card = "Almourado7", .recruits = 8, .money = 1'500'000},
    {.firstRank = 3, .lastRank = 3, .card = "Ardennois7", .recruits = 6, .money = 1'000'000},
    {.firstRank = 4, .lastRank = 10, .pieces = 40, .recruits = 4, .money = 500'000},
    {.firstRank = 11, .lastRank = 20, .pieces = 20, .recruits = 3, .money = 300'000},
    {.firstRank = 21, .lastRank = 30, .pieces = 10, .recruits = 2, .money = 200'000},
    {.firstRank = 31, .lastRank = 50, .recruits = 1, .money = 100'000}};

struct LadderState {
  TrialClub club;
  GameServer& server;
  Value state, order = state["order"], scores = state["scores"], seasons = state["seasons"],
               records = state["records"];

  Value ownPid() const { return club.info["_id"]; }
};

double deletedSeasonCount(const Value& state) { return state["forgotten"].num(); }
double finishedSeasonCount(const Value& state) {
  return deletedSeasonCount(state) + static_cast<double>(state["seasons"].size());
}

// ---- Ranks and their income ----

double honourForRank(int rank) {
  for (const auto& [id, row] : tables()["LadderDailyReward"].entries())
    if (row["rankHigh"].num() <= rank && rank <= row["rankLow"].num()) return row["reward"].num();
  return 0;
}

void payHonour(const Value& order, const Value& scores) {
  int rank = 0;
  for (const Value& pid : order.items()) scores.add(pid, honourForRank(++rank));
}

Value standings(const Value& scores) {
  const Value rows = Value::list();
  for (const auto& [pid, score] : scores.entries()) rows.push({{"pid", pid}, {"score", score}});
  std::ranges::stable_sort(rows.mutableElements(), std::greater(), numericField("score"));
  return rows;
}

Value initialState(const TrialClub& club) {
  const Value order = Value::list(), lastSeason = Value::list();
  for (int index = 1; index <= managerCount; ++index) {
    order.push(managerPid(index));
    lastSeason.push({{"pid", managerPid(index)}, {"score", paymentsPerSeason * honourForRank(index)}});
  }
  const auto higherCount = std::ranges::count_if(
      order.elements(), [&](const Value& pid) { return managerLevelOf(pid) >= club.info["lvl"].toint(); });
  order.insert(static_cast<size_t>(higherCount), club.info["_id"]);
  return {{"order", order},
          {"scores", Value::record()},
          {"seasons", Value::list({lastSeason})},
          {"records", Value::list()},
          {"payments", 0},
          {"waiting", 0},  // uncollected honour
          {"restUntil", 0},
          {"step", 1}};
}

// ---- Seasons ----

Value contentsOf(const SeasonReward& reward) {
  const Value contents = {{"item", makeItemList(CommonConstants::OneTicket, reward.recruits)},
                          {"m", reward.money}};
  if (reward.card) contents.set("card", makeItemList(reward.card));
  if (reward.pieces > 0) contents.set("cardPiece", makeItemList("generalPiece", reward.pieces));
  return contents;
}

void endSeason(const LadderState& ladder) {
  const Value season = standings(ladder.scores), order = Value::list();
  for (const Value& row : season.items()) order.push(row["pid"]);
  const int rank = rankOf(order, ladder.ownPid());
  for (const SeasonReward& reward : seasonRewards)
    if (reward.firstRank <= rank && rank <= reward.lastRank)
      sendMail(ladder.club, "The Season Is Over",
               "Your final rank in this season of the Arena: " + std::to_string(rank) + ".",
               contentsOf(reward));
  ladder.seasons.push(season);
  for (; ladder.seasons.size() > maxPastSeasons; ladder.seasons.take(0))
    ladder.state.set("forgotten", deletedSeasonCount(ladder.state) + 1);
  ladder.scores.clear();
  ladder.state.set("payments", 0);
}

// ---- Matches between managers ----

void addRecord(const LadderState& ladder, double now, const Value& rival, const PlayedMatch& played,
               int rankChange) {
  ladder.records.push({{"vid", ladder.state.add("played", 1)},
                       {"opponent", managerRow(rival)},
                       {"home", 1},
                       {"homeScore", played.goalsFor()},
                       {"awayScore", played.goalsAgainst()},
                       {"rankChg", rankChange},
                       {"new", 1},
                       {"version", played.request["version"]},
                       {"c_t", now},
                       {"match", played.recording()}});
  if (ladder.records.size() > maxRecords) ladder.records.take(0);
}

void attackPlayer(const LadderState& ladder) {
  const int ownRank = rankOf(ladder.order, ladder.ownPid());
  const Value rival = ladder.order[ownRank];  // ranked just below the player, because ranks start at 1
  if (rival.isAbsent()) return;
  const Value match = matchAgainst(ladder.club, clubOf(rival), match::MatchType::LADDER);
  applyGrassAndWeather(ladder.club, "Ladder", match);
  const PlayedMatch played{.match = match,
                           .statistics = simulateMatch(ladder.club, match),
                           .request = {{"ops", Value::record()}, {"version", emulator::coreGameVer}}};
  const bool hasFallen = played.goalsFor() < played.goalsAgainst();
  if (hasFallen) swapRanks(ladder.order, ownRank, ownRank + 1);
  addRecord(ladder, ladder.state["paidAt"].num(), rival, played, hasFallen ? -1 : 0);
}

// ---- Time ----

void payUntilNow(const LadderState& ladder) {
  const Value state = ladder.state;
  size_t attacks = 0;
  const auto unpaidSeconds = [&] { return secondsSince(ladder.club, state, "paidAt"); };
  while (unpaidSeconds() >= paymentInterval) {
    state.add("paidAt", paymentInterval);
    payHonour(ladder.order, ladder.scores);
    state.add("waiting", honourForRank(rankOf(ladder.order, ladder.ownPid())));
    const int payments = state.add("payments", 1).toint();
    simulateMatchBetweenOthers(ladder.order, ladder.ownPid(), payments);
    if (payments % paymentsPerAttack == 0 && attacks++ < maxAttacksWhileAway) attackPlayer(ladder);
    if (payments < paymentsPerSeason) continue;
    endSeason(ladder);
    // Skips the missed seasons after a long absence
    if (unpaidSeconds() >= 3 * seasonDuration) state.set("paidAt", ladder.club.now());
  }
}

double secondsLeftInSeason(const LadderState& ladder) {
  const Value state = ladder.state;
  return (paymentsPerSeason - state["payments"].num()) * paymentInterval -
         (ladder.club.now() - state["paidAt"].num());
}

// ---- The main screen ----

// Prefers opponents ranked above the player.
Value offerRivals(const LadderState& ladder) {
  const Value rivals = Value::record();
  const int ownRank = rankOf(ladder.order, ladder.ownPid()), step = ladder.state["step"].toint();
  const auto add = [&](int rank) {
    const Value pid = ladder.order[rank - 1];
    rivals.set(pid, Value::joinDisjointRecords(managerRow(pid), {{"rank", rank}}));
  };
  for (int rank = ownRank - step; rank >= 1 && rivals.size() < rivalsShown; rank -= step) add(rank);
  for (int rank = ownRank + 1; rivals.size() < rivalsShown; ++rank) add(rank);
  saveOfferedOpponents(ladder.state, rivals);
  return rivals;
}

double secondsLeftInBreak(const LadderState& ladder) {
  return secondsLeft(ladder.club, ladder.state, "restUntil");
}

Value infoOf(const LadderState& ladder) {
  return {{"rank", rankOf(ladder.order, ladder.ownPid())},
          {"cd", secondsLeftInBreak(ladder)},
          {"matchCount", std::max(0, matchesPerDay - today(ladder.club, "ladder")["matches"].toint())},
          {"rewardPoint", ladder.state["waiting"]},
          {"lp", ladder.club.info["lp"].num()},
          {"rivals", offerRivals(ladder)}};
}

Value claim(const LadderState& ladder) {
  ladder.club.info.add("lp", ladder.state["waiting"].num());
  ladder.state.set("waiting", 0);
  return {{"rewardPoint", 0}, {"contents", {{"lp", ladder.club.info["lp"]}}}};
}

// ---- Matches ----

Value applyResult(const LadderState& ladder, const Value& rival, const PlayedMatch& played) {
  const int oldRank = rankOf(ladder.order, ladder.ownPid()), rivalRank = rankOf(ladder.order, rival);
  const bool hasClimbed = played.isWon() && rivalRank < oldRank;
  if (hasClimbed) swapRanks(ladder.order, oldRank, rivalRank);
  ladder.state.set("restUntil", ladder.club.now() + breakDuration);
  addRecord(ladder, ladder.club.now(), rival, played, hasClimbed ? oldRank - rivalRank : 0);
  return {{"rankchg", hasClimbed}};
}

Value payForMatch(const TrialClub& club) {
  const bool isFree = today(club, "ladder").add("matches", 1).num() <= matchesPerDay;
  return isFree ? Value() : club.pay("d", Prices::extraLadderMatchPrice);
}

Value start(const LadderState& ladder, const Value& rival) {
  requireOfferedOpponent(ladder.state, rival);
  if (secondsLeftInBreak(ladder) > 0) throw Refused{"Your team needs a break. Wait, or skip the break."};
  const Value match = matchAgainst(ladder.club, clubOf(rival), match::MatchType::LADDER);
  applyGrassAndWeather(ladder.club, "Ladder", match);
  return {{"match", beginMatch(
                        ladder.club, ladder.server, match,
                        [=](const PlayedMatch& played) { return applyResult(ladder, rival, played); },
                        [=] { return payForMatch(ladder.club); })}};
}

Value skipBreak(const LadderState& ladder) {
  if (secondsLeftInBreak(ladder) <= 0) return {{"cd", 0}};
  const Value cost = ladder.club.pay("d", Prices::ladderBreakSkipPrice);
  ladder.state.set("restUntil", 0);
  return {{"cost", cost}, {"cd", 0}};
}

// The player then knows the records, so they are no longer new.
Value readRecords(const LadderState& ladder) {
  const Value rows = Value::list();
  for (const Value& record : ladder.records.items()) {
    const Value row = record.clone();
    row.take("match");
    rows.push(row);
    record.set("new", 0);
  }
  return rows;
}

Value videoOf(const LadderState& ladder, const Value& vid) {
  Value video;
  for (const Value& record : ladder.records.items())
    if (record["vid"] == vid) video = record["match"];
  return replayOf(video);
}

// ---- Rankings ----

Value boardOf(const LadderState& ladder, const Value& rows) {
  const Value board = {{"rank", Value::record()}};
  int rank = 0;
  for (const Value& row : rows.items()) {
    const Value entry = Value::joinDisjointRecords(managerRow(ladder.club, row["pid"]),
                                                   {{"rank", ++rank}, {"seasonScore", row["score"]}});
    entry.take("pid");
    board["rank"].set(row["pid"], entry);
    if (row["pid"] == ladder.ownPid()) board.set("self", entry);
  }
  return board;
}

Value boardNow(const LadderState& ladder) {
  const Value rows = Value::list();
  for (const Value& pid : ladder.order.items())
    rows.push({{"pid", pid}, {"score", ladder.scores[pid].num()}});
  return boardOf(ladder, rows);
}

Value boardOfCurrentSeason(const LadderState& ladder) {
  const Value board =
      ladder.scores.size() == 0 ? boardNow(ladder) : boardOf(ladder, standings(ladder.scores));
  board.set("seasonCd", secondsLeftInSeason(ladder));
  return board;
}

// `season` is "current" for the current ranks, "season" for this season's scores, or the number of a past
// season.
Value boardForSeason(const LadderState& ladder, const std::string& season) {
  if (season == "current") return boardNow(ladder);
  if (season == "season") return boardOfCurrentSeason(ladder);
  return boardOf(ladder, ladder.seasons[Value(season).num() - 1 - deletedSeasonCount(ladder.state)]);
}

Value pastSeasons(const LadderState& ladder) {
  const Value ids = Value::list();
  for (double id = finishedSeasonCount(ladder.state); id > deletedSeasonCount(ladder.state); --id)
    ids.push(id);
  return ids;
}

Value seasonReward(const LadderState& ladder) {
  const Value reply = boardOfCurrentSeason(ladder), rewards = Value::list();
  for (const SeasonReward& reward : seasonRewards)
    rewards.push(
        {{"rankHigh", reward.firstRank}, {"rankLow", reward.lastRank}, {"contents", contentsOf(reward)}});
  reply.set("seasonName", finishedSeasonCount(ladder.state) + 1);
  reply.set("topCard", topCard);
  reply.set("seasonReward", rewards);
  return reply;
}

SERVE([](const TrialClub& club, GameServer& server) {
  const LadderState ladder{club, server, club.modeState("ladder", initialState(club))};
  server.beforeEachReply([=] { payUntilNow(ladder); });
  server.on("ladder/info", [=](const Value&) { return infoOf(ladder); });
  server.on("ladder/reward", [=](const Value&) { return claim(ladder); });
  server.on("ladder/updateRival", [=](const Value&) -> Value {
    ladder.state.set("step", ladder.state["step"].toint() % maxRankStep + 1);
    return {{"rivals", offerRivals(ladder)}};
  });
  server.on("ladder/start", [=](const Value& body) { return start(ladder, body["pid"]); });
  server.on("ladder/buyCd", [=](const Value&) { return skipBreak(ladder); });
  server.on("ladder/record", [=](const Value&) { return readRecords(ladder); });
  server.on("ladder/video", [=](const Value& body) { return videoOf(ladder, body["vid"]); });
  server.on("ladder/rankList", [=](const Value&) -> Value {
    return Value::joinDisjointRecords(boardNow(ladder), {{"list", pastSeasons(ladder)}});
  });
  server.on("ladder/rank", [=](const Value& body) { return boardForSeason(ladder, body["season"].text()); });
  server.on("ladder/seasonReward", [=](const Value&) { return seasonReward(ladder); });
  server.counter("ladderRecord", [=]() -> Value {
    return std::ranges::count_if(ladder.records.elements(),
                                 [](const Value& record) { return record["new"].isTruthy(); });
  });
});

}  // namespace

Value ladderStandingOf(const TrialClub& club, const Value& pid) {
  const Value ladder = club.modeState("ladder");
  const int rank = rankOf(ladder["order"], pid);
  if (rank > static_cast<int>(ladder["order"].size())) return {};  // not on the ladder
  return {
      {"season", finishedSeasonCount(ladder) + 1}, {"rank", rank}, {"score", ladder["scores"][pid].num()}};
}

}  // namespace club
