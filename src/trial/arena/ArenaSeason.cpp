#include "trial/arena/ArenaSeason.h"

#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "emulator/Version.h"
#include "libs/Order.h"
#include "rules/MatchConstants.h"
#include "sides/Chance.h"
#include "trial/GameServer.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Standings.h"
#include "trial/Timers.h"
#include "trial/grounds/Grounds.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr double secondsUntilDraw = 60, secondsFromDrawToKickOff = 30;

// ---- The draw ----

Value entryOf(const ArenaSeason& season, const Value& id, const Value& zone) {
  const TrialClub club = clubWithId(season.club, id);
  return {{"id", id}, {"sid", club.info["sid"]}, {"power", arenaPowerOf(club, zone)}};
}

Value clubsFor(const ArenaSeason& season, const Value& zone) {
  const Value ownEntry = entryOf(season, season.ownId(), zone), entries = Value::list();
  std::vector<std::pair<double, int>> candidates;
  for (int index = 1; index <= managerCount; ++index)
    candidates.emplace_back(
        relativePowerDifference(arenaPowerOf(clubOf(managerPid(index)), zone), ownEntry["power"].num()),
        index);
  std::ranges::sort(candidates);
  for (size_t i = 0; entries.size() < cupClubCount; ++i)
    for (int peer = 0; peer <= peersPerManager; ++peer)
      entries.push(entryOf(season, managerPid(candidates[i].second, peer), zone));
  entries.set(entries.size() - 1, ownEntry);  // the player's club takes the last place
  std::ranges::stable_sort(entries.mutableElements(), std::greater(), numericField("power"));
  return entries;
}

int stageOf(const ArenaSeason& season, const Value& id) {
  return gradeStageForScore(
      arenaStateOf(clubWithId(season.club, id))["zones"][season.seasonRecord()["zone"]]["score"]);
}

Value gradesOf(const ArenaSeason& season, const Value& group) {
  std::vector<int> stages;
  for (const Value& club : group.items()) stages.push_back(stageOf(season, club["id"]));
  std::ranges::sort(stages, std::greater());
  const Value list = Value::list();
  for (size_t i = 0; i < stages.size(); ++i)
    if (i == 0 || stages[i] != stages[i - 1])
      list.push({{"stage", stages[i]}, {"cnt", std::ranges::count(stages, stages[i])}});
  return {{"list", list}, {"stage", stages[stages.size() / 2]}};
}

void drawGroups(const ArenaSeason& season) {
  const Value record = season.arenaState(), seasonRecord = season.seasonRecord(),
              zone = season.signUpRecord()["zone"];
  sides::Rng rng(static_cast<uint64_t>(record.add("seasons", 1).num()));
  seasonRecord.set("cup", newCup(clubsFor(season, zone), rng));
  seasonRecord.set("zone", zone);
  seasonRecord.set("drawn", season.signUpRecord()["drawAt"]);
  seasonRecord.set("played", 0);
  seasonRecord.set("read", 0);
  seasonRecord.set("videos", Value::record());
  seasonRecord.set("groupID", record["seasons"].text() + arenaGroupLetters[ownGroupIndex(season)]);
  seasonRecord.set("grades", gradesOf(season, season.cup()["groups"][ownGroupIndex(season)]));
  season.signUpRecord().clear();
}

// ---- Matches ----

// The player may have sold footballers since the sign-up.
bool canPlay(const TrialClub& club, const Value& zone) {
  return hasElevenStarters(arenaLineUpOf(club, zone));
}

double powerOf(const ArenaSeason& season, const Value& id) {
  for (const Value& group : season.cup()["groups"].items())
    for (const Value& club : group.items())
      if (club["id"] == id) return club["power"].num();
  return 1;
}

// Poisson-distributed, like goals in real matches
int randomGoals(double expectedGoals, sides::Rng& rng) {
  int goals = 0;
  for (double product = rng.real(); product > std::exp(-expectedGoals); product *= rng.real()) ++goals;
  return goals;
}

