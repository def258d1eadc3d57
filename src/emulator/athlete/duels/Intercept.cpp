#include "emulator/athlete/duels/Intercept.h"

#include <algorithm>

#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamLines.h"

namespace emulator {
namespace {

constexpr double minSuccessProbability = 0.01;
constexpr double maxShownProbability = 0.99;

constexpr std::uint64_t passSkills = bit(SkillId::CorePlayMaker) | bit(SkillId::ThroughBall) |
                                     bit(SkillId::OverHeadBall) | bit(SkillId::CrossLow) |
                                     bit(SkillId::PuntKick);

struct InterceptSkill {
  SkillId skill;
  InterceptType type;
};
// In ascending order of priority
constexpr std::array<InterceptSkill, 4> interceptSkills{
    {{SkillId::AirDominator, InterceptType::AirDominator},
     {SkillId::FlakTower, InterceptType::FlakTower},
     {SkillId::AccurateAnticipation, InterceptType::AccurateAnticipation},
     {SkillId::Poacher, InterceptType::Poacher}}};

void announceSkills(const Athlete& passer) {
  const double shownProbability = std::min(passer.decision.passSuccessProbability, maxShownProbability);
  for (const Buff& buff : passer.skill.buffs) {
    if (buff.isOver || buff.skill == SkillId::None || !has(passSkills, buff.skill)) continue;
    castSkill(*buff.caster, buff.skill, shownProbability);
  }
}

void prepareInterceptor(Athlete& interceptor) {
  Decision& decision = interceptor.decision;
  for (const auto& [skill, type] : interceptSkills) {
    if (hasBuff(interceptor, skill)) decision.interceptType = type;
  }
  if (hasBuff(interceptor, SkillId::RationalIntercept)) decision.isRationalIntercept = true;
}

Athlete* defenderOf(const Athlete& receiver) {
  Athlete* const goalkeeper = &receiver.enemyTeam->goalkeeper();
  return selectNearestAthlete(*receiver.enemyTeam, receiver.position, {&goalkeeper, 1});
}

// If the skill fires, the probability shown to the user no longer applies.
bool tossForSkill(Athlete& passer, Athlete& interceptor, SkillId skill) {
  if (!rollForSkill(interceptor, skill)) return false;
  addBuff(interceptor, skill, interceptor);
  passer.manual.successProbability.reset();
  return true;
}

// Ignores defenders who would make the pass riskier than the user was told.
void drawInterceptor(Athlete& passer, const PassAction& pass, const Intercepts& candidates) {
  auto& selected = passer.decision.selectedIntercept;
  const double ability = getPassAbilityForCalculation(passer);
  const std::optional<double> shownProbability = passer.manual.successProbability;
  double success = 1;
  for (const InterceptCandidate& candidate : candidates) {
    judgePoacher(*candidate.athlete);
    const double chance = getInterceptProbability(candidate, ability, pass.targetAthlete->isSideAthlete);
    if (shownProbability && num::lt(success * (1 - chance), *shownProbability)) continue;
    success *= 1 - chance;
    candidate.athlete->outputs.interceptRate = chance;
    if (!selected && selector::tossCoin(chance, rng(passer))) selected = candidate;
  }
  passer.decision.passSuccessProbability =
      std::max(shownProbability.value_or(success), minSuccessProbability);
}

}  // namespace

double getPassAbilityForCalculation(const Athlete& passer) {
  if (!passer.isGoalkeeper()) return getAbilities(passer).pass;
  return getAbilitiesSum(passer) / 5 + 0.8 * getAbilities(passer).launching;
}

void judgeIntercept(Athlete& passer, SetPiecePass setPiece) {
  const auto* pass = passer.decision.chosen<PassAction>();
  if (!pass || !pass->targetAthlete) return;
  const Intercepts candidates =
      pass->type == PassType::Ground
          ? getCandidateInterceptsForGroundPass(passer)
          : getCandidateInterceptsForHighPass(passer, setPiece == SetPiecePass::CornerKick);
  if (!candidates.empty()) ++passer.team->stats.mayBeInterceptedPassTimes;

  drawInterceptor(passer, *pass, candidates);
  announceSkills(passer);

  if (const auto& selected = passer.decision.selectedIntercept) {
    prepareInterceptor(*selected->athlete);
    calcCatchAnimation(passer, selected->interceptPosition, *selected->athlete, true);
  } else if (setPiece == SetPiecePass::CornerKick) {
    passer.match->cornerKickDefender = defenderOf(*pass->targetAthlete);
  } else if (setPiece == SetPiecePass::WingDirectFreeKick) {
    passer.match->wingDirectFreeKickDefender = defenderOf(*pass->targetAthlete);
  }
}

// ---- Skills ----

void judgeEnemyRationalIntercept(Athlete& passer) {
  for (Athlete* enemy : passer.enemyTeam->athletes) judgeRationalIntercept(*enemy);
}

void judgeFlakTower(Athlete& passer) {
  for (const InterceptCandidate& candidate : getCandidateInterceptsForHighPass(passer))
    tossForSkill(passer, *candidate.athlete, SkillId::FlakTower);
}

void judgeAirDominator(Athlete& passer) {
  for (const InterceptCandidate& candidate : getCandidateInterceptsForHighPass(passer)) {
    if (candidate.athlete->isGoalkeeper() &&
        tossForSkill(passer, *candidate.athlete, SkillId::AirDominator)) {
      return;
    }
  }
}

void judgeAccurateAnticipation(Athlete& passer) {
  for (const InterceptCandidate& candidate : getCandidateInterceptsForGroundPass(passer))
    tossForSkill(passer, *candidate.athlete, SkillId::AccurateAnticipation);
}

// ---- For the user ----

double calcPassSuccessProbability(const Athlete& passer, const Athlete& receiver, Vec2 target, PassType type,
                                  const Clip& kick, SkillId skill) {
  // High passes are rated like corner kicks, which are harder to intercept.
  const Intercepts candidates =
      type == PassType::Ground ? getCandidateInterceptsForGroundPass(passer, receiver, target, kick, true)
                               : getCandidateInterceptsForHighPass(passer, receiver, target, kick, true);
  const double ability =
      skill == SkillId::None ? getPassAbilityForCalculation(passer) : abilitiesWithBuff(passer, skill).pass;
  double success = 1;
  for (const InterceptCandidate& candidate : candidates)
    success *= 1 - getInterceptProbability(candidate, ability, receiver.isSideAthlete);
  return std::max(success, minSuccessProbability);
}

}  // namespace emulator
