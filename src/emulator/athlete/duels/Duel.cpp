#include "emulator/athlete/duels/Duel.h"

#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double opponentHalfFactor = 0.8;
constexpr double cornerKickFactor = 0.8, crossFactor = 0.5;

double defendingAbility(const Athlete& defender, double Abilities::* ability) {
  double value = getAbilities(defender).*ability;
  if (field::isInEnemyArea(defender.position, sign(defender))) value *= opponentHalfFactor;
  // This skill replaces the defender's initial ability with a share of the sum of all his initial abilities.
  if (const Skill* poacher = getFirstBuffSkill(defender, SkillId::Poacher)) {
    value += defender.skill.initialAbilitySum * factor(*poacher) - defender.skill.init.*ability;
  }
  return value;
}

}  // namespace

// Equal abilities give a chance of 25%, a ratio of 2 gives 57%, and a ratio of 4 gives 95%.
double calcDefenseSuccessProbability(double ratio) {
  const double x = ratio;
  const double chance = num::ge(x, 4)   ? 0.05 * x + 0.75
                        : num::ge(x, 1) ? -0.0425 * x * x + 0.4455 * x - 0.1525
                                        : -0.3738 * x * x + 0.7998 * x - 0.176;
  return num::clamp(chance, 0.01, 0.99);
}

double getStealProbability(double dribbleAbility, const Athlete& stealer, bool isDribblerSideAthlete) {
  const double chance =
      calcDefenseSuccessProbability(defendingAbility(stealer, &Abilities::steal) / dribbleAbility);
  return isDribblerSideAthlete ? chance / 2 : chance;
}

double getInterceptProbability(const InterceptCandidate& candidate, double passAbility,
                               bool isReceiverSideAthlete) {
  const double chance = calcDefenseSuccessProbability(
      defendingAbility(*candidate.athlete, &Abilities::intercept) / passAbility);
  if (candidate.isCornerKick) return chance * cornerKickFactor;
  return candidate.isCrossLow || isReceiverSideAthlete ? chance * crossFactor : chance;
}

}  // namespace emulator
