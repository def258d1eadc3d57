// The behaviour tree of an athlete, built with Nodes.h. DPS stands for dribble, pass, shoot.
#include "emulator/athlete/Choice.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/duels/BallWinning.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/MoveAttack.h"
#include "emulator/athlete/moving/MoveDefend.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/behaviorTree/Nodes.h"
#include "emulator/behaviorTree/leaves/Conditions.h"
#include "emulator/behaviorTree/leaves/Defend.h"
#include "emulator/behaviorTree/leaves/GoalkeeperWithBall.h"
#include "emulator/behaviorTree/leaves/ManualOperation.h"
#include "emulator/behaviorTree/leaves/Receive.h"
#include "emulator/behaviorTree/leaves/SetPiece.h"
#include "emulator/behaviorTree/leaves/WithBall.h"
#include "emulator/behaviorTree/leaves/WithBallSkills.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using enum SkillId;

// clang-format off

// ---- With the ball in open play ----

constexpr auto startContestedDribble = sequence(
    gamesmanshipJudgeTask, startDribble,
    rationalStealTask, slidingTackleJudgeTask, stealAndFoulJudgeTask, calculateBreakThroughDefendInfo);

constexpr auto playPass(auto judgeHighPassSkills) {
  return sequence(startPass,
                  judgeEnemyRationalIntercept,
                  priority(sequence(highPassCondition, judgeHighPassSkills),
                           sequence(groundPassCondition, judgeAccurateAnticipation)),
                  judgeInterceptTask,
                  updateOutputPassActionStatusTask, passAnimationTask);
}

constexpr auto selectOneSkill = priority(
    sequence(isSelectedSkill<HeavyGunner>,  heavyGunnerTask, selectHeavyGunnerAnimationTask, shootTask),
    sequence(isSelectedSkill<ThroughBall>,  throughBallTask, passAnimationTask),
    sequence(isSelectedSkill<OverHeadBall>, overHeadBallTask, passAnimationTask),
    sequence(isSelectedSkill<CrossLow>,     crossLowTask, passAnimationTask),
    sequence(isSelectedSkill<Diving>,       divingTask, dribbleTask),
    sequence(isSelectedSkill<BreakThrough>, calculateBreakThroughDPSTask, chooseDPS, startContestedDribble,
             breakThroughSuccessBuffAddingTask, updateOutputDribbleActionStatus, dribbleTask),
    sequence(isSelectedSkill<Metronome>,    metronomeSkillTask, chooseDPS, gamesmanshipJudgeTask, startDribble,
             updateOutputDribbleActionStatus, dribbleTask));

constexpr auto executeDPS = priority(
    sequence(dribbleCondition, startContestedDribble, updateOutputDribbleActionStatus, dribbleTask),
    sequence(passCondition, selectPassAnimationTask, playPass(sequence(judgeFlakTower, judgeAirDominator))),
    sequence(shootCondition, calmShootJudgeTask, selectNormalShootAnimationTask, shootTask));

constexpr auto autoDPSDecision = priority(
    sequence(judgeWithBallSkillTask, selectOneSkill, clearWithBallSkillTask),
    sequence(calculateDribble, calculatePass, calculateShoot, chooseDPS, adjustDPS, executeDPS));

constexpr auto manualOperateDecision = priority(
    sequence(manualOperateCondition, manualOperateTask,
             priority(sequence(manualDPSCondition,
                               priority(sequence(manualOperateSkillCondition, selectOneSkill),
                                        executeDPS)),
                      autoDPSDecision)),
    sequence(followedDribbleCondition, isBallOnPitchCondition, executeDPS));

constexpr auto DPSDecision = priority(manualOperateDecision, autoDPSDecision);

// ---- With the ball at a set piece, or in the goalkeeper's hands ----

constexpr auto puntKick = sequence(isPuntKickTriggered, puntKickTask);

