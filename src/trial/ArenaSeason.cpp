#include "trial/ArenaSeason.h"

#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "emulator/Version.h"
#include "libs/Json.h"
#include "libs/Order.h"
#include "sides/Lineups.h"
#include "trial/Grounds.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Timers.h"

namespace club {
namespace {

constexpr double untilDraw = 60, stageDrawnBefore = 30;  // seconds

// ---- The draw ----

Value entryOf(const ArenaSeason& of, const Value& id, const Value& zone) {
  const TrialClub club = clubWithId(of.club, id);
  return {{"id", id}, {"sid", club.info["sid"]}, {"power", arenaPowerOf(club, zone)}};
}

Value clubsFor(const ArenaSeason& of, const Value& zone) {
  const Value own = entryOf(of, of.id(), zone), all = Value::list();
  std::vector<std::pair<double, int>> places;
  for (int index = 1; index <= managerCount; ++index)
    places.emplace_back(
        relativePowerDifference(arenaPowerOf(clubOf(managerPid(index)), zone), own["power"].num()), index);
  std::ranges::sort(places);
  for (size_t i = 0; all.size() < cupClubCount; ++i)
    for (int peer = 0; peer <= peersPerManager; ++peer)
      all.push(entryOf(of, managerOrPeerPid(places[i].second, peer), zone));
  all.set(all.size() - 1, own);
  std::ranges::stable_sort(all.mutableElements(), std::greater(), by("power"));
  return all;
}

Value stageOf(const ArenaSeason& of, const Value& id) {
  return arenaStageForScore(arenaStateOf(clubWithId(of.club, id))["zones"][of.season()["zone"]]["score"]);
}

Value gradesOf(const ArenaSeason& of, const Value& group) {
  std::vector<double> stages;
  for (const Value& club : group.items()) stages.push_back(stageOf(of, club["id"]).num());
  std::ranges::sort(stages, std::greater());
  const Value list = Value::list();
  for (size_t i = 0; i < stages.size(); ++i)
    if (i == 0 || stages[i] != stages[i - 1])
      list.push({{"stage", stages[i]}, {"cnt", std::ranges::count(stages, stages[i])}});
  return {{"list", list}, {"stage", stages[stages.size() / 2]}};
}

void draw(const ArenaSeason& of) {
  const Value record = of.record(), season = of.season(), zone = of.sign()["zone"];
  sides::Rng chance(static_cast<uint64_t>(record.add("seasons", 1).num()));
  season.set("cup", drawGroups(clubsFor(of, zone), chance));
  season.set("zone", zone);
  season.set("drawn", of.sign()["drawAt"]);
  season.set("played", 0);
  season.set("read", 0);
  season.set("videos", Value::record());
  season.set("groupID", record["seasons"].text() + arenaGroupLetters[ownGroupIndex(of)]);
  season.set("grades", gradesOf(of, of.cup()["groups"][ownGroupIndex(of)]));
  of.sign().clear();
}

// ---- Matches ----

double strengthOf(const ArenaSeason& of, const Value& id) {
  for (const Value& group : of.cup()["groups"].items())
    for (const Value& club : group.items())
      if (club["id"] == id) return club["power"].num();
  return 1;
}

int goalsBy(double expected, sides::Rng& chance) {
  int goals = 0;
  for (double left = chance.real(); left > std::exp(-expected); left *= chance.real()) ++goals;
  return goals;
}

void playByChance(const ArenaSeason& of, const Value& match, sides::Rng& chance) {
  constexpr double goalsOfEquals = 1.3;
  constexpr double mostLead = 3;
  const double lead = std::clamp(strengthOf(of, match["t1"]["id"]) / strengthOf(of, match["t2"]["id"]),
                                 1 / mostLead, mostLead);
  match["t1"].set("goal", goalsBy(goalsOfEquals * lead, chance));
  match["t2"].set("goal", goalsBy(goalsOfEquals / lead, chance));
}

void shootOut(const Value& match, sides::Rng& chance) {
  const int goals = chance.integer(2, 5);
  const bool isFirst = chance.coin(0.5);
  match["t1"].set("goal_penalty", isFirst ? goals : goals - 1);
  match["t2"].set("goal_penalty", isFirst ? goals - 1 : goals);
}

Value matchFor(const ArenaSeason& of, const Value& tie, const Value& match) {
  constexpr int extraTime = 1, secondLeg = 5;  // values of `matchTime`, which say what follows a draw
  const bool isFirst = match["t1"]["id"] == of.id(), isAtHome = isFirst == (match["h"] == 1),
             isNeutral = match["gameStage"] == "final";
  const Value zone = of.season()["zone"];
  const TrialClub rival = clubOf(match[isFirst ? "t2" : "t1"]["id"]);
  const Value record =
      matchAgainst(of.club, rival, "arena", arenaLineUpOf(of.club, zone), arenaLineUpOf(rival, zone));
  const Value about = record["baseInfo"];
  about.set("home", isNeutral ? 2 : isAtHome ? 1 : 0);
  about.set("matchTime", isNeutral ? extraTime : tie.size() > 1 ? secondLeg : sides::noExtraTimeRule);
  if (tie.size() > 1)
    about.set("preRace", {{"player", tie[0][isFirst ? "t2" : "t1"]["goal"]},
                          {"opponent", tie[0][isFirst ? "t1" : "t2"]["goal"]}});
  if (!isNeutral) applyGrassAndWeather(isAtHome ? of.club : rival, "Arena", record);
  return record;
}

void playOwn(const ArenaSeason& of, const Value& tie, const Value& match) {
  const Value record = matchFor(of, tie, match), result = simulateMatch(of.club, record),
              videos = of.season()["videos"], vid = std::to_string(videos.size() + 1);
  const bool isFirst = match["t1"]["id"] == of.id();
  for (const auto& [side, in] :
       {std::pair{isFirst ? "t1" : "t2", "player"}, {isFirst ? "t2" : "t1", "opponent"}}) {
    match[side].set("goal", result[in]["score"]);
    match[side].set("goal_penalty", result[in]["penaltyScore"]);
  }
  match.set("vid", vid);
  match.set("version", emulator::coreGameVer);
  videos.set(
      vid, PlayedMatch{.match = record, .statistics = result, .request = {{"ops", Value::record()}}}.video());
}

// ---- End of the season ----

void finish(const ArenaSeason& of, size_t rank) {
  of.season().set("finish", {{"rank", rank}, {"order", of.played()}});
}

void updateElimination(const ArenaSeason& of, const Value& round) {
  if (of.isOver()) return;
  if (of.played() + 1 == groupRoundCount) {
    const Value table = groupTableOf(of.cup(), ownGroupIndex(of));
    for (size_t i = 2; i < table.size(); ++i)
      if (table[i]["id"] == of.id()) finish(of, i + 1);
  }
  if (of.played() < groupRoundCount) return;
  for (const Value& match : round.items())
    for (const auto& [own, other] : {std::pair{"t1", "t2"}, {"t2", "t1"}}) {
      if (match[own]["id"] != of.id()) continue;
      if (match[other].has("advance")) finish(of, 2);
      if (match[own].has("advance") && of.played() + 1 == cupRoundCount) finish(of, 1);
    }
}

void playRound(const ArenaSeason& of) {
  const size_t order = of.played();
  const Value cup = of.cup(), round = cup["rounds"][order];
  sides::Rng chance(static_cast<uint64_t>(of.record()["seasons"].num()) * cupRoundCount + order);
  for (size_t i = 0; i < round.size(); ++i) {
    const Value match = round[i],
                tie = order < groupRoundCount ? Value::list({match}) : knockoutTie(cup, order, i);
    if (playsIn(match, of.id()))
      playOwn(of, tie, match);
    else
      playByChance(of, match, chance);
    const bool decides =
        order >= groupRoundCount && (match["stageOrder"] == 1 || match["gameStage"] == "final");
    if (!decides) continue;
    if (isLevel(tie)) shootOut(match, chance);
    advanceWinner(tie);
  }
  updateElimination(of, round);
  of.season().set("played", order + 1);
}

Value resultRow(const Value& finish) {
  for (const auto& [id, row] : tables()["ArenaScore"].entries())
    if (row["ranking"] == finish["rank"] && row["gameOrder"] == finish["order"])
      return Value::joined(row, {{"id", id}});
  return {};
}

}  // namespace

Value signUp(const ArenaSeason& of, const Value& zone) {
  tournamentIndex(zone);
  if (of.isPlaying() || of.sign().has("zone"))
    throw Refused{"You are already playing in another tournament."};
  of.sign().set("zone", zone);
  of.sign().set("drawAt", of.club.now() + untilDraw);
  return {{"isSign", true}, {"zone", zone}, {"cd", untilDraw}};
}

Value withdraw(const ArenaSeason& of) {
  if (of.isPlaying()) throw Refused{"You can't withdraw after the draw."};
  of.sign().clear();
  return {{"isSign", false}, {"zone", ""}};
}

size_t ownGroupIndex(const ArenaSeason& of) {
  const Value groups = of.cup()["groups"];
  for (size_t i = 0; i < groups.size(); ++i)
    for (const Value& club : groups[i].items())
      if (club["id"] == of.id()) return i;
  return 0;
}

void catchUp(const ArenaSeason& of) {
  const double now = of.club.now();
  if (of.sign().has("zone") && secondsLeft(of.club, of.sign(), "drawAt") <= 0) draw(of);
  while (of.isPlaying() && of.played() < cupRoundCount) {
    const double next = of.kickOff(of.played());
    if (of.cup()["rounds"].size() == of.played() && now >= next - stageDrawnBefore)
      drawKnockoutRound(of.cup());
    if (now < next) return;
    playRound(of);
  }
}

Value collect(const ArenaSeason& of) {
  const Value season = of.season(), medals = of.record()["medals"];
  if (!of.isOver() || season["collected"].isTrue()) throw Refused{"There is nothing to collect."};
  const char* currency = tournaments[tournamentIndex(season["zone"])].medals;
  const Value won = tables().row("ArenaReward", season["grades"]["stage"])[resultRow(season["finish"])["id"]];
  medals.add(currency, won.num());
  season.set("collected", true);
  return Value::record({{currency, won}});
}

Value quit(const ArenaSeason& of) {
  const Value season = of.season(), zone = of.record()["zones"][season["zone"]], finish = season["finish"];
  if (!season["collected"].isTrue()) throw Refused{"Collect your reward first."};
  const double score = std::max(1.0, zone["score"].num() + resultRow(finish)["score"].num());
  zone.set("score", score);
  zone.set("h_score", std::max(score, zone["h_score"].num()));
  zone.add("seasons", 1);
  if (finish["rank"] == 1) zone.add("champCnt", 1);
  season.clear();
  return Value::record();
}

}  // namespace club
