// The club's buildings, and the grass and weather for its matches
#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/grounds/Grounds.h"

namespace club {
namespace {

struct Group {
  const char *name, *standard;
  const char* effectColumn;
  const char *typeField, *levelField;
};
constexpr Group grass{"grass", "Common", "attrAffect", "grassTech", "grassTechLvl"},
    weather{"weather", "SunShine", "skillAffect", "weatherTech", "weatherTechLvl"};

Value stateOf(const TrialClub& club) {
  const Value grounds = club.modeState("grounds");
  if (grounds.has("list")) return grounds;
  const Value list = Value::record(), chosen = Value::record();
  for (const auto& [type, row] : tables()["BuildingBase"].entries()) list.set(type, row["initLvl"]);
  for (const char* kind : grounds::adjustableMatchKinds)
    chosen.set(kind, {{grass.name, grass.standard}, {weather.name, weather.standard}});
  grounds.set("list", list);
  grounds.set("raising", Value::record());
  grounds.set("chosen", chosen);
  return grounds;
}

int levelOf(const Value& grounds, const Value& type) { return grounds["list"][type].toint(); }

Value technology(const Value& grounds, const Value& type) {
  return {{"type", type}, {"lvl", levelOf(grounds, type)}};
}

void finishUpgrade(const Value& grounds) {
  const Value type = grounds["raising"]["type"];
  grounds["list"].set(type, levelOf(grounds, type) + 1);
  grounds.set("raising", Value::record());
}

double upgradeDuration(const Value& level) { return level["time"].num() * secondsPerMinute; }
Value levelAfter(const Value& grounds, const Value& type) {
  return tables()["Building"][type][levelOf(grounds, type) + 1];
}

double secondsUntilFinished(const TrialClub& club, const Value& grounds) {
  return secondsLeft(club, grounds["raising"], "ends");
}

// ---- Upgrades ----

bool isMet(const TrialClub& club, const Value& condition) {
  if (!condition.isList()) return false;  // there is no higher level
  const bool isStadiumLevel = condition[0] == "Stadium";
  const double level = isStadiumLevel ? levelOf(stateOf(club), "Stadium") : club.player["leagueDiff"].num();
  return level >= condition[1].num();
}

bool isUnlocked(const TrialClub& club, const Value& type) {
  const Value condition = tables()["BuildingBase"][type]["condition"];
  return !condition.isList() || isMet(club, condition);
}

Value startUpgrade(const TrialClub& club, const Value& type) {
  const Value grounds = stateOf(club);
  if (grounds["raising"].has("type")) throw Refused{"Another building is under construction."};
  const Value nextLevel = levelAfter(grounds, type);
  if (!isMet(club, nextLevel["condition"]) || !isUnlocked(club, type))
    throw Refused{"Meet the conditions for this building first."};
  const Value cost = club.pay("m", nextLevel["cost"].num());
  grounds.set("raising", {{"type", type}, {"ends", club.now() + upgradeDuration(nextLevel)}});
  return {{"lastTime", upgradeDuration(nextLevel)}, {"lvl", levelOf(grounds, type)}, {"cost", cost}};
}

Value finishAtOnce(const TrialClub& club) {
  const Value grounds = stateOf(club);
  if (!grounds["raising"].has("type")) throw Refused{"Nothing is under construction."};
  const Value cost = club.pay("d", Prices::constructionSkipPrice(secondsUntilFinished(club, grounds)));
  finishUpgrade(grounds);
  return {{"cost", cost}};
}

// ---- Grass and weather ----

Value choose(const TrialClub& club, const Group& group, const Value& body) {
  const Value type = body["type"], chosen = stateOf(club)["chosen"][body["matchType"]];
  const bool isInGroup =
      type == group.standard || tables()["BuildingBase"][type][group.effectColumn].isList();
  if (!chosen.isRecord() || !isInGroup || !isUnlocked(club, type))
    throw Refused{"This option is still locked."};
  chosen.set(group.name, type);
  return Value::record();
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] {
    const Value grounds = stateOf(club);
    if (grounds["raising"].has("type") && secondsUntilFinished(club, grounds) <= 0) finishUpgrade(grounds);
  });
  server.on("build/info", [=](const Value&) { return buildingInfoOf(club); });
  server.on("build/upgrade", [=](const Value& body) { return startUpgrade(club, body["type"]); });
  server.on("build/upgradeCompleted", [=](const Value&) { return finishAtOnce(club); });
  server.on("build/setMatchGrassTech", [=](const Value& body) { return choose(club, grass, body); });
  server.on("build/setMatchWeatherTech", [=](const Value& body) { return choose(club, weather, body); });
});

}  // namespace

Value buildingInfoOf(const TrialClub& club) {
  const Value grounds = stateOf(club), construction = grounds["raising"], list = Value::record(),
              matchSet = Value::record(), cd = Value::record();
  for (const auto& [type, level] : grounds["list"].entries()) list.set(type, {{"lvl", level}});
  if (construction.has("type")) {
    cd.set("type", construction["type"]);
    cd.set("lastTime", secondsUntilFinished(club, grounds));
  }
  for (const auto& [kind, types] : grounds["chosen"].entries())
    matchSet.set(kind, {{grass.name, technology(grounds, types[grass.name])},
                        {weather.name, technology(grounds, types[weather.name])}});
  return {{"list", list}, {"cd", cd}, {"matchSet", matchSet}};
}

void applyGrassAndWeather(const TrialClub& club, const char* kind, const Value& match) {
  const Value grounds = stateOf(club), baseInfo = match["baseInfo"];
  for (const Group& group : {grass, weather}) {
    const Value choice = technology(grounds, grounds["chosen"][kind][group.name]);
    baseInfo.set(group.typeField, choice["type"]);
    baseInfo.set(group.levelField, choice["lvl"]);
  }
}

}  // namespace club
