#include "emulator/match/states/CrossPlaces.h"

#include "emulator/match/states/Placing.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"

namespace emulator {
namespace {

enum class Finish : std::uint8_t { Any, Header, Volley };

// Positions for a cross from the left towards the north goal
struct CrossPlace {
  Vec2 attack, defense;
  Finish finish = Finish::Any;
};

// clang-format off
constexpr std::array<CrossPlace, teamSize> places{{
    {{4, 48},    {3.5, 48.5},  Finish::Header},
    {{4.5, 46},  {5, 46.5},    Finish::Header},
    {{8, 48},    {7.5, 48.5},  Finish::Header},
    {{0, 36},    {-1, 39},     Finish::Volley},
    {{14, 42},   {11, 45},     Finish::Volley},
    {{1, 44},    {-1, 45.5},   Finish::Header},
    {{-6, 44},   {-7, 45}},
    {{-9, 0},    {3.5, 54.5}},
    {{5, -5},    {0, 8}},
    {{-35, 48},  {-25, 52}},
    {{0, -45},   {-1.5, 54.2}},
}};
// clang-format on

Vec2 onPitch(const Match& match, Vec2 place, Vec2 ball) {
  const int attackedEnd = -match.attackTeam->sign;
  const bool isFromRight = num::gt(ball.x * attackedEnd, 0);
  return Vec2{isFromRight ? -place.x : place.x, place.y} * attackedEnd;
}

struct Threat {
  Athlete* athlete = nullptr;
  double value = 0;
  SkillId skill = SkillId::None;
};
using Threats = FixedVec<Threat, 4 * teamSize>;

bool suits(const CrossPlace& place, SkillId skill) {
  switch (skill) {
    case SkillId::PowerfulHeader: return place.finish == Finish::Header;
    case SkillId::VolleyShoot: return place.finish == Finish::Volley;
    case SkillId::KnifeGuard: return place.finish != Finish::Any;
    default: return true;
  }
}

void addSkillThreats(Threats& threats, Athlete& athlete, double headerFactor) {
  const double shoot = getAbilities(athlete).shoot, initShoot = athlete.skill.init.shoot;
  if (const Skill* skill = getCooldownSkill(athlete, SkillId::PowerfulHeader))
    threats.push_back({&athlete, (shoot + initShoot * factor(*skill)) * headerFactor, skill->id});
  if (const Skill* skill = getCooldownSkill(athlete, SkillId::VolleyShoot))
    threats.push_back({&athlete, shoot + initShoot * factor(*skill), skill->id});
  if (const Skill* skill = getCooldownSkill(athlete, SkillId::KnifeGuard))
    threats.push_back(
        {&athlete, shoot + athlete.skill.initialAbilitySum * factor(*skill) - initShoot, skill->id});
}

Threats rankThreats(const Team& team, const Athlete& kicker, SkillId kickerSkill) {
  const double headerFactor = getCooldownSkill(kicker, kickerSkill) ? 2 : 1;
  Threats threats;
  for (Athlete* athlete : team.athletes) {
    if (athlete == &kicker) {
      threats.push_back({athlete, 0});
    } else if (athlete->isGoalkeeper()) {
      threats.push_back({athlete, -1});
    } else {
      threats.push_back({athlete, getAbilities(*athlete).shoot});
      addSkillThreats(threats, *athlete, headerFactor);
    }
  }
  return selector::maxn(threats, static_cast<int>(threats.size()),
                        [](const Threat& threat) { return threat.value; });
}

double interceptOf(const Athlete& defender) {
  if (defender.isGoalkeeper()) return -1;
  return getCooldownSkill(defender, SkillId::FlakTower)
             ? abilitiesWithBuff(defender, SkillId::FlakTower).intercept
             : getAbilities(defender).intercept;
}

}  // namespace

FixedVec<selector::WeightedItem<Athlete*>, 4> placeAttackersForCross(Match& match, const Athlete& kicker,
                                                                     SkillId kickerSkill, Vec2 ball) {
  FixedVec<Threat, teamSize> placed;
  std::array<bool, teamSize> isTaken{};
  for (const Threat& threat : rankThreats(*match.attackTeam, kicker, kickerSkill)) {
    const auto isSameAthlete = [&](const Threat& other) { return other.athlete == threat.athlete; };
    if (std::any_of(placed.begin(), placed.end(), isSameAthlete)) continue;
    for (std::size_t i = 0; i < places.size(); ++i) {
      if (isTaken[i] || !suits(places[i], threat.skill)) continue;
      isTaken[i] = true;
      place(*threat.athlete, onPitch(match, places[i].attack, ball), ball);
      placed.push_back(threat);
      break;
    }
  }

  FixedVec<selector::WeightedItem<Athlete*>, 4> targets;
  for (const Threat& best : selector::maxn(placed, 4, [](const Threat& threat) { return threat.value; }))
    targets.push_back({best.athlete, best.value});
  return targets;
}

FixedVec<Athlete*, teamSize> placeDefendersForCross(Match& match, Vec2 ball) {
  FixedVec<Athlete*, teamSize> defenders;
  for (Athlete* athlete : match.defenseTeam->athletes) defenders.push_back(athlete);
  defenders =
      selector::maxn(defenders, teamSize, [](const Athlete* defender) { return interceptOf(*defender); });
  for (std::size_t i = 0; i < places.size(); ++i)
    place(*defenders[i], onPitch(match, places[i].defense, ball), ball);
  return defenders;
}

}  // namespace emulator
