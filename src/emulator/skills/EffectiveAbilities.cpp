// Computes an athlete's current abilities, which depend on his role, the club's staff, buffs and the grass.
#include <algorithm>

#include "emulator/skills/BuffRules.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double untrainedRoleFactor = 0.5;

constexpr double Abilities::* grassAbilities[] = {&Abilities::dribble, &Abilities::pass, &Abilities::shoot,
                                                  &Abilities::steal, &Abilities::intercept};

void applyGrass(const Athlete& athlete, Abilities& abilities) {
  const Skill* master = getCooldownSkill(athlete, SkillId::AdaptionMaster);
  // Despite its name, the part of the effect that remains
  const double immunityRatio = master ? std::max(1 - factor(*master), 0.0) : 1;
  const Abilities &base = athlete.skill.init, &effect = athlete.match->grassTechEffect;
  for (const auto ability : grassAbilities) {
    const double loss = base.*ability * effect.*ability * immunityRatio;
    abilities.*ability = std::max(minAbility, abilities.*ability - loss);
  }
}

EffectiveAbilities calcAbilities(const Athlete& athlete) {
  const SkillState& skill = athlete.skill;
  EffectiveAbilities result{skill.init};
  if (athlete.role != Role::None) {
    const std::size_t position = positionCodeIndex(athlete.role);
    const bool isAdept = !athlete.trainedRoleBits || (athlete.trainedRoleBits >> number(athlete.role) & 1);
    const Abilities& coach = athlete.team->staff.coach[position];
    const double trainer = athlete.team->staff.trainer[position];
    for (const auto ability : allAbilities) {
      result.*ability *=
          (1 + skill.bonus.*ability + coach.*ability + trainer) * (isAdept ? 1 : untrainedRoleFactor);
    }
  }
  for (const Buff& buff : skill.buffs) {
    if (!buff.isOver) apply(buff, athlete, result);
  }
  if (athlete.team->side == Venue::Away && !athlete.isGoalkeeper()) applyGrass(athlete, result);
  return result;
}

}  // namespace

const EffectiveAbilities& getAbilities(const Athlete& athlete) {
  if (!athlete.skill.effectiveAbilities) athlete.skill.effectiveAbilities = calcAbilities(athlete);
  return *athlete.skill.effectiveAbilities;
}

double getAbilitiesSum(const Athlete& athlete) {
  const Abilities& a = getAbilities(athlete);
  return athlete.isGoalkeeper() ? a.goalkeeping + a.anticipation + a.commanding + a.composure + a.launching
                                : a.dribble + a.pass + a.shoot + a.intercept + a.steal;
}

EffectiveAbilities abilitiesWithBuff(const Athlete& athlete, SkillId skill) {
  EffectiveAbilities abilities = getAbilities(athlete);
  if (const Skill* found = getSkill(athlete, skill))
    apply(makeBuff(*found, BuffKind::buff, athlete, athlete), athlete, abilities);
  return abilities;
}

void setCachedAbilitiesDirty(Athlete& athlete) { athlete.skill.effectiveAbilities.reset(); }

}  // namespace emulator
