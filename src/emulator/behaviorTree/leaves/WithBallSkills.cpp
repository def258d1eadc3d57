#include "emulator/behaviorTree/leaves/WithBallSkills.h"

#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/behaviorTree/leaves/WithBall.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamLines.h"

namespace emulator {
namespace {

constexpr double crossBlockedReach = 3;  // m
constexpr double crossBlockedAngle = num::pi / 2;
constexpr Time diveDuration = 0.1_s;

void castAndAddBuff(Athlete& athlete, SkillId skill) {
  castSkill(athlete, skill);
  addBuff(athlete, skill, athlete);
}

bool takeSkillPass(Athlete& athlete, SkillId skill, const std::optional<PassAction>& pass) {
  if (!pass) {
    fault(athlete, "%s without a pass", skillName(skill).data());
    return false;
  }
  note(athlete, "plays %s", skillName(skill).data());
  addBuff(athlete, skill, athlete);
  setPassAction(athlete, *pass);
  return true;
}

// ---- CrossLow ----

bool isCrossBlocked(const Athlete& athlete) {
  const PassAction* pass = athlete.decision.chosen<PassAction>();
  return pass && hasNonGkEnemyAthleteInFront(athlete, pass->targetPosition - athlete.position,
                                             crossBlockedReach, crossBlockedAngle);
}

// ---- Diving ----

MatchState restartAfterDive(const Athlete& diver) {
  if (field::isInPenaltyArea(diver.position, sign(diver))) return MatchState::PenaltyKick;
  if (field::isInCenterDirectFreeKickArea(diver.position, sign(diver)))
    return MatchState::CenterDirectFreeKick;
  return MatchState::WingDirectFreeKick;
}

void accuseNearestEnemy(Athlete& diver) {
  Athlete* fouler = selectNearestAthlete(*diver.enemyTeam, diver.position);
  const Clip* foul = selectAnimation(diver, clipsWithTag(Tag::DivingFoul));
  if (!fouler || !foul) return;
  addFoulTask(diver,
              {.dribbleTimeBeforeFouled = diveDuration,
               .foulPosition = diver.position,
               .destMatchState = restartAfterDive(diver),
               .foulAnimation = {.clip = foul, .startBodyDirection = fouler->bodyDirection},
               .foulAthlete = fouler},
              true);
}

// ---- Metronome ----

void spreadMetronome(Athlete& caster, const Skill& skill) {
  const Skill* current = getFirstBuffSkill(caster, skill.id);
  if (current && current->level >= skill.level) return;
  for (Athlete* mate : caster.team->athletes) {
    removeBuffs(*mate, skill.id);
    addBuff(*mate, skill.id, caster);
    judgeEmotional(*mate, skill);
  }
}

void keepOnlyDribbles(Decision& decision) {
  decision.candidatePassActions.clear();
  decision.candidateShootActions.clear();
}

}  // namespace

bool judgeWithBallSkillTask(Athlete& athlete) {
  athlete.decision.selectedSkillName = judgeWithBallSkill(athlete);
  return athlete.decision.selectedSkillName != SkillId::None;
}

void clearWithBallSkillTask(Athlete& athlete) { athlete.decision.selectedSkillName = SkillId::None; }

SkillId selectedSkill(const Athlete& athlete) {
  return athlete.manual.skillId != SkillId::None ? athlete.manual.skillId
                                                 : athlete.decision.selectedSkillName;
}

void heavyGunnerTask(Athlete& athlete) {
  athlete.decision.isHeavyGunner = true;
  chooseShotFromAnyDistance(athlete);
  castAndAddBuff(athlete, SkillId::HeavyGunner);
}

void selectHeavyGunnerAnimationTask(Athlete& athlete) { selectShootAnimation(athlete, Tag::HeavyGunner); }

bool throughBallTask(Athlete& athlete) {
  constexpr SkillId skill = SkillId::ThroughBall;
  if (!takeSkillPass(athlete, skill, athlete.decision.throughBallAction)) return false;
  selectPassAnimation(athlete);
  startPass(athlete);
  judgeAccurateAnticipation(athlete);
  judgeIntercept(athlete);
  updateOutputPassActionStatus(athlete, {.skillName = skill});
  return true;
}

bool overHeadBallTask(Athlete& athlete) {
  constexpr SkillId skill = SkillId::OverHeadBall;
  if (!takeSkillPass(athlete, skill, athlete.decision.overHeadBallAction)) return false;
  selectPassAnimation(athlete);
  startHighPass(athlete, skill);
  return true;
}

Result crossLowTask(Athlete& athlete, bool isRunning) {
  constexpr SkillId skill = SkillId::CrossLow;
  if (!isRunning && !hasMadeRoomForCross(athlete) && isCrossBlocked(athlete) &&
      chooseCrossLowAdjustAction(athlete)) {
    startDribble(athlete);
    updateOutputDribbleActionStatus(athlete);
    return Result::Running;
  }
  if (athlete.decision.chosen<DribbleAction>() && !hasAnimationEnded(athlete, now(athlete)))
    return Result::Running;

  std::optional<PassAction> pass = athlete.decision.crossLowAction;
  if (pass) pass->isCrossLow = true;
  if (!takeSkillPass(athlete, skill, pass)) return Result::Fail;
  selectCrossLowAnimation(athlete);
  startHighPass(athlete, skill);
  return Result::Success;
}

void divingTask(Athlete& athlete) {
  castAndAddBuff(athlete, SkillId::Diving);
  clearClipQueue(athlete);

  const Clip* dive = selectShownOrRandomAnimation(athlete, athlete.manual.divingDribbleAnimation,
                                                  clipsWithTag(Tag::RapidDribble));
  athlete.decision.candidateDribbleActions = {
      {.key = {.clip = dive, .label = label(Tag::Diving)}, .weight = 1}};
  keepOnlyDribbles(athlete.decision);
  chooseDPS(athlete);
  startDribble(athlete);

  judgeEnemyRationalSteal(athlete);
  judgeEnemySlidingTackle(athlete, true);
  judgeEnemyStealAndFoul(athlete, true);
  if (!athlete.decision.stealAthlete) accuseNearestEnemy(athlete);
  updateOutputDribbleActionStatus(athlete);
}

bool calculateBreakThroughDPSTask(Athlete& athlete) {
  const bool isPossible = calculateBreakThrough(athlete);
  athlete.decision.candidateEnemyForBreakThrough = nullptr;
  if (!isPossible) return false;
  keepOnlyDribbles(athlete.decision);
  castAndAddBuff(athlete, SkillId::BreakThrough);
  return true;
}

void breakThroughSuccessBuffAddingTask(Athlete& athlete) {
  if (athlete.decision.stealAthlete || athlete.decision.foulAthlete) return;
  addBuff(athlete, SkillId::BreakThrough, athlete, BuffKind::afterSuccessBuff);
}

void metronomeSkillTask(Athlete& athlete) {
  if (const Skill* skill = getSkill(athlete, SkillId::Metronome)) {
    castSkill(athlete, skill->id, addRatio(*skill));
    athlete.skill.hasUsedMetronome = true;
    spreadMetronome(athlete, *skill);
  }
  calculateMetronome(athlete);
  keepOnlyDribbles(athlete.decision);
}

}  // namespace emulator