void playByChance(const ArenaSeason& season, const Value& match, sides::Rng& rng) {
  constexpr double goalsAgainstEqual = 1.3;
  constexpr double maxPowerRatio = 3;
  const double powerRatio =
      std::clamp(powerOf(season, match["t1"]["id"]) / powerOf(season, match["t2"]["id"]), 1 / maxPowerRatio,
                 maxPowerRatio);
  match["t1"].set("goal", randomGoals(goalsAgainstEqual * powerRatio, rng));
  match["t2"].set("goal", randomGoals(goalsAgainstEqual / powerRatio, rng));
}

void playShootOut(const Value& match, sides::Rng& rng) {
  const int goals = rng.integer(2, 5);
  const bool isFirstWinner = rng.coin(0.5);
  match["t1"].set("goal_penalty", isFirstWinner ? goals : goals - 1);
  match["t2"].set("goal_penalty", isFirstWinner ? goals - 1 : goals);
}

Value matchFor(const ArenaSeason& season, const Value& tie, const Value& match) {
  const bool isFirst = match["t1"]["id"] == season.ownId(), isAtHome = isFirst == (match["h"] == 1),
             isNeutral = match["gameStage"] == "final";
  const Value zone = season.seasonRecord()["zone"];
  const TrialClub rival = clubOf(match[isFirst ? "t2" : "t1"]["id"]);
  const Value record =
      matchAgainst(season.club, rival, "arena", arenaLineUpOf(season.club, zone), arenaLineUpOf(rival, zone));
  const Value baseInfo = record["baseInfo"];
  baseInfo.set("home", isNeutral  ? match::Ground::Neutral
                       : isAtHome ? match::Ground::Home
                                  : match::Ground::Away);
  baseInfo.set("matchTime", isNeutral        ? match::MatchTime::ExtraTimeAndShootOut
                            : tie.size() > 1 ? match::MatchTime::SecondLeg
                                             : match::MatchTime::MayBeDrawn);
  if (tie.size() > 1)
    baseInfo.set("preRace", {{"player", tie[0][isFirst ? "t2" : "t1"]["goal"]},
                             {"opponent", tie[0][isFirst ? "t1" : "t2"]["goal"]}});
  if (!isNeutral) applyGrassAndWeather(isAtHome ? season.club : rival, "Arena", record);
  return record;
}

void playOwnMatch(const ArenaSeason& season, const Value& tie, const Value& match) {
  const Value record = matchFor(season, tie, match), result = simulateMatch(season.club, record),
              videos = season.seasonRecord()["videos"], vid = std::to_string(videos.size() + 1);
  const bool isFirst = match["t1"]["id"] == season.ownId();
  for (const auto& [side, team] :
       {std::pair{isFirst ? "t1" : "t2", "player"}, {isFirst ? "t2" : "t1", "opponent"}}) {
    match[side].set("goal", result[team]["score"]);
    match[side].set("goal_penalty", result[team]["penaltyScore"]);
  }
  match.set("vid", vid);
  match.set("version", emulator::coreGameVer);
  videos.set(
      vid,
      PlayedMatch{.match = record, .statistics = result, .request = {{"ops", Value::record()}}}.recording());
}

// ---- End of the season ----

// `rank` is the place in the group if the season ends there. In the knockout, it is 2 for the loser of a tie
// and 1 for the winner of the cup.
void finish(const ArenaSeason& season, size_t rank) {
  season.seasonRecord().set("finish", {{"rank", rank}, {"order", season.playedRoundCount()}});
}

void updateElimination(const ArenaSeason& season, const Value& round) {
  if (season.isOver()) return;
  if (season.playedRoundCount() + 1 == groupRoundCount) {
    const Value table = groupTableOf(season.cup(), ownGroupIndex(season));
    for (size_t i = qualifiersPerGroup; i < table.size(); ++i)
      if (table[i]["id"] == season.ownId()) finish(season, i + 1);
  }
  if (season.playedRoundCount() < groupRoundCount) return;
  for (const Value& match : round.items())
    for (const auto& [ownSide, otherSide] : {std::pair{"t1", "t2"}, {"t2", "t1"}}) {
      if (match[ownSide]["id"] != season.ownId()) continue;
      if (match[otherSide].has("advance")) finish(season, 2);
      if (match[ownSide].has("advance") && season.playedRoundCount() + 1 == cupRoundCount) finish(season, 1);
    }
}

