#include "emulator/match/MatchClock.h"

#include <algorithm>
#include <utility>

#include "emulator/match/MatchScore.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr Time maxWaitForAttack = 30_s, maxWaitForGoalChance = 60_s;
// At the end of a half, attacks beyond this depth may be completed. In metres past the halfway line
constexpr double promisingDepth = 25;

double displayMinutes(const Match& match, Time clock) {
  const double minutes = seconds(clock) / simulatedSecondsPerMinute;
  switch (match.stage) {
    case MatchStage::None:
    case MatchStage::FirstHalf: return std::min(minutes, 45.0);
    case MatchStage::SecondHalf: return std::min(minutes, 90.0);
    case MatchStage::FirstOvertime: return std::min(minutes, 105.0);
    case MatchStage::SecondOvertime: return std::min(minutes, 120.0);
    default: return 120;
  }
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

void halfTimeSwitch(Match& match) {
  std::swap(match.kickOffTeam, match.nonKickOffTeam);
  match.attackTeam = match.kickOffTeam;
  match.defenseTeam = match.nonKickOffTeam;
  switchField(match);
}

void resetField(Match& match) {
  match.playerTeam.sign = 1;
  match.opponentTeam.sign = -1;
}

void endPlay(Match& match) {
  if (match.hasPenaltyShootOut && isDraw(match)) {
    enterPenaltyShootOut(match);
    changeState(match, MatchState::PenaltyShootOutKick);
  } else {
    match.stage = MatchStage::GameOver;
    changeState(match, MatchState::GameOver);
  }
}

void endStage(Match& match, Time delay) {
  switch (match.stage) {
    case MatchStage::FirstHalf:
      match.stage = MatchStage::SecondHalf;
      match.firstHalfDeltaTime = delay;
      match.displayTimeOffset += match.firstHalfStoppageTime + delay;
      match.displayStoppageTime = match.secondHalfStoppageTime;
      halfTimeSwitch(match);
      changeState(match, MatchState::NontimedKickOff);
      break;
    case MatchStage::SecondHalf:
      match.secondHalfDeltaTime = delay;
      match.displayTimeOffset += match.secondHalfStoppageTime + delay;
      match.displayStoppageTime = 0;
      if (match.hasOverTime && isDraw(match)) {
        match.stage = MatchStage::FirstOvertime;
        resetField(match);
        kickOff(match, match.playerTeam);
      } else {
        endPlay(match);
      }
      break;
    case MatchStage::FirstOvertime:
      match.stage = MatchStage::SecondOvertime;
      match.firstOvertimeDeltaTime = delay;
      match.displayTimeOffset += delay;
      kickOff(match, *match.nonKickOffTeam);  // without changing ends
      break;
    default:
      match.secondOverTimeDeltaTime = delay;
      endPlay(match);
      break;
  }
}

bool isGoalPending(const Match& match) {
  if (match.isGoal || match.ball.taskAs<ShootAndSaveTask>()) return true;
  if (match.state == MatchState::PenaltyKick || match.frozenType == FrozenType::PenaltyKick) return true;
  const auto* foul = match.ball.taskAs<FoulTask>();
  if (foul && foul->destMatchState == MatchState::PenaltyKick) return true;
  const Athlete* owner = match.ball.owner;
  const auto* shot = owner ? owner->decision.chosen<ShootAction>() : nullptr;
  return shot && shot->isBeingPrepared && owner->currentTreeTask != 0;
}

bool cannotBeEndedNow(const Match& match) {
  const auto* pass = match.ball.taskAs<PassTask>();
  return isGoalPending(match) ||
         (pass && (pass->skillName == SkillId::OverHeadBall || pass->skillName == SkillId::ThroughBall));
}

}  // namespace

double getDisplayTime(const Match& match) { return displayMinutes(match, match.actualTime); }

double getActualDisplayTime(const Match& match) {
  const Time stoppages = match.displayTimeOffset - match.initialDisplayTimeOffset;
  return displayMinutes(match, match.actualTime - stoppages);
}

Time getStageEndTime(const Match& match, MatchStage stage) {
  const Time firstHalf = match.totalTime / 2 + match.firstHalfStoppageTime + match.firstHalfDeltaTime;
  if (stage <= MatchStage::FirstHalf) return firstHalf;
  const Time secondHalf =
      firstHalf + match.totalTime / 2 + match.secondHalfStoppageTime + match.secondHalfDeltaTime;
  if (stage == MatchStage::SecondHalf) return secondHalf;
  const Time firstOvertime = secondHalf + match.overTime / 2 + match.firstOvertimeDeltaTime;
  if (stage == MatchStage::FirstOvertime) return firstOvertime;
  return firstOvertime + match.overTime / 2 + match.secondOverTimeDeltaTime;
}

bool isOverStageTime(const Match& match) {
  return nextActualTime(match) >= getStageEndTime(match, match.stage);
}

void updateCanBeEndedNow(Match& match) {
  switch (match.frozenType) {
    case FrozenType::CornerKick:
    case FrozenType::WingDirectFreeKick:
    case FrozenType::ThrowIn:
    case FrozenType::IndirectFreeKick: return;
    default: break;
  }
  if (num::ge(match.attackTeam->depth(match.ball.position), promisingDepth) ||
      match.attackTeam->inManualOperating)
    return;
  if (isOverStageTime(match)) match.canBeEndedNow = true;
}

bool canStageEnd(const Match& match) {
  const Time overrun = nextActualTime(match) - getStageEndTime(match, match.stage);
  // `cannotBeEndedNow` protects a chance to score. `match.canBeEndedNow` means that no attack is promising.
  if (cannotBeEndedNow(match)) return overrun >= maxWaitForGoalChance;
  return match.canBeEndedNow ? overrun >= 0 : overrun >= maxWaitForAttack;
}

bool endStageIfDue(Match& match) {
  if (isQuestDecided(match)) {
    changeState(match, MatchState::GameOver);
    return true;
  }
  if (!canStageEnd(match)) return false;
  endStage(match, nextActualTime(match) - getStageEndTime(match, match.stage));
  return true;
}

void switchField(Match& match) { std::swap(match.playerTeam.sign, match.opponentTeam.sign); }

}  // namespace emulator
