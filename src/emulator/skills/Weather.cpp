#include "emulator/skills/Weather.h"

#include <algorithm>
#include <iterator>

#include "emulator/libs/Json.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using enum SkillId;

// ---- The effect of each level of a technology ----

struct Weather {
  std::string_view name;
  std::uint64_t skills;  // these lose as many levels as the technology has
};

constexpr Weather weathers[] = {
    {"SunShine", 0},
    {"Rain", bit(CalmShoot) | bit(BreakThrough) | bit(CorePlayMaker)},
    {"Snow", bit(Diving) | bit(FreeKickMaster) | bit(PenaltyKickMaster)},
    {"Wind", bit(ImpactWave) | bit(TigerShoot) | bit(HeavyGunner)},
    {"Fog", bit(ThroughBall) | bit(FoxInTheBox)},
    {"Sand", bit(OverHeadBall) | bit(VolleyShoot)},
    {"Heat", bit(CrossLow) | bit(PowerfulHeader)},
};

struct Grass {
  std::string_view name;
  Abilities decrease;  // the fraction of each ability that is lost per grass level
};

constexpr Grass grasses[] = {
    {"Common", {}},
    {"Mixed", {.dribble = 0.01, .pass = 0.01, .shoot = 0.01, .steal = 0.01, .intercept = 0.01}},
    {"NatureShort", {.dribble = 0.05}},
    {"NatureLong", {.pass = 0.05}},
    {"ArtificialShort", {.steal = 0.05}},
    {"ArtificialLong", {.intercept = 0.05}},
};

constexpr int maxLevel = 10;

template <class Table>
const auto* find(const Table& table, std::string_view field, std::string_view name, int level) {
  const auto refuse = [&](const char* reason) { throw InvalidInput(std::string(field) + reason); };
  if (level < 0 || level > maxLevel) refuse("Lvl: wrong level");
  const auto found = std::find_if(std::begin(table), std::end(table),
                                  [&](const auto& technology) { return technology.name == name; });
  if (level > 0 && found == std::end(table)) refuse(": there is no such technology");
  return level == 0 ? nullptr : found;
}

}  // namespace

void initWeatherAndGrassEffect(Match& match, const WeatherAndGrass& weatherAndGrass) {
  if (const auto* weather =
          find(weathers, "weatherTech", weatherAndGrass.weather, weatherAndGrass.weatherLevel)) {
    match.skillsWeakenedByWeather = weather->skills;
    match.weatherEffectSkillDecrease = weatherAndGrass.weatherLevel;
  }
  if (const auto* grass = find(grasses, "grassTech", weatherAndGrass.grass, weatherAndGrass.grassLevel)) {
    for (const auto ability : allAbilities) {
      match.grassTechEffect.*ability = grass->decrease.*ability * weatherAndGrass.grassLevel;
    }
  }
}

}  // namespace emulator
