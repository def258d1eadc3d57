#include "emulator/skills/SkillTriggers.h"

#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/passing/SkillPass.h"
#include "emulator/match/MatchClock.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using enum SkillId;

constexpr double playMakerReach = 25, divingReach = 3, breakThroughReach = 7, metronomeReach = 12.5;  // m
constexpr double breakThroughAngle = num::pi, metronomeAngle = 3 * num::pi / 4;
constexpr double strikeFirstUntil = 30;  // match minute

bool castWith(Athlete& athlete, SkillId skill, BuffKind kind) {
  if (!getCooldownSkill(athlete, skill)) return false;
  castSkill(athlete, skill);
  addBuff(athlete, skill, athlete, kind);
  return true;
}

// ---- When a skill with the ball makes sense. Some checks also store the pass or the opponent for it ----

bool isSatisfyHeavyGunner(Athlete& athlete) {
  const Vec2 toGoal = enemyGoal(athlete) - athlete.position;
  return field::isInHeavyGunnerArea(athlete.position, sign(athlete)) &&
         num::ge(dot(athlete.bodyDirection, norm(toGoal)), 0);
}

bool isSatisfyThroughBall(Athlete& athlete) {
  return field::isInThroughBallArea(athlete.position, sign(athlete)) && judgeThroughBallTeammate(athlete);
}

bool isSatisfyOverHeadBall(Athlete& athlete) {
  const bool isOnTheWing =
      athlete.isSideAthlete && field::isInSideOverHeadBallArea(athlete.position, sign(athlete));
  return (isOnTheWing || field::isInOverHeadBallArea(athlete.position, sign(athlete))) &&
         judgeOverHeadBallTeammate(athlete);
}

bool isSatisfyCrossLow(Athlete& athlete) {
  return field::isInCrossLowArea(athlete.position, sign(athlete)) && judgeCrossLowTeammate(athlete);
}

bool isSatisfyDiving(Athlete& athlete) {
  const auto& enemies = athlete.enemyTeam->athletes;
  return field::isInDivingArea(athlete.position, sign(athlete)) &&
         std::any_of(enemies.begin(), enemies.end(), [&](const Athlete* enemy) {
           return isWithin(enemy->position, athlete.position, divingReach);
         });
}

bool isSatisfyBreakThrough(Athlete& athlete) {
  const auto enemies =
      findEnemyAthletesInFront(athlete, athlete.bodyDirection, breakThroughReach, breakThroughAngle);
  if (enemies.empty() || field::isInForceShootArea(athlete.position, sign(athlete))) return false;
  return std::any_of(enemies.begin(), enemies.end(), [&](Athlete* enemy) {
    athlete.decision.candidateEnemyForBreakThrough = enemy;
    setCandidateBreakThroughAnimations(athlete);
    return !athlete.decision.candidateBreakThroughAnimations.empty();
  });
}

bool isSatisfyMetronome(Athlete& athlete) {
  return !athlete.skill.hasUsedMetronome && field::isInMetronomeArea(athlete.position, sign(athlete)) &&
         hasEnemyAthleteInFront(athlete, norm(enemyGoal(athlete) - athlete.position), metronomeReach,
                                metronomeAngle);
}

struct WithBallSkill {
  SkillId skill;
  bool (*isSatisfied)(Athlete&);
};

constexpr WithBallSkill withBallSkills[] = {
    {HeavyGunner, isSatisfyHeavyGunner},
    {ThroughBall, isSatisfyThroughBall},
    {OverHeadBall, isSatisfyOverHeadBall},
    {CrossLow, isSatisfyCrossLow},
    {Diving, isSatisfyDiving},
    {BreakThrough, isSatisfyBreakThrough},
    {Metronome, isSatisfyMetronome},
};

// ---- When an athlete comes on ----

void leadTeam(Athlete& athlete) {
  if (athlete.team->captainPlayer != &athlete) return;
  for (Athlete* mate : athlete.team->athletes) addBuff(*mate, TeamLeader, athlete);
  athlete.skill.captainEnterFieldTime = now(athlete);
}

void reactToEarlierFirstGoal(Athlete& athlete) {
  if (!castWith(athlete, SpurWithLongAccumulation, BuffKind::initBuff) || !athlete.match->hasFirstGoal)
    return;
  addBuff(athlete, SpurWithLongAccumulation, athlete,
          athlete.team->isFirstGoalTeam ? BuffKind::buff : BuffKind::debuff);
}

void enterWith(Athlete& athlete, SkillId skill) {
  switch (skill) {
    case ZeroError:
    case GodReaction:
    case LegendaryGoalkeeper:
    case DefenseCommandor: return addBuff(athlete, skill, athlete);
    case HighQualityGkPass: return addBuff(athlete, skill, athlete, BuffKind::selfBuff);
    case TeamLeader: return leadTeam(athlete);
    case PerpetualMotionMachine: athlete.skill.perpetualMotionStartedAt = now(athlete); return;
    case Frustration: tryCastWithBuff(athlete, skill); return;
    case SpurWithLongAccumulation: return reactToEarlierFirstGoal(athlete);
    case AdaptionMaster:
      if (getCooldownSkill(athlete, skill)) castSkill(athlete, skill);
      return;
    case StrikeFirst:
      if (num::lt(getActualDisplayTime(*athlete.match), strikeFirstUntil)) tryCastWithBuff(athlete, skill);
      return;
    default: return;
  }
}

}  // namespace

