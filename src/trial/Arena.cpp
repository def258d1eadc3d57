#include "trial/Arena.h"

#include <algorithm>
#include <tuple>

#include "core/Tables.h"
#include "sides/Lineups.h"
#include "trial/GameServer.h"
#include "trial/LineUps.h"
#include "trial/Managers.h"
#include "trial/Matches.h"

namespace club {
namespace {

constexpr int newFormation = 10;

// Who has come far has played there before.
Value zonesAtFirst(int level) {
  constexpr int levelsApart = 15, pointsInASeason = 4;
  const Value zones = Value::record();
  int score = level;
  for (const Tournament& each : tournaments) {
    score = std::max(1, score);
    zones.set(each.key,
              {{"score", score}, {"h_score", score}, {"seasons", score / pointsInASeason}, {"champCnt", 0}});
    score -= levelsApart;
  }
  return zones;
}

Value rowOf(const Value& card) { return tables()["Card"][card["cid"]]; }

bool plays(const Value& card, const Value& code) {
  return std::ranges::count(rowOf(card)["position"].elements(), code) > 0;
}

// The best who are left, each person once
class Bench {
 public:
  Bench(const SampleAccount& club, int bestCard) {
    for (const Value& card : club.player["cards"].items())
      if (rowOf(card)["quality"].num() <= bestCard) left_.push_back(card);
    std::ranges::stable_sort(left_, std::greater(), [](const Value& card) {
      return std::tuple(card["upgrade"].num(), card["lvl"].num(), rowOf(card)["quality"].num());
    });
  }
  // Who plays there, or somebody else if nobody does; 0 once all have gone.
  Value take(const Value& code) {
    auto found = std::ranges::find_if(left_, [&](const Value& card) { return plays(card, code); });
    if (found == left_.end())
      found = std::ranges::find_if(left_, [](const Value& card) { return !plays(card, "GK"); });
    if (found == left_.end()) return 0;
    const Value pcid = (*found)["pcid"], person = rowOf(*found)["baseID"];
    std::erase_if(left_, [&](const Value& card) { return rowOf(card)["baseID"] == person; });
    return pcid;
  }

 private:
  std::vector<Value> left_;
};

Value bestLineUp(const SampleAccount& club, int bestCard) {
  Bench bench(club, bestCard);
  const Value init = Value::record(), rep = Value::record(),
              places = tables().row("Formation", newFormation)["posArray"],
              team = {{"tid", 0}, {"formationID", newFormation}, {"init", init}, {"rep", rep}};
  for (const Value& place : places.items()) init.set(place, bench.take(tables()["Num2LetterPos"][place]));
  for (const int slot : benchSlots)
    rep.set(std::to_string(slot), bench.take(slot == benchSlots[0] ? "GK" : "MC"));
  chooseKeyRoles(club, team);
  return team;
}

}  // namespace

size_t tournamentAt(const Value& zone) {
  for (size_t i = 0; i < std::size(tournaments); ++i)
    if (zone == tournaments[i].key) return i;
  throw Refused{"There is no such tournament."};
}

Value arenaOf(const SampleAccount& club) {
  const Value arena = club.remembered("arena");
  if (arena.has("zones")) return arena;
  arena.set("zones", zonesAtFirst(club.info["lvl"].toint()));
  for (const char* part : {"medals", "teams", "honours", "sign", "season"}) arena.set(part, Value::record());
  return arena;
}

// Above the highest grade one stays there.
int arenaStageOf(const Value& score) {
  int stage = 1;
  for (const auto& [id, row] : tables()["ArenaGrade"].entries())
    if (row["minScore"].num() <= score.num()) stage = std::max(stage, row["stage"].toint());
  return stage;
}

Value arenaLineUpOf(const SampleAccount& club, const Value& zone) {
  const Value saved = arenaOf(club)["teams"][zone]["teams"][0];
  return saved.isRecord() ? saved : bestLineUp(club, tournaments[tournamentAt(zone)].bestCard);
}

double arenaPowerOf(const SampleAccount& club, const Value& zone) {
  return lineUpPowerOf(sides::accountSide(tables(), arenaLineUpOf(club, zone), club.player["cards"]));
}

}  // namespace club
