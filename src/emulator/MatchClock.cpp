#include "emulator/MatchClock.h"

#include <algorithm>

#include "emulator/Match.h"
#include "emulator/MatchLog.h"
#include "emulator/MatchScore.h"
#include "emulator/TeamSkills.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/matchStates/MatchStates.h"

namespace emulator {
namespace {

constexpr Time longestOverrun = 30_s;  // a half waits no longer for a calm moment
constexpr Time longestDelay = 60_s;    // nor for a shot or penalty that never comes to an end
constexpr Time offsideFlight = 2_s;  // an offside is called when the pass was caught or has flown for so long
constexpr Time goalCelebration = 3.5_s, ballOutPause = 0.8_s;
constexpr Time longestLooseBall = 3_s;

void moveTime(Match& match) {
  match.currentTime = match.nextTime;
  ++match.nextTime;
  ++match.actualTime;
}

// The host has been told all that happened in the last frame.
void clearOutputs(Match& match) {
  for (Team* team : {&match.playerTeam, &match.opponentTeam}) {
    clearOutput(*team);
    for (Athlete* athlete : team->athletes) clearOutput(*athlete);
  }
  clearOutput(match.ball);
}

Time nextActualTime(const Match& match) { return match.actualTime + 1; }

bool isQuestDecided(const Match& match) {
  const QuestCondition& quest = match.questCondition;
  const int player = match.playerTeam.score, opponent = match.opponentTeam.score;
  return quest.winGap == player - opponent || quest.loseGap == player - opponent || quest.winGoal == player ||
         quest.loseGoal == opponent;
}

void kickOff(Match& match, Team& team) {
  match.kickOffTeam = &team;
  match.nonKickOffTeam = team.enemyTeam;
  changeState(match, MatchState::NontimedKickOff);
}

void endPlay(Match& match) {
  if (match.hasPenaltyShootOut && isDraw(match)) {
    enterPenaltyShootOut(match);
    changeState(match, MatchState::PenaltyShootOutKick);
  } else {
    match.stage = Stage::GameOver;
    changeState(match, MatchState::GameOver);
  }
}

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

void judgeOffside(Match& match) {
  Athlete* offside = nullptr;
  forAllAthletes(match, [&](Athlete& athlete) {
    const Decision& decision = athlete.decision;
    if (!offside && decision.willBeOffside &&
        (decision.isOffsideCatch || match.currentTime >= match.ball.flight.startTime + offsideFlight)) {
      offside = &athlete;
    }
  });
  if (!offside) return;
  ++offside->team->stats.offsideTimes;
  executeOffside(*offside);
}

bool isPreShoot(const Athlete& athlete) {
  const auto* shot = std::get_if<ShootAction>(&athlete.outputs.action);
  return shot && shot->isPreShoot;
}

void assessPreShot(Match& match) {
  Athlete* shooter = nullptr;
  forAllAthletes(match, [&](Athlete& athlete) {
    if (!shooter && isPreShoot(athlete)) shooter = &athlete;
  });
  if (shooter) assessShoot(*shooter);
}

// A foul or an offside in the same frame has decided already how play goes on.
void judgeBallOut(Match& match) {
  const Ball& ball = match.ball;
  if (match.state != MatchState::NormalPlayOn || match.ballOutOfField || match.noNeedJudgeBallOutOfField ||
      field::isInside(ball.position))
    return;
  if (ball.owner && ball.owner->graspBall) return;
  match.ballOutOfField = true;
  match.ballOutOfFieldCountDown = match.isInPenaltyShootOut && match.isGoal ? goalCelebration : ballOutPause;
  onBallOut(match);
}

// Every ball that is played has somebody on his way to it. Should that ever fail, the match must not stand
// still.
void rescueLooseBall(Match& match) {
  Ball& ball = match.ball;
  const bool isInFlight = match.currentTime < ball.flight.startTime + ball.flight.duration;
  if (ball.owner || isInFlight || match.ballOutOfField || match.state != MatchState::NormalPlayOn) {
    match.looseSince = match.currentTime;
  } else if (match.currentTime - match.looseSince > longestLooseBall) {
    Best<Athlete*> nearest;
    forAllAthletes(
        match, [&](Athlete& athlete) { nearest.offer(&athlete, -sqrdist(athlete.position, ball.position)); });
    note(**nearest.chosen, "gets a ball that nobody took");
    ++match.looseBallRescues;
    ball.nextTask = {};
    match.noNeedJudgeBallOutOfField = false;
    setOwner(ball, **nearest.chosen);
  }
}

// From the first step of a shot until its outcome is settled, and while a penalty is to be taken.
bool isGoalPending(const Match& match) {
  if (match.isGoal || match.ball.taskAs<ShootAndSaveTask>()) return true;
  if (match.state == MatchState::PenaltyKick || match.frozenType == FrozenType::PenaltyKick) return true;
  const auto* foul = match.ball.taskAs<FoulTask>();
  if (foul && foul->destMatchState == MatchState::PenaltyKick) return true;
  const Athlete* owner = match.ball.owner;
  const auto* shot = owner ? owner->decision.chosen<ShootAction>() : nullptr;
  return shot && shot->isPreShoot && owner->runningNode != 0;
}

}  // namespace

void nextKeyFrame(Match& match) {
  ++match.frameCount;
  clearOutputs(match);
  match.breakReason = BreakReason::None;
  if (match.stealCoolDownTime > 0) --match.stealCoolDownTime;

  if (match.state == MatchState::GameOver) return moveTime(match);

  // A stage that ends, and a ball that comes back into play, take a frame of their own.
  if (!match.isInPenaltyShootOut && judgeMatchTimeStage(match)) {
    moveTime(match);
    match.ballOutOfField = false;
    match.canBeEndedNow = false;
    return;
  }
  match.canBeEndedNow = false;
  if (match.ballOutOfField) {
    if (match.ballOutOfFieldCountDown > 0) {
      --match.ballOutOfFieldCountDown;
      moveTime(match);
      return executeState(match);
    }
    match.ballOutOfField = false;
    resetPositionAndDirectionOnBallOut(match);
    moveTime(match);
    return update(match.ball, match.nextTime);
  }

  moveTime(match);
  executeState(match);
  judgeFoul(match);
  judgeOffside(match);
  assessPreShot(match);
  judgeBallOut(match);
  if (match.willJudgePenaltyShootOutKickAfterGrasp) {
    match.willJudgePenaltyShootOutKickAfterGrasp = false;
    judgePenaltyShootOutKick(match);
  }
  rescueLooseBall(match);
}

Time getStageEndTime(const Match& match, Stage stage) {
  const Time firstHalf = match.totalTime / 2 + match.firstHalfStoppageTime + match.firstHalfDeltaTime;
  if (stage <= Stage::FirstHalf) return firstHalf;
  const Time secondHalf =
      firstHalf + match.totalTime / 2 + match.secondHalfStoppageTime + match.secondHalfDeltaTime;
  if (stage == Stage::SecondHalf) return secondHalf;
  const Time firstOvertime = secondHalf + match.overTime / 2 + match.firstOvertimeDeltaTime;
  if (stage == Stage::FirstOvertime) return firstOvertime;
  return firstOvertime + match.overTime / 2 + match.secondOverTimeDeltaTime;
}

bool isOverStageTime(const Match& match, Stage stage) {
  return nextActualTime(match) >= getStageEndTime(match, stage);
}

bool isStageEnded(const Match& match, Stage stage) { return stage < match.stage; }

bool cannotBeEndedNow(const Match& match) {
  const auto* pass = match.ball.taskAs<PassTask>();
  return isGoalPending(match) ||
         (pass && (pass->skillName == SkillId::OverHeadBall || pass->skillName == SkillId::ThroughBall));
}

bool canStageEnded(const Match& match, Stage stage) {
  if (isStageEnded(match, stage)) return false;
  const Time overrun = nextActualTime(match) - getStageEndTime(match, stage);
  if (cannotBeEndedNow(match)) return overrun >= longestDelay;
  return match.canBeEndedNow ? overrun >= 0 : overrun >= longestOverrun;
}

bool judgeMatchTimeStage(Match& match) {
  if (isQuestDecided(match)) {
    changeState(match, MatchState::GameOver);
    return true;
  }
  if (!canStageEnded(match, match.stage)) return false;

  const Time delta = nextActualTime(match) - getStageEndTime(match, match.stage);
  switch (match.stage) {
    case Stage::FirstHalf:
      match.stage = Stage::SecondHalf;
      match.firstHalfDeltaTime = delta;
      match.displayTimeOffset += match.firstHalfStoppageTime + delta;
      match.displayStoppageTime = match.secondHalfStoppageTime;
      halfTimeSwitch(match);
      changeState(match, MatchState::NontimedKickOff);
      break;
    case Stage::SecondHalf:
      match.secondHalfDeltaTime = delta;
      match.displayTimeOffset += match.secondHalfStoppageTime + delta;
      match.displayStoppageTime = 0;
      if (match.hasOverTime && isDraw(match)) {
        match.stage = Stage::FirstOvertime;
        resetField(match);
        kickOff(match, match.playerTeam);
      } else {
        endPlay(match);
      }
      break;
    case Stage::FirstOvertime:
      match.stage = Stage::SecondOvertime;
      match.firstOvertimeDeltaTime = delta;
      match.displayTimeOffset += delta;
      kickOff(match, *match.nonKickOffTeam);
      break;
    default:
      match.secondOverTimeDeltaTime = delta;
      endPlay(match);
      break;
  }
  return true;
}

void halfTimeSwitch(Match& match) {
  std::swap(match.kickOffTeam, match.nonKickOffTeam);
  match.attackTeam = match.kickOffTeam;
  match.defenseTeam = match.nonKickOffTeam;
  switchField(match);
}

void switchField(Match& match) { std::swap(match.playerTeam.sign, match.opponentTeam.sign); }

void resetField(Match& match) {
  match.playerTeam.sign = 1;
  match.opponentTeam.sign = -1;
}

}  // namespace emulator
