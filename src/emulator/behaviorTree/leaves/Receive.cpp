#include "emulator/behaviorTree/leaves/Receive.h"

#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/duels/BallWinning.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/Stands.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/behaviorTree/leaves/WithBall.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double headingDuelReach = 2;  // m

// ---- The receiver's run ----

struct MeetingPoint {
  Vec2 position;
  Time time;
};

MeetingPoint meetingPoint(const PassTask& pass, const PassAndInterceptTask* interception) {
  if (interception) return {interception->interceptPosition, interception->interceptorArriveTime};
  return {pass.receiverArrivePosition, pass.receiverArriveTime};
}

Vec2 faceTarget(const Athlete& athlete, const PassTask& pass, Vec2 meeting) {
  const Vec2 goal = enemyGoal(athlete);
  if (pass.isLeadPass) {
    return field::isInForceShootArea(meeting, sign(athlete)) ? goal : Vec2{athlete.position.x, goal.y};
  }
  if (pass.passer && isFirstTimePass(pass.passer->decision.catchType)) return pass.passer->position;
  const Ball& matchBall = ball(athlete);
  return matchBall.owner ? matchBall.owner->position : matchBall.flight.startPosition;
}

bool isHeadingDuel(const Athlete& athlete, const PassAndInterceptTask* interception) {
  return interception && interception->type == PassType::High && interception->interceptor &&
         isCloserThan(athlete.position, interception->interceptor->position, headingDuelReach);
}

// ---- The end of a catch ----

void takeBall(Athlete& athlete) {
  Match& match = *athlete.match;
  const bool isInterception = match.ball.taskAs<PassAndInterceptTask>();
  setOwner(match.ball, athlete);
  if (isInterception) judgeCounterRunningForward(athlete);
  match.ignoresBallOutOfField = false;
  match.ball.nextTask = {};
}

bool isCatcher(const Athlete& athlete, const PassTask& pass) {
  const auto* interception = ball(athlete).taskAs<PassAndInterceptTask>();
  return &athlete == (interception ? interception->interceptor : pass.receiver);
}

// After a manual pass, the receiver dribbles briefly. Then the user can decide again.
void followManualPass(Athlete& athlete) {
  static const Clip& shortDribble = clipNamed("P_C002");
  athlete.decision.chosenDPSAction = DribbleAction{.clip = &shortDribble};
  athlete.manual.isDribblingAfterManualPass = true;
}

}  // namespace

// ---- Before the ball arrives ----

Result catchMoveToTask(Athlete& athlete, bool isRunning) {
  const PassTask* pass = ball(athlete).currentPass();
  if (!pass) return Result::Fail;
  if (!isRunning) clearClipQueue(athlete);
  const auto* interception = ball(athlete).taskAs<PassAndInterceptTask>();
  const auto [position, time] = meetingPoint(*pass, interception);
  const bool isDuel = isHeadingDuel(athlete, interception);
  const double speed = dist(athlete.position, position) / seconds(std::max(time - now(athlete), 1));
  catchMoveTo(athlete, position, faceTarget(athlete, *pass, position), speed,
              pass->isLeadPass && !isDuel ? MovePriority::speed : MovePriority::toward);
  if (nextTime(athlete) < time) return Result::Running;
  if (isDuel) {
    athlete.decision.shouldContestHeader = true;
    clearClipQueue(athlete);
  }
  return Result::Success;
}

Result headingDuelTask(Athlete& athlete, bool isRunning) {
  bool& isDue = athlete.decision.shouldContestHeader;
  if (!isRunning && !isDue) return Result::Success;
  if (isDue) {
    isDue = false;
    selectHeadingDuelAnimation(athlete);
    athlete.decision.blockEnemy = nullptr;
  }
  return waitForAnimationEnd(athlete);
}

// ---- Skills when the ball arrives ----

void judgeHighQualityGkPassTask(Athlete& athlete) {
  Athlete* passer = ball(athlete).lastTouchAthlete;
  if (!passer || !passer->isGoalkeeper()) return;
  if (!rollForSkill(*passer, SkillId::HighQualityGkPass)) return;
  castSkill(*passer, SkillId::HighQualityGkPass);
  addBuff(athlete, SkillId::HighQualityGkPass, *passer, BuffKind::passTargetBuff);
}

void judgeCatenaccioTask(Athlete& athlete) {
  for (Athlete* enemy : athlete.enemyTeam->athletes) {
    const Skill* skill = getCooldownSkill(*enemy, SkillId::Catenaccio);
    if (!skill) continue;
    castSkill(*enemy, skill->id, addRatio(*skill));
    addBuff(*enemy, skill->id, *enemy);
  }
}

void addVolleyShootBuffTask(Athlete& athlete) { tryCastWithBuff(athlete, SkillId::VolleyShoot); }
void addPowerfulHeaderBuffTask(Athlete& athlete) { tryCastWithBuff(athlete, SkillId::PowerfulHeader); }

void foxInTheBoxJudgeTask(Athlete& athlete) {
  if (athlete.decision.catchType != CatchType::OffTheBall) return;
  if (rollForSkill(athlete, SkillId::FoxInTheBox)) tryCastWithBuff(athlete, SkillId::FoxInTheBox);
}

void judgeCatchCrossLowTask(Athlete& athlete) {
  if (athlete.decision.catchType != CatchType::CatchCrossPass) return;
  if (!rollForSkill(athlete, SkillId::CrossLow)) return;
  addBuff(athlete, SkillId::CrossLow, athlete);
  athlete.decision.passSkillName = SkillId::CrossLow;
}

// ---- Taking the ball ----

void catchAndShootTask(Athlete& athlete) {
  startCatch(athlete);
  athlete.decision.chosenDPSAction = getRandomShootAction(athlete);
}

void catchPassCatchTask(Athlete& athlete) {
  startCatch(athlete);
  const PassTask* pass = ball(athlete).currentPass();
  if (pass && pass->catchAnimation && pass->catchAnimation->passAction) {
    setPassAction(athlete, *pass->catchAnimation->passAction);
  } else {
    fault(athlete, "passes on without a pass");
  }
}

Result ballCatchTask(Athlete& athlete, bool isRunning) {
  if (!isRunning) {
    startCatch(athlete);
    updateOutputCatchActionStatus(athlete);
  }
  const PassTask* pass = ball(athlete).currentPass();
  if (pass && isCatcher(athlete, *pass) && now(athlete) >= pass->receiveTime) takeBall(athlete);

  const Result result = waitForAnimationEnd(athlete);
  if (result == Result::Success && athlete.team->inManualOperating) followManualPass(athlete);
  return result;
}

}  // namespace emulator
