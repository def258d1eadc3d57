#include "emulator/behaviorTree/leaves/SetPiece.h"

#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchRules.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

// ---- Steps of a pass ----

bool takeUpComingAction(Athlete& athlete, UpComingAction action) {
  if (athlete.upComingAction != action) return false;
  athlete.upComingAction = UpComingAction::None;
  return true;
}

PassAction& choosePass(Athlete& athlete, const PassAction& pass) {
  setPassAction(athlete, pass);
  return *athlete.decision.chosen<PassAction>();
}

PassAction& chooseBestPassTo(Athlete& athlete, Athlete& receiver, bool isCross = false) {
  return choosePass(athlete, selectBestPassTargetForOneAthlete(athlete, receiver, isCross).pass);
}

Athlete& drawTarget(Athlete& taker, const FixedVec<selector::WeightedItem<Athlete*>, 4>& targets) {
  return *selector::weightedRandom(targets, rng(taker))->key;
}

SkillId masterSkill(const Athlete& taker, SkillId skill) {
  return hasBuff(taker, skill) ? skill : SkillId::None;
}

}  // namespace

// ---- Conditions ----

bool goalKickCondition(Athlete& athlete) { return takeUpComingAction(athlete, UpComingAction::GoalKick); }
bool indirectFreeKickCondition(Athlete& athlete) {
  return takeUpComingAction(athlete, UpComingAction::IndirectFreeKick);
}
bool centerDirectFreeKickCondition(Athlete& athlete) {
  return takeUpComingAction(athlete, UpComingAction::CenterDirectFreeKick);
}
bool wingDirectFreeKickCondition(Athlete& athlete) {
  return takeUpComingAction(athlete, UpComingAction::WingDirectFreeKick);
}
bool throwInCondition(Athlete& athlete) { return takeUpComingAction(athlete, UpComingAction::ThrowIn); }
bool preKickOffCondition(Athlete& athlete) { return takeUpComingAction(athlete, UpComingAction::PreKickOff); }
bool kickOffCondition(Athlete& athlete) { return takeUpComingAction(athlete, UpComingAction::KickOff); }
bool kickOffPass2Condition(Athlete& athlete) {
  return takeUpComingAction(athlete, UpComingAction::KickOffPass2);
}
bool cornerKickCondition(Athlete& athlete) { return takeUpComingAction(athlete, UpComingAction::CornerKick); }
bool penaltyKickCondition(Athlete& athlete) {
  return takeUpComingAction(athlete, UpComingAction::PenaltyKick);
}

// ---- Skills ----

void judgeFreeKickMasterSkillTask(Athlete& athlete) { tryCastWithBuff(athlete, SkillId::FreeKickMaster); }
void judgePenaltyKickMasterSkillTask(Athlete& athlete) {
  tryCastWithBuff(athlete, SkillId::PenaltyKickMaster);
}
void judgeCornerKickMasterSkillTask(Athlete& athlete) { tryCastWithBuff(athlete, SkillId::CornerKickMaster); }
void judgePopeyeSkillTask(Athlete& athlete) { tryCastWithBuff(athlete, SkillId::Popeye); }

void judgePlaceKickTalentTask(Athlete& athlete) {
  if (!getCooldownSkill(athlete, SkillId::PlaceKickTalent)) return;
  castSkill(athlete, SkillId::PlaceKickTalent);
  const FrozenType type = athlete.match->frozenType;
  const bool isPass = type == FrozenType::WingDirectFreeKick || type == FrozenType::CornerKick;
  addBuff(athlete, SkillId::PlaceKickTalent, athlete, isPass ? BuffKind::passBuff : BuffKind::shootBuff);
}

void judgeOrganizeWallTask(Athlete& athlete) {
  tryCastWithBuff(athlete.enemyTeam->goalkeeper(), SkillId::OrganizeWall);
}
void judgePenaltyKickKillerTask(Athlete& athlete) {
  tryCastWithBuff(athlete.enemyTeam->goalkeeper(), SkillId::PenaltyKickKiller);
}

// ---- Passes that restart play ----

void goalKickTask(Athlete& athlete) {
  note(athlete, "goalKick");
  Athlete& receiver = randomTeammate(athlete);
  const PassAction pass = chooseBestPassTo(athlete, receiver);
  face(athlete, pass.targetPosition);
  selectAndPushAnimation(athlete, Tag::GoalKick, true);
  startPass(athlete);
  if (pass.type != PassType::Ground) judgeIntercept(athlete);
  updateOutputPassActionStatus(athlete, {.ignoresOffside = true});
}

void indirectFreeKickTask(Athlete& athlete) {
  note(athlete, "IndirectFreeKick");
  Athlete& receiver = randomOutfieldTeammate(athlete);
  const PassAction pass = chooseBestPassTo(athlete, receiver);
  face(athlete, pass.targetPosition);
  selectPassAnimation(athlete);
  startPass(athlete);
  if (!athlete.isGoalkeeper() || pass.type != PassType::Ground) judgeIntercept(athlete);
  updateOutputPassActionStatus(athlete);
}

