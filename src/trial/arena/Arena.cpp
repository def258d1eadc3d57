#include "trial/arena/Arena.h"

#include <algorithm>

#include "core/Tables.h"
#include "sides/LineUps.h"
#include "trial/GameServer.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/lineup/BestLineUp.h"

namespace club {
namespace {

Value initialZones(int level) {
  constexpr int scoreGap = 15, pointsPerSeason = 4;
  const Value zones = Value::record();
  int score = level;
  for (const arena::Tournament& each : arena::tournaments) {
    score = std::max(1, score);
    zones.set(each.key,
              {{"score", score}, {"h_score", score}, {"seasons", score / pointsPerSeason}, {"champCnt", 0}});
    score -= scoreGap;
  }
  return zones;
}

}  // namespace

const arena::Tournament& requireTournament(const Value& key) {
  for (const arena::Tournament& each : arena::tournaments)
    if (key == each.key) return each;
  throw Refused{"This tournament doesn't exist."};
}

Value arenaStateOf(const TrialClub& club) {
  const Value arena = club.modeState("arena");
  if (arena.has("zones")) return arena;
  // Other managers have already played seasons. For the player, `managerLevelOf` returns 1, so he begins with
  // none.
  arena.set("zones", initialZones(managerLevelOf(club.info["_id"])));
  for (const char* field : {"medals", "teams", "honours", "sign", "season"})
    arena.set(field, Value::record());
  return arena;
}

int gradeStageForScore(const Value& score) {
  int stage = 1;
  for (const auto& [id, row] : tables()["ArenaGrade"].entries())
    if (row["minScore"].num() <= score.num()) stage = std::max(stage, row["stage"].toint());
  return stage;
}

Value arenaLineUpOf(const TrialClub& club, const Value& zone) {
  const Value savedLineUp = arenaStateOf(club)["teams"][zone]["teams"][0];
  return savedLineUp.isRecord() ? savedLineUp
                                : bestLineUp(club, powerInPosition, requireTournament(zone).maxCardQuality);
}

double arenaPowerOf(const TrialClub& club, const Value& zone) {
  return displayedPowerOf(sides::makeAccountSide(tables(), arenaLineUpOf(club, zone), club.player["cards"]));
}

}  // namespace club
