#include "emulator/match/MatchFrame.h"

#include <utility>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/passing/Offside.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchClock.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchScore.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

constexpr Time offsideFlight = 2_s;  // offside is called at the latest this long after the pass
constexpr Time goalCelebration = 3.5_s, ballOutPause = 0.8_s;
constexpr Time longestLooseBall = 3_s;

void moveTime(Match& match) {
  match.currentTime = match.nextTime;
  ++match.nextTime;
  ++match.actualTime;
}

void clearOutputs(Match& match) {
  for (Team* team : {&match.playerTeam, &match.opponentTeam}) {
    clearOutput(*team);
    for (Athlete* athlete : team->athletes) clearOutput(*athlete);
  }
  clearOutput(match.ball);
}

void waitForRestart(Match& match) {
  if (match.ballOutOfFieldCountDown > 0) {
    --match.ballOutOfFieldCountDown;
    moveTime(match);
    return executeState(match);
  }
  match.ballOutOfField = false;
  resetPositionAndDirectionOnBallOut(match);
  moveTime(match);
  update(match.ball, match.nextTime);
}

// ---- Consequences of the athletes' actions ----

void judgeFoul(Match& match) {
  if (!match.isFoulFrame) return;
  match.isFoulFrame = false;
  const auto* task = match.ball.taskAs<FoulTask>();
  if (!task) return;
  const MatchState restart = task->destMatchState;
  match.foulPosition = task->foulPosition;
  match.breakReason = BreakReason::Foul;
  match.ball.nextTask = {};
  changeState(match, restart);
}

void callOffside(Match& match) {
  Athlete* offsideAthlete = nullptr;
  forEachAthlete(match, [&](Athlete& athlete) {
    const Decision& decision = athlete.decision;
    if (!offsideAthlete && decision.willBeOffside &&
        (decision.isOffsideCatch || match.currentTime >= match.ball.flight.startTime + offsideFlight)) {
      offsideAthlete = &athlete;
    }
  });
  if (!offsideAthlete) return;
  ++offsideAthlete->team->stats.offsideTimes;
  executeOffside(*offsideAthlete);
}

bool isPreparingShot(const Athlete& athlete) {
  const auto* shot = std::get_if<ShootAction>(&athlete.outputs.action);
  return shot && shot->isBeingPrepared;
}

void assessPreShot(Match& match) {
  Athlete* shooter = nullptr;
  forEachAthlete(match, [&](Athlete& athlete) {
    if (!shooter && isPreparingShot(athlete)) shooter = &athlete;
  });
  if (shooter) decideShotResult(*shooter);
}

void judgeBallOut(Match& match) {
  const Ball& ball = match.ball;
  if (match.state != MatchState::NormalPlayOn || match.ballOutOfField || match.ignoresBallOutOfField ||
      field::isInside(ball.position))
    return;
  if (ball.owner && ball.owner->graspBall) return;
  match.ballOutOfField = true;
  match.ballOutOfFieldCountDown = match.isInPenaltyShootOut && match.isGoal ? goalCelebration : ballOutPause;
  onBallOut(match);
}

// Prevents a match from getting stuck if nobody takes the ball.
void rescueLooseBall(Match& match) {
  Ball& ball = match.ball;
  const bool isInFlight = match.currentTime < ball.flight.startTime + ball.flight.duration;
  if (ball.owner || isInFlight || match.ballOutOfField || match.state != MatchState::NormalPlayOn) {
    match.ballLooseSince = match.currentTime;
  } else if (match.currentTime - match.ballLooseSince > longestLooseBall) {
    Best<Athlete*> nearest;
    forEachAthlete(
        match, [&](Athlete& athlete) { nearest.offer(&athlete, -sqrdist(athlete.position, ball.position)); });
    note(**nearest.chosen, "gets a ball that nobody took");
    ++match.looseBallRescueCount;
    ball.nextTask = {};
    match.ignoresBallOutOfField = false;
    setOwner(ball, **nearest.chosen);
  }
}

}  // namespace

void nextKeyFrame(Match& match) {
  ++match.frameCount;
  clearOutputs(match);
  match.breakReason = BreakReason::None;
  if (match.stealCoolDownTime > 0) --match.stealCoolDownTime;
  if (match.state == MatchState::GameOver) return moveTime(match);

  const bool hasStageEnded = !match.isInPenaltyShootOut && endStageIfDue(match);
  match.canBeEndedNow = false;
  if (hasStageEnded) {
    match.ballOutOfField = false;
    return moveTime(match);
  }
  if (match.ballOutOfField) return waitForRestart(match);

  moveTime(match);
  executeState(match);
  judgeFoul(match);
  callOffside(match);
  assessPreShot(match);
  judgeBallOut(match);
  if (std::exchange(match.willJudgePenaltyShootOutKickAfterGrasp, false)) judgePenaltyShootOutKick(match);
  rescueLooseBall(match);
}

}  // namespace emulator