void throwInTask(Athlete& athlete) {
  note(athlete, "ThrowInTask");
  const PassAction& target = *athlete.match->throwInTarget;
  // A throw is never a lead pass or a cross, even if `target` was rated as one.
  choosePass(athlete, {.targetAthlete = target.targetAthlete,
                       .targetPosition = target.targetPosition,
                       .type = PassType::High});
  face(athlete, target.targetPosition);
  startPass(athlete);
  judgeIntercept(athlete);
  updateOutputPassActionStatus(athlete, {.ignoresOffside = true});
}

// ---- Shots. The match state has already queued the clip of the kick. ----

void shotDecisionTask(Athlete& athlete) {
  note(athlete, "%s",
       athlete.match->frozenType == FrozenType::PenaltyKick ? "PenaltyKickPrepare"
                                                            : "CenterDirectFreeKickPrepare");
  athlete.decision.chosenDPSAction = getRandomShootAction(athlete);
}

// ---- Crosses ----

void wingDirectFreeKickDecisionTask(Athlete& athlete) {
  chooseBestPassTo(athlete, drawTarget(athlete, athlete.match->candidateWingDirectFreeKickTargets), true);
}

void wingDirectFreeKickTask(Athlete& athlete) {
  note(athlete, "WingDirectFreeKickTask");
  startPass(athlete);
  judgeIntercept(athlete, SetPiecePass::WingDirectFreeKick);
  updateOutputPassActionStatus(athlete, {.skillName = masterSkill(athlete, SkillId::FreeKickMaster)});
}

void cornerKickDecisionTask(Athlete& athlete) {
  Athlete& receiver = drawTarget(athlete, athlete.match->candidateCornerKickTargets);
  PassAction& pass = chooseBestPassTo(athlete, receiver);
  // `isCrossLow` marks every cross, not only low ones.
  pass.isCrossLow = field::isInHeaderArea(pass.targetPosition, sign(athlete));
}

void cornerKickTask(Athlete& athlete) {
  note(athlete, "CornerKickTask");
  startPass(athlete);
  judgeIntercept(athlete, SetPiecePass::CornerKick);
  updateOutputPassActionStatus(athlete, {.skillName = masterSkill(athlete, SkillId::CornerKickMaster)});
  TeamStatistics& stats = athlete.team->stats;
  ++stats.cornerKickTimes;
  if (ball(athlete).taskAs<PassAndInterceptTask>()) ++stats.interceptedCornerKickTimes;
}

// ---- Kick-off: a touch, a short pass, and a second pass ----

Result preKickOffTask(Athlete& athlete, bool isRunning) {
  if (!isRunning) {
    athlete.upComingAction = UpComingAction::KickOff;
    selectAndPushAnimation(athlete, Tag::PreKickOff, true);
    updateOutputDribbleActionStatus(athlete);
  }
  if (!hasAnimationEnded(athlete, nextTime(athlete))) return Result::Running;
  Athlete* const activeAttackers[] = {&athlete};
  unfreeze(*athlete.match, activeAttackers, {});
  return Result::Success;
}

void kickOffTask(Athlete& athlete) {
  Athlete& receiver = *athlete.team->kickOffPassTargetPlayer;
  choosePass(athlete, {.targetAthlete = &receiver, .targetPosition = receiver.position});
  face(athlete, receiver.position);
  receiver.upComingAction = UpComingAction::KickOffPass2;
  selectPassAnimation(athlete);
  startPass(athlete);
  updateOutputPassActionStatus(athlete);
}

namespace {

Athlete& drawKickOffPass2Receiver(Athlete& athlete) {
  const KickOffPass2TargetRoles roles = getKickOffPass2TargetRoles(*athlete.team);
  for (const auto& list : {roles.first, roles.fallback}) {
    if (Athlete* drawn = randomSelectAthlete(*athlete.team, list, athlete.position)) return *drawn;
  }
  return randomOutfieldTeammate(athlete);
}

}  // namespace

Result kickOffPass2Task(Athlete& athlete, bool isRunning) {
  Decision& decision = athlete.decision;
  if (!isRunning) {
    PassAction pass = selectBestPassTargetForOneAthlete(athlete, drawKickOffPass2Receiver(athlete)).pass;
    pass.isLeadPass = false;
    decision.kickOffPassTarget = pass;
    choosePass(athlete, pass);
    if (!hasAppropriatePassAnimation(athlete)) {
      choosePassAdjustAction(athlete);
      startDribble(athlete);
      updateOutputDribbleActionStatus(athlete);
      return Result::Running;
    }
  }
  if (decision.chosen<DribbleAction>() && !hasAnimationEnded(athlete, now(athlete))) return Result::Running;

  choosePass(athlete, *decision.kickOffPassTarget);
  selectPassAnimation(athlete);
  startPass(athlete);
  updateOutputPassActionStatus(athlete);
  return Result::Success;
}

}  // namespace emulator
