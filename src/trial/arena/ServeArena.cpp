// A season of the Talmira League (`arena` in the code): sign-up, draw, tables, matches and the reward
#include <algorithm>

#include "rules/AccountConstants.h"
#include "trial/Managers.h"
#include "trial/Serve.h"
#include "trial/Standings.h"
#include "trial/arena/ArenaSeason.h"
#include "trial/grounds/Grounds.h"

namespace club {
namespace {

bool hasNextMatch(const ArenaSeason& season) {
  return season.isPlaying() && !season.isOver() && season.playedRoundCount() < season.cup()["rounds"].size();
}

Value nextOwnMatch(const ArenaSeason& season) {
  if (hasNextMatch(season))
    for (const Value& match : season.cup()["rounds"][season.playedRoundCount()].items())
      if (playsIn(match, season.ownId())) return match;
  return Value::record();
}

Value info(const ArenaSeason& season) {
  const Value record = season.arenaState(), seasonRecord = season.seasonRecord(),
              signUpRecord = season.signUpRecord(), arena = record["zones"].clone();
  arena.set("sid", season.club.info["sid"]);
  if (season.isPlaying()) {
    for (const char* field : {"zone", "groupID", "read"}) arena.set(field, seasonRecord[field]);
    for (const auto& [field, value] : seasonRecord["finish"].entries()) arena.set(field, value);
    arena.set("stage", seasonRecord["grades"]["stage"]);
    arena.set("valid", true);
    arena.set("state", seasonRecord["collected"].isTruthy() ? ArenaSeasonState::RewardCollected
                       : season.isOver()                    ? ArenaSeasonState::Over
                                                            : ArenaSeasonState::Running);
  }
  if (hasNextMatch(season)) {
    arena.set("gameOrder", season.playedRoundCount());
    arena.set("lastTime", season.kickOffAt(season.playedRoundCount()) - season.club.now());
  }
  const Value signUpInfo = {{"isSign", signUpRecord.has("zone")}, {"zone", signUpRecord["zone"].text()}};
  if (signUpRecord.has("zone")) signUpInfo.set("cd", signUpRecord["drawAt"].num() - season.club.now());
  const Value reply = {{"arena", arena}, {"sign", signUpInfo}};
  for (const arena::Tournament& each : arena::tournaments)
    reply.set(each.medalCurrency, record["medals"][each.medalCurrency].num());
  return reply;
}

Value brief(const ArenaSeason& season, const Value& pid) {
  const Value info = pid == season.ownId() ? season.club.info : managerRow(pid);
  return {{"name", info["name"]}, {"logo", info["logo"]}, {"sid", info["sid"]}};
}

Value group(const ArenaSeason& season) {
  if (!season.isPlaying()) throw Refused{"The draw hasn't taken place yet."};
  season.seasonRecord().set("read", 1);
  const Value clubs = Value::list();
  for (const Value& club : season.cup()["groups"][ownGroupIndex(season)].items())
    clubs.push(Value::joinDisjointRecords(brief(season, club["id"]), {{"_id", club["id"]}}));
  return {{"group", {{"group", std::string(1, arenaGroupLetters[ownGroupIndex(season)])}, {"list", clubs}}},
          {"stage", season.seasonRecord()["grades"]}};
}

Value participants(const ArenaSeason& season) {
  const Value briefs = Value::record(), calendar = Value::list();
  for (const Value& clubs : season.cup()["groups"].items())
    for (const Value& club : clubs.items()) briefs.set(club["id"], brief(season, club["id"]));
  for (size_t round = 0; round < cupRoundCount; ++round) calendar.push({{"time", season.kickOffAt(round)}});
  return {{"brief", briefs}, {"match", {{"list", calendar}}}};
}

Value nextRace(const ArenaSeason& season) {
  const Value race = nextOwnMatch(season).clone(), clubs = Value::record(), grades = Value::record(),
              power = Value::record(), zone = season.seasonRecord()["zone"];
  if (race.size() == 0) return {{"race", race}};
  if (race["gameStage"] == "group") race.set("groupOrder", ownGroupIndex(season) + 1);
  for (const char* side : {"t1", "t2"}) {
    const Value id = race[side]["id"];
    const TrialClub club = clubWithId(season.club, id);
    clubs.set(id, brief(season, id));
    grades.set(id, {{"score", arenaStateOf(club)["zones"][zone]["score"]}});
    power.set(id, {{"power", arenaPowerOf(club, zone)}});
  }
  return {{"race", race},
          {"brief", clubs},
          {"stage", grades},
          {"power", power},
          {"time", {{"time", season.kickOffAt(season.playedRoundCount())}}}};
}

Value groupBoard(const ArenaSeason& season) {
  const Value schedule = Value::list(), scores = Value::list(), rounds = season.cup()["rounds"];
  for (size_t group = 0; season.isPlaying() && group < cupGroupCount; ++group) {
    const Value matches = Value::list();
    for (size_t round = 0; round < groupRoundCount; ++round)
      matches.push(Value::list({rounds[round][2 * group], rounds[round][2 * group + 1]}));
    schedule.push(matches);
    scores.push(groupTableOf(season.cup(), group));
  }
  return {{"schedule", schedule}, {"scores", scores}};
}

Value knockoutBoard(const ArenaSeason& season, const Value& pid = {}) {
  const Value board = Value::record(), rounds = season.cup()["rounds"];
  for (size_t round = groupRoundCount; round < rounds.size(); ++round)
    for (size_t i = 0; i < rounds[round].size(); ++i) {
      const Value match = rounds[round][i], stage = match["gameStage"];
      // `knockoutTie` returns the first leg together with the second
      if (match["stageOrder"] == 0 && round + 1 < cupRoundCount) continue;
      if (!pid.isAbsent() && !playsIn(match, pid)) continue;
      board.ensureListAt(stage).push(knockoutTie(season.cup(), round, i));
    }
  return board;
}

Value ownBoard(const ArenaSeason& season) {
  const Value matches = Value::list(), rounds = season.cup()["rounds"];
  for (size_t round = 0; round < std::min(groupRoundCount, rounds.size()); ++round)
    for (const Value& match : rounds[round].items())
      if (playsIn(match, season.ownId())) matches.push(Value::list({match}));
  return {{"group", Value::list({matches})}, {"out", knockoutBoard(season, season.ownId())}};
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
    return {{"video", replayOf(arena.seasonRecord()["videos"][body["id"].text()])}};
  });
  server.on("arena/arenaReceiveReward", [=](const Value&) { return collect(arena); });
  server.on("arena/arenaQuit", [=](const Value&) { return quit(arena); });
  server.on("arena/viewMatchTech",
            [=](const Value& body) { return buildingInfoOf(clubWithId(club, body["pid"])); });
  server.counter("arenaZone", [=]() -> Value {
    const Value season = arena.seasonRecord();
    const bool hasNews = arena.isPlaying() && (season["read"] == 0 || arena.isOver());
    return hasNews ? requireTournament(season["zone"]).number : 0;
  });
});

}  // namespace
}  // namespace club