constexpr auto setPiece = priority(
    sequence(postSavePassCondition, judgeSoulFluctuationTask,
             priority(puntKick, sequence(gkStayWithBallTask, postSavePassTask)),
             passAnimationTask),
    sequence(goalKickCondition, priority(puntKick, goalKickTask), passAnimationTask),
    sequence(indirectFreeKickCondition, priority(sequence(isGkCondition, puntKick), indirectFreeKickTask),
             passAnimationTask),
    sequence(centerDirectFreeKickCondition, shotDecisionTask, judgePlaceKickTalentTask, judgeOrganizeWallTask,
             judgeFreeKickMasterSkillTask, shootTask),
    sequence(wingDirectFreeKickCondition, judgeFreeKickMasterSkillTask, wingDirectFreeKickDecisionTask,
             judgeAirDominator, judgeFlakTower, judgePlaceKickTalentTask, wingDirectFreeKickTask,
             passAnimationTask),
    sequence(throwInCondition, judgePopeyeSkillTask, throwInTask, passAnimationTask),
    sequence(preKickOffCondition, preKickOffTask),
    sequence(kickOffCondition, kickOffTask, passAnimationTask),
    sequence(kickOffPass2Condition, kickOffPass2Task, passAnimationTask),
    sequence(cornerKickCondition, judgeCornerKickMasterSkillTask, cornerKickDecisionTask,
             judgeAirDominator, judgeFlakTower, judgePlaceKickTalentTask, cornerKickTask,
             passAnimationTask),
    sequence(penaltyKickCondition, shotDecisionTask, judgePlaceKickTalentTask, judgePenaltyKickKillerTask,
             judgePenaltyKickMasterSkillTask, shootTask));

// ---- Attacking without the ball ----

// The receiver runs to meet a pass even if an opponent will intercept the ball.
constexpr auto moveTo = sequence(
    priority(ballPassMoveToTimeCondition, ballInterceptMoveToTimeCondition), catchMoveToTask,
    isBallOnPitchCondition, headingDuelTask);

constexpr auto takePass = sequence(
    isBallOnPitchCondition, ballPassCondition,
    judgeHighQualityGkPassTask, judgeCatenaccioTask,
    selectCatchAnimation,
    priority(sequence(volleyShootCondition, addVolleyShootBuffTask, catchAndShootTask, shootTask),
             sequence(powerfulHeaderCondition, addPowerfulHeaderBuffTask, catchAndShootTask, shootTask),
             sequence(normalCatchShootCondition, catchAndShootTask, foxInTheBoxJudgeTask, shootTask),
             // Goalkeepers can't use `AirDominator` against first-time passes.
             sequence(catchPassCondition, catchPassCatchTask, judgeCatchCrossLowTask, playPass(judgeFlakTower)),
             ballCatchTask));

constexpr auto attack = sequence(
    attackCondition,
    priority(sequence(hasBallCondition, isBallOnPitchCondition, priority(setPiece, DPSDecision)),
             sequence(ballPassReceiverCondition, priority(moveTo, takePass)),
             decideAttackingMove));

// ---- Defending ----

constexpr auto interceptPass = sequence(
    ballInterceptorCondition, interceptTask,
    selectCatchAnimation,
    priority(sequence(isNonGkCondition, catchPassCondition, catchPassCatchTask,
                      startPass,
                      updateOutputPassActionStatusTask, passAnimationTask),
             ballCatchTask));

constexpr auto ballNextTask = sequence(
    isInvolvedInBallTaskCondition,
    priority(sequence(ballInterceptorCondition, ballInterceptMoveToTimeCondition, interceptMoveToTask),
             sequence(ballSaverCondition, ballSaveMoveToAnimationCondition, saveMoveToTask),
             interceptPass,
             sequence(ballSaverCondition, saveTask),
             sequence(ballStealCondition, stealTask),
             sequence(foulCondition, foulTask),
             // A teammate may have intercepted the ball and passed it at once.
             sequence(ballPassReceiverCondition, moveTo)));

constexpr auto defend = sequence(
    defendCondition,
    priority(ballNextTask,
             sequence(shouldBlockCondition, blockTask),
             sequence(isBeatenByDribblerCondition, breakThroughDefendTask),
             sequence(isWaitingForSetPieceCondition, frozenDefend),
             sequence(isGkCondition, decideGoalkeeperDefensiveMove),
             decideDefensiveMove));

// ---- The whole tree ----

constexpr auto athleteTree = sequence(
    alwaysSucceed(sequence(entryModifierExecutionCondition, enterField)),
    alwaysSucceed(sequence(canCastDesperateFightCondition, judgeDesperateFight)),
    priority(attack, defend));

// clang-format on

}  // namespace

void runBehavior(Athlete& athlete) { run<athleteTree>(athlete.currentTreeTask, athlete); }

void resetBehavior(Athlete& athlete) {
  athlete.currentTreeTask = 0;
  athlete.decision.selectedSkillName = SkillId::None;
}

}  // namespace emulator