void enterField(Athlete& athlete) {
  for (const Skill& skill : athlete.skill.skills) enterWith(athlete, skill.id);
  athlete.skill.isEntryModifierExecuted = true;
}

// ---- With the ball ----

SkillId judgeWithBallSkill(Athlete& athlete) {
  FixedVec<selector::Chance<SkillId>, std::size(withBallSkills)> candidates;
  for (const auto& [skill, isSatisfied] : withBallSkills) {
    if (getCooldownSkill(athlete, skill) && isSatisfied(athlete))
      candidates.push_back({skill, probability(skill)});
  }
  selector::capProbabilitySum(candidates);
  const auto chosen = selector::random(candidates, rng(athlete));
  return chosen ? chosen->key : None;
}

bool isPuntKickTriggered(Athlete& goalkeeper) {
  return rollForSkill(goalkeeper, PuntKick) && judgePuntKickTeammate(goalkeeper);
}

const Skill* rollForSkill(Athlete& athlete, SkillId skill) {
  const Skill* found = getCooldownSkill(athlete, skill);
  return found && selector::tossCoin(probability(skill), rng(athlete)) ? found : nullptr;
}

// ---- While passes and duels are judged ----

void judgeCorePlayMaker(Athlete& passer) {
  const PassAction* pass = passer.decision.chosen<PassAction>();
  if (!pass || pass->type != PassType::Ground ||
      !isWithin(passer.position, pass->targetPosition, playMakerReach)) {
    return;
  }
  if (getCooldownSkill(passer, CorePlayMaker)) addBuff(passer, CorePlayMaker, passer);
  Athlete* receiver = pass->targetAthlete;
  if (receiver && getCooldownSkill(*receiver, CorePlayMaker)) addBuff(passer, CorePlayMaker, *receiver);
}

void judgeKnifeGuard(Athlete& receiver) {
  const PassTask* pass = ball(receiver).currentPass();
  if (!pass) return;
  if (pass->frozenType == FrozenType::CornerKick || pass->frozenType == FrozenType::WingDirectFreeKick) {
    tryCastWithBuff(receiver, KnifeGuard);
  }
}

void judgePoacher(Athlete& athlete) {
  if (rollForSkill(athlete, Poacher) && field::isInEnemyArea(athlete.position, sign(athlete))) {
    addBuff(athlete, Poacher, athlete);
  }
}

void judgeRationalSteal(Athlete& athlete) {
  if (rollForSkill(athlete, RationalSteal)) addBuff(athlete, RationalSteal, athlete);
}

void judgeRationalIntercept(Athlete& athlete) {
  if (rollForSkill(athlete, RationalIntercept)) addBuff(athlete, RationalIntercept, athlete);
}

// ---- Events ----

void tryCastWithBuff(Athlete& athlete, SkillId skill) { castWith(athlete, skill, BuffKind::buff); }

void judgeSelfConfidence(Athlete& athlete) { tryCastWithBuff(athlete, SelfConfidence); }
void judgePatronSaint(Athlete& athlete) { tryCastWithBuff(athlete, PatronSaint); }
void judgeDesperateFight(Athlete& athlete) { tryCastWithBuff(athlete, DesperateFight); }
void judgeToughGetGoing(Athlete& athlete) { tryCastWithBuff(athlete, ToughGetGoing); }
void judgeFrustrationDebuff(Athlete& athlete) { castWith(athlete, Frustration, BuffKind::debuff); }
void judgeLeaderMaster(Athlete& athlete) { tryCastWithBuff(athlete, LeaderMaster); }
void judgeLaggerMaster(Athlete& athlete) { tryCastWithBuff(athlete, LaggerMaster); }
void judgeDefendTactics(Athlete& athlete) { tryCastWithBuff(athlete, DefendTactics); }
void judgeSoulFluctuationOnGoal(Athlete& athlete) { tryCastWithBuff(athlete, SoulFluctuation); }
void judgeSoulFluctuationOnShootMiss(Athlete& athlete) {
  castWith(athlete, SoulFluctuation, BuffKind::debuff);
}
void judgeSpurWithLongAccumulationWithFirstGoal(Athlete& athlete) {
  tryCastWithBuff(athlete, SpurWithLongAccumulation);
}
void judgeSpurWithLongAccumulationWithoutFirstGoal(Athlete& athlete) {
  castWith(athlete, SpurWithLongAccumulation, BuffKind::debuff);
}
void judgeTopAssister(Athlete& athlete) { tryCastWithBuff(athlete, TopAssister); }

void judgeBattery(Athlete& athlete) {
  if (!field::isInPenaltyArea(athlete.match->shootAthletePosition, sign(athlete)))
    tryCastWithBuff(athlete, Battery);
}

void judgeEmotional(Athlete& athlete, const Skill& trigger) {
  const Skill* emotional = getCooldownSkill(athlete, Emotional);
  if (!emotional) return;
  athlete.skill.emotionalBonusRatio = factor(*emotional) * addRatio(trigger);
  const BuffKind kind = trigger.id == ChargeTrumpet   ? BuffKind::chargeTrumpetBuff
                        : trigger.id == FightTogether ? BuffKind::fightTogetherBuff
                                                      : BuffKind::metronomeBuff;
  castSkill(athlete, Emotional);
  if (kind == BuffKind::metronomeBuff) removeBuffs(athlete, Emotional, kind);
  addBuff(athlete, Emotional, athlete, kind);
}

}  // namespace emulator
