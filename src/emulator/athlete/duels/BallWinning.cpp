#include "emulator/athlete/duels/BallWinning.h"

#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/Receive.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double maxCatchSpeed = 10;  // m/s
constexpr double maxTurnBeforeCatch = num::pi / 6;
constexpr double nearGoalDepth = 30, nearGoalAside = 20;
constexpr Time stealCoolDown = 3_s;
constexpr double bounceSpeed = 6;  // m/s

// ---- Turning before the first touch of a pass into space ----

bool shouldFaceGoal(const Athlete& athlete, Vec2 arrival) {
  return field::isInForceShootArea(arrival, sign(athlete)) ||
         (athlete.team->depth(athlete.position) >= nearGoalDepth &&
          std::abs(athlete.position.x) <= nearGoalAside);
}

void turnToCatchLeadPass(Athlete& athlete, const PassTask& pass) {
  const Vec2 arrival = pass.receiverArrivePosition;
  if (pass.type == PassType::High &&
      (field::isInVolleyShootArea(arrival, sign(athlete)) || field::isInHeaderArea(arrival, sign(athlete)))) {
    return;
  }
  const Vec2 goal = enemyGoal(athlete);
  const Vec2 facePoint = shouldFaceGoal(athlete, arrival) ? goal : Vec2{athlete.position.x, goal.y};
  const double turn = sangle(athlete.bodyDirection, facePoint - arrival);
  if (num::sign(turn) == 0) return;
  athlete.bodyDirection =
      rotate(athlete.bodyDirection, num::clamp(turn, -maxTurnBeforeCatch, maxTurnBeforeCatch));
}

// ---- Losing the ball to a tackle or foul ----

void bringDown(Athlete& owner, bool isDiving, Tag fallTag) {
  const Clip* clip = selectAnimation(owner, clipsWithTag(isDiving ? Tag::Diving : fallTag));
  stopAnimation(owner, true);
  pushAnimation(owner, *clip, false, {}, true);
  note(owner, "is brought down, %s", clip->name.data());
}

// The ball never bounces yet, because the probability is always 0. But the results of matches depend on the
// random number that is drawn here.
void bounce(Athlete& tackler, double probability) {
  if (!selector::tossCoin(probability, rng(tackler))) return;
  const double turn = (rng(tackler).real() - 0.5) * num::pi;
  freeFly(ball(tackler), now(tackler), tackler.position, bounceSpeed, rotate(tackler.bodyDirection, turn));
}

void startTackle(Athlete& athlete, const ClipStart& tackle) {
  pushAnimation(athlete, *tackle.clip, true, tackle.startBodyDirection);
  note(athlete, "tackles, %s", tackle.clip->name.data());
}

}  // namespace

// ---- Catch ----

void catchMoveTo(Athlete& athlete, Vec2 target, Vec2 facePoint, double speed, MovePriority priority) {
  const PassTask* pass = ball(athlete).currentPass();
  const Vec2 toward = facePoint - athlete.position;
  speed = std::min(speed, maxCatchSpeed);
  if (pass && pass->isLeadPass) {
    smoothMoveTo(athlete, target, toward, speed);
  } else {
    moveTo(athlete, target, toward, speed, priority);
  }
}

void selectCatchAnimation(Athlete& athlete) {
  const PassTask* pass = ball(athlete).currentPass();
  if (!pass) return fault(athlete, "catches without a pass");
  const bool isInterception = ball(athlete).taskAs<PassAndInterceptTask>();
  const bool isLeadPass = pass->isLeadPass && !isInterception;
  if (isLeadPass) turnToCatchLeadPass(athlete, *pass);
  selectBestCatchAnimation(athlete, ball(athlete).flight.type, isLeadPass, isInterception);
}

void startCatch(Athlete& athlete) {
  PassTask* pass = ball(athlete).currentPass();
  if (!pass || !pass->catchAnimation || !pass->catchAnimation->clip) {
    return fault(athlete, "catches without a clip");
  }
  const CatchChoice& choice = *pass->catchAnimation;
  pass->receiveTime = std::max(pass->receiveTime, now(athlete)) + std::max(choice.clip->firstTouch - 1, 0);
  clearClipQueue(athlete);
  pushAnimation(athlete, *choice.clip, true, athlete.bodyDirection).label = choice.label;
  athlete.moveStatus = MoveStatus::None;
  athlete.decision.isOffsideCatch = athlete.decision.willBeOffside;
  athlete.decision.dribbleSuccessProbability = 1;
}

void updateOutputCatchActionStatus(Athlete& athlete) { athlete.outputs.publish(output::Catch{}); }

void intercept(Athlete& athlete) {
  athlete.outputs.publish(output::Intercept{});
  const PassTask* pass = ball(athlete).currentPass();
  if (pass && pass->receiver) {
    pass->receiver->decision.willBeOffside = false;
    pass->receiver->decision.catchType = CatchType::None;
  }
  athlete.decision.interceptType = InterceptType::Normal;
  ++athlete.team->stats.interceptTimes;
  athlete.decision.hasWonBallWithoutCounterAttack = true;
}

// ---- Steal ----

void startSteal(Athlete& stealer) {
  StealTask* task = ball(stealer).taskAs<StealTask>();
  if (!task) return fault(stealer, "steals, but nothing was decided");
  task->stealTime = std::max(task->stealTime, now(stealer));
  stealer.outputs.publish(output::Steal{});
  startTackle(stealer, task->stealAnimation);
  stealer.enemyTeam->isStolenInOwnArea = field::isInEnemyArea(ball(stealer).position, sign(stealer));
}

void steal(Athlete& stealer) {
  const StealTask* task = ball(stealer).taskAs<StealTask>();
  Athlete* owner = ball(stealer).owner;
  if (!task || !owner) return fault(stealer, "steals a ball that nobody has");
  bringDown(*owner, task->isDiving, Tag::Stumble);
  ++stealer.team->stats.stealTimes;
  stealer.decision.hasWonBallWithoutCounterAttack = true;
  judgeCounterRunningForward(stealer);
  stealer.match->stealCoolDownTime = stealCoolDown;
  bounce(stealer, task->bounceProbability);
}

// ---- Foul ----

void startFoul(Athlete& fouler) {
  FoulTask* task = ball(fouler).taskAs<FoulTask>();
  if (!task) return fault(fouler, "fouls, but nothing was decided");
  task->foulTime = std::max(task->foulTime, now(fouler));
  fouler.outputs.publish(output::Foul{});
  startTackle(fouler, task->foulAnimation);
}

void foul(Athlete& fouler) {
  const FoulTask* task = ball(fouler).taskAs<FoulTask>();
  Athlete* owner = ball(fouler).owner;
  fouler.match->foulOnfieldId = fouler.onfieldId;
  if (!task || !owner) return fault(fouler, "fouls, but nobody has the ball");
  bringDown(*owner, task->isDiving, Tag::Fall);
  ++fouler.team->stats.foulTimes;
  fouler.match->ignoresBallOutOfField = true;
  bounce(fouler, task->bounceProbability);
}

}  // namespace emulator
