// A season of the Talmira League: sign-up, draw, tables, matches and the reward
#include <algorithm>

#include "trial/ArenaSeason.h"
#include "trial/Grounds.h"
#include "trial/Managers.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int running = 2, over = 3, rewarded = 4;

bool hasNext(const ArenaSeason& of) {
  return of.isPlaying() && !of.isOver() && of.played() < of.cup()["rounds"].size();
}

Value ownNext(const ArenaSeason& of) {
  if (hasNext(of))
    for (const Value& match : of.cup()["rounds"][of.played()].items())
      if (playsIn(match, of.id())) return match;
  return Value::record();
}

Value info(const ArenaSeason& of) {
  const Value record = of.record(), season = of.season(), sign = of.sign(), arena = record["zones"].clone();
  arena.set("sid", of.club.info["sid"]);
  if (of.isPlaying()) {
    for (const char* field : {"zone", "groupID", "read"}) arena.set(field, season[field]);
    for (const auto& [field, value] : season["finish"].entries()) arena.set(field, value);
    arena.set("stage", season["grades"]["stage"]);
    arena.set("valid", true);
    arena.set("state", season["collected"].isTrue() ? rewarded : of.isOver() ? over : running);
  }
  if (hasNext(of)) {
    arena.set("gameOrder", of.played());
    arena.set("lastTime", of.kickOff(of.played()) - of.club.now());
  }
  const Value signedUp = {{"isSign", sign.has("zone")}, {"zone", sign["zone"].text()}};
  if (sign.has("zone")) signedUp.set("cd", sign["drawAt"].num() - of.club.now());
  const Value all = {{"arena", arena}, {"sign", signedUp}};
  for (const Tournament& each : tournaments) all.set(each.medals, record["medals"][each.medals].num());
  return all;
}

Value brief(const ArenaSeason& of, const Value& pid) {
  const Value info = pid == of.id() ? of.club.info : managerRow(pid);
  return {{"name", info["name"]}, {"logo", info["logo"]}, {"sid", info["sid"]}};
}

Value group(const ArenaSeason& of) {
  if (!of.isPlaying()) throw Refused{"The draw hasn't taken place yet."};
  of.season().set("read", 1);
  const Value clubs = Value::list();
  for (const Value& club : of.cup()["groups"][ownGroupIndex(of)].items())
    clubs.push(Value::joined(brief(of, club["id"]), {{"_id", club["id"]}}));
  return {{"group", {{"group", std::string(1, arenaGroupLetters[ownGroupIndex(of)])}, {"list", clubs}}},
          {"stage", of.season()["grades"]}};
}

Value participants(const ArenaSeason& of) {
  const Value all = Value::record(), calendar = Value::list();
  for (const Value& clubs : of.cup()["groups"].items())
    for (const Value& club : clubs.items()) all.set(club["id"], brief(of, club["id"]));
  for (size_t round = 0; round < cupRoundCount; ++round) calendar.push({{"time", of.kickOff(round)}});
  return {{"brief", all}, {"match", {{"list", calendar}}}};
}

Value nextRace(const ArenaSeason& of) {
  const Value race = ownNext(of).clone(), clubs = Value::record(), grades = Value::record(),
              power = Value::record(), zone = of.season()["zone"];
  if (race.size() == 0) return {{"race", race}};
  if (race["gameStage"] == "group") race.set("groupOrder", ownGroupIndex(of) + 1);
  for (const char* side : {"t1", "t2"}) {
    const Value id = race[side]["id"];
    const TrialClub club = clubWithId(of.club, id);
    clubs.set(id, brief(of, id));
    grades.set(id, {{"score", arenaStateOf(club)["zones"][zone]["score"]}});
    power.set(id, {{"power", arenaPowerOf(club, zone)}});
  }
  return {{"race", race},
          {"brief", clubs},
          {"stage", grades},
          {"power", power},
          {"time", {{"time", of.kickOff(of.played())}}}};
}

Value groupBoard(const ArenaSeason& of) {
  const Value schedule = Value::list(), scores = Value::list(), rounds = of.cup()["rounds"];
  for (size_t group = 0; of.isPlaying() && group < cupGroupCount; ++group) {
    const Value own = Value::list();
    for (size_t round = 0; round < groupRoundCount; ++round)
      own.push(Value::list({rounds[round][2 * group], rounds[round][2 * group + 1]}));
    schedule.push(own);
    scores.push(groupTableOf(of.cup(), group));
  }
  return {{"schedule", schedule}, {"scores", scores}};
}

Value knockoutBoard(const ArenaSeason& of, const Value& pid = {}) {
  const Value board = Value::record(), rounds = of.cup()["rounds"];
  for (size_t order = groupRoundCount; order < rounds.size(); ++order)
    for (size_t i = 0; i < rounds[order].size(); ++i) {
      const Value match = rounds[order][i], stage = match["gameStage"];
      // The entry of the second leg contains both legs
      if (match["stageOrder"] == 0 && order + 1 < cupRoundCount) continue;
      if (!pid.isAbsent() && !playsIn(match, pid)) continue;
      board.ensureListAt(stage).push(knockoutTie(of.cup(), order, i));
    }
  return board;
}

Value ownBoard(const ArenaSeason& of) {
  const Value matches = Value::list(), rounds = of.cup()["rounds"];
  for (size_t round = 0; round < std::min(groupRoundCount, rounds.size()); ++round)
    for (const Value& match : rounds[round].items())
      if (playsIn(match, of.id())) matches.push(Value::list({match}));
  return {{"group", Value::list({matches})}, {"out", knockoutBoard(of, of.id())}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const ArenaSeason arena{club};
  server.beforeEachReply([=] { catchUp(arena); });
  server.on("arena/info", [=](const Value&) { return info(arena); });
  server.on("arena/sign", [=](const Value& body) { return signUp(arena, body["zone"]); });
  server.on("arena/unsign", [=](const Value&) { return withdraw(arena); });
  server.on("arena/groupInfo", [=](const Value&) { return group(arena); });
  server.on("arena/arenaBrief", [=](const Value&) { return participants(arena); });
  server.on("arena/nextRaceInfo", [=](const Value&) { return nextRace(arena); });
  server.on("arena/getArenaGroupScoreAndSchedule", [=](const Value&) { return groupBoard(arena); });
  server.on("arena/getArenaOutScheduleBoard", [=](const Value&) { return knockoutBoard(arena); });
  server.on("arena/playerArenaScheduleBoard", [=](const Value&) { return ownBoard(arena); });
  server.on("arena/arenaVideo", [=](const Value& body) -> Value {
    return {{"video", replayOf(arena.season()["videos"][body["id"].text()])}};
  });
  server.on("arena/arenaReceiveReward", [=](const Value&) { return collect(arena); });
  server.on("arena/arenaQuit", [=](const Value&) { return quit(arena); });
  server.on("arena/viewMatchTech",
            [=](const Value& body) { return groundsOf(clubWithId(club, body["pid"])); });
  server.counter("arenaZone", [=]() -> Value {
    const Value season = arena.season();
    const bool waits = arena.isPlaying() && (season["read"] == 0 || arena.isOver());
    return waits ? tournamentIndex(season["zone"]) + 1 : 0;
  });
});

}  // namespace
}  // namespace club