void playRound(const ArenaSeason& season) {
  const size_t roundIndex = season.playedRoundCount();
  const Value cup = season.cup(), round = cup["rounds"][roundIndex];
  sides::Rng rng(static_cast<uint64_t>(season.arenaState()["seasons"].num()) * cupRoundCount + roundIndex);
  for (size_t i = 0; i < round.size(); ++i) {
    const Value match = round[i],
                tie = roundIndex < groupRoundCount ? Value::list({match}) : knockoutTie(cup, roundIndex, i);
    if (playsIn(match, season.ownId()) && canPlay(season.club, season.seasonRecord()["zone"]))
      playOwnMatch(season, tie, match);
    else
      playByChance(season, match, rng);
    const bool isDecisive =
        roundIndex >= groupRoundCount && (match["stageOrder"] == 1 || match["gameStage"] == "final");
    if (!isDecisive) continue;
    if (isLevel(tie)) playShootOut(match, rng);
    markWinner(tie);
  }
  updateElimination(season, round);
  season.seasonRecord().set("played", roundIndex + 1);
}

Value resultRow(const Value& finish) {
  for (const auto& [id, row] : tables()["ArenaScore"].entries())
    if (row["ranking"] == finish["rank"] && row["gameOrder"] == finish["order"])
      return Value::joinDisjointRecords(row, {{"id", id}});
  return {};
}

}  // namespace

Value signUp(const ArenaSeason& season, const Value& zone) {
  requireTournament(zone);
  if (season.isPlaying() || season.signUpRecord().has("zone"))
    throw Refused{"You are already playing in another tournament."};
  if (!canPlay(season.club, zone)) throw Refused{"You need eleven eligible players, including a goalkeeper."};
  season.signUpRecord().set("zone", zone);
  season.signUpRecord().set("drawAt", season.club.now() + secondsUntilDraw);
  return {{"isSign", true}, {"zone", zone}, {"cd", secondsUntilDraw}};
}

Value withdraw(const ArenaSeason& season) {
  if (season.isPlaying()) throw Refused{"You can't withdraw after the draw."};
  season.signUpRecord().clear();
  return {{"isSign", false}, {"zone", ""}};
}

size_t ownGroupIndex(const ArenaSeason& season) {
  const Value groups = season.cup()["groups"];
  for (size_t i = 0; i < groups.size(); ++i)
    for (const Value& club : groups[i].items())
      if (club["id"] == season.ownId()) return i;
  return 0;
}

void catchUp(const ArenaSeason& season) {
  const double now = season.club.now();
  if (season.signUpRecord().has("zone") && secondsLeft(season.club, season.signUpRecord(), "drawAt") <= 0)
    drawGroups(season);
  while (season.isPlaying() && season.playedRoundCount() < cupRoundCount) {
    const double kickOffAt = season.kickOffAt(season.playedRoundCount());
    if (season.cup()["rounds"].size() == season.playedRoundCount() &&
        now >= kickOffAt - secondsFromDrawToKickOff)
      drawKnockoutRound(season.cup());
    if (now < kickOffAt) return;
    playRound(season);
  }
}

Value collect(const ArenaSeason& season) {
  const Value seasonRecord = season.seasonRecord(), medals = season.arenaState()["medals"];
  if (!season.isOver() || seasonRecord["collected"].isTruthy()) throw Refused{"There is nothing to collect."};
  const char* currency = requireTournament(seasonRecord["zone"]).medalCurrency;
  const Value reward =
      tables().row("ArenaReward", seasonRecord["grades"]["stage"])[resultRow(seasonRecord["finish"])["id"]];
  medals.add(currency, reward.num());
  seasonRecord.set("collected", true);
  return Value::record({{currency, reward}});
}

Value quit(const ArenaSeason& season) {
  const Value seasonRecord = season.seasonRecord(), zone = season.arenaState()["zones"][seasonRecord["zone"]],
              finish = seasonRecord["finish"];
  if (!seasonRecord["collected"].isTruthy()) throw Refused{"Collect your reward first."};
  const double score = std::max(1.0, zone["score"].num() + resultRow(finish)["score"].num());
  zone.set("score", score);
  zone.set("h_score", std::max(score, zone["h_score"].num()));
  zone.add("seasons", 1);
  if (finish["rank"] == 1) zone.add("champCnt", 1);
  seasonRecord.clear();
  return Value::record();
}

}  // namespace club
