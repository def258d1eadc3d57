#include "emulator/match/MatchScore.h"

#include "emulator/athlete/Core.h"
#include "emulator/match/MatchClock.h"
#include "emulator/match/MatchRules.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamRoster.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

constexpr int shootOutKicks = 5;

Vec2 findOutPoint(const Ball& ball) {
  const auto crossing = field::getIntersectPoint({ball.flight.startPosition, ball.position}, ball.position);
  return crossing && field::isInside(*crossing) ? *crossing : field::forceInside(ball.position);
}

BallOutResetType resetTypeAt(const Ball& ball, Vec2 outPoint) {
  if (!num::eq(std::abs(outPoint.y), field::halfLength)) return BallOutResetType::ThrowIn;
  const Team* toucher = ball.lastTouchAthlete ? ball.lastTouchAthlete->team : nullptr;
  if (!toucher || !num::eq(outPoint.y, toucher->goal().center.y)) return BallOutResetType::GoalKick;
  return field::isInGoal(outPoint) ? BallOutResetType::OwnGoal : BallOutResetType::CornerKick;
}

// The team that conceded the goal has the kick-off, so it is the attacking team now.
void setTheFirstGoalInformation(Match& match) {
  if (match.playerTeam.score + match.opponentTeam.score != 1) return;
  match.attackTeam->isFirstGoalTeam = false;
  match.defenseTeam->isFirstGoalTeam = true;
  match.hasFirstGoal = true;
}

// The results of the last five kicks are shown.
void initTeamPenaltyShootOutResultsQueue(Team& team) {
  team.penaltyShootOutResultsQueue.clear();
  for (int i = 0; i < shootOutKicks; ++i)
    team.penaltyShootOutResultsQueue.push_back(PenaltyShootOutKickState::Idle);
}

void updateTeamPenaltyShootOutResultsQueue(Team& team) {
  team.penaltyShootOutResultsQueue.erase(0);
  team.penaltyShootOutResultsQueue.push_back(PenaltyShootOutKickState::Idle);
}

}  // namespace

void onBallOut(Match& match) {
  if (match.isGoal) {
    match.ballOutResetType = BallOutResetType::Goal;
    return;
  }
  match.ball.outOfFieldPoint = findOutPoint(match.ball);
  match.ballOutResetType = resetTypeAt(match.ball, match.ball.outOfFieldPoint);
}

void resetPositionAndDirectionOnBallOut(Match& match) {
  forEachAthlete(match, [](Athlete& athlete) { athlete.hasBall = false; });
  Athlete* lastTouch = match.ball.lastTouchAthlete;

  if (match.ballOutResetType == BallOutResetType::Goal) {
    if (lastTouch) goal(*lastTouch);
    onGoal(match);
    match.isGoal = false;
    return;
  }
  if (match.isInPenaltyShootOut) return judgePenaltyShootOutKick(match);

  if (lastTouch) {
    clearTeamManualOperate(*lastTouch->team);
    if (lastTouch->team == match.attackTeam) switchRole(match);
  }
  switch (match.ballOutResetType) {
    case BallOutResetType::OwnGoal: return onGoal(match);  // for the other team, which now attacks
    case BallOutResetType::CornerKick: return changeState(match, MatchState::CornerKick);
    case BallOutResetType::GoalKick: return changeState(match, MatchState::GoalKick);
    default: return changeState(match, MatchState::ThrowIn);
  }
}

void onGoal(Match& match) {
  onGoal(*match.attackTeam);
  onGoal(*match.defenseTeam);
  updateScoreState(match);
  if (match.isInPenaltyShootOut) return judgePenaltyShootOutKick(match);
  switchRole(match);
  changeState(match, MatchState::TimedKickOff);
}

void updateScoreState(Match& match) {
  match.playerTeam.scoreState = scoreStateFor(match.playerTeam.score, match.opponentTeam.score);
  match.opponentTeam.scoreState = scoreStateFor(match.opponentTeam.score, match.playerTeam.score);
}

bool isDraw(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  if (!match.hasPreviousMatch) return player.score == opponent.score;
  // In a draw, both the aggregate scores and the away goals are equal.
  return player.score + player.previousScore == opponent.score + opponent.previousScore &&
         player.score == opponent.previousScore;
}

void judgeAfterGoalSkills(Match& match) {
  if (Athlete* shooter = match.shootAthleteForAfterShootSkills) {
    judgeSelfConfidence(*shooter);
    judgeSoulFluctuationOnGoal(*shooter);
    judgeBattery(*shooter);
    match.shootAthleteForAfterShootSkills = nullptr;
  }
  if (match.attackAssister) {
    judgeTopAssister(*match.attackAssister);
    match.attackAssister = nullptr;
  }
  judgeAfterLosePointSkills(*match.attackTeam);
  judgeAfterGoalSkills(*match.defenseTeam);
  // If the match started with goals, nobody scores the first one. Then these skills fire after every goal.
  if (!match.hasFirstGoal) {
    setTheFirstGoalInformation(match);
    judgeSpurWithLongAccumulationWithoutFirstGoal(*match.attackTeam);
    judgeSpurWithLongAccumulationWithFirstGoal(*match.defenseTeam);
  }
}

void enterPenaltyShootOut(Match& match) {
  match.stage = MatchStage::PenaltyShootOut;
  resetAthletesStates(match);
  forEachAthlete(match, keepOnlyShootOutSkills);
  calcRankedPenaltyShootOutAthletes(match.playerTeam);
  calcRankedPenaltyShootOutAthletes(match.opponentTeam);
  match.isInPenaltyShootOut = true;
  if (selector::tossCoin(0.5, match.rng)) switchRole(match);
  if (selector::tossCoin(0.5, match.rng)) switchField(match);
  match.playerTeam.penaltyShootOutXsign = selector::tossCoin(0.5, match.rng) ? 1 : -1;
  match.opponentTeam.penaltyShootOutXsign = -match.playerTeam.penaltyShootOutXsign;
  initTeamPenaltyShootOutResultsQueue(*match.attackTeam);
  initTeamPenaltyShootOutResultsQueue(*match.defenseTeam);
}

void judgePenaltyShootOutKick(Match& match) {
  if (canPenaltyShootOutBeEnded(match)) return changeState(match, MatchState::GameOver);
  if (match.lastPenaltyShootOutTeam && match.lastPenaltyShootOutTeam->isAttackRole()) switchRole(match);
  switchField(match);  // so that both teams shoot at the same goal
  const int player = match.playerTeam.shootOutAttempts, opponent = match.opponentTeam.shootOutAttempts;
  if (player == opponent && player >= shootOutKicks) {
    updateTeamPenaltyShootOutResultsQueue(match.playerTeam);
    updateTeamPenaltyShootOutResultsQueue(match.opponentTeam);
  }
  changeState(match, MatchState::PenaltyShootOutKick);
}

bool canPenaltyShootOutBeEnded(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  const int lead = player.shootOutScore - opponent.shootOutScore;
  if (player.shootOutAttempts <= shootOutKicks && opponent.shootOutAttempts <= shootOutKicks) {
    return shootOutKicks - player.shootOutAttempts < -lead ||
           shootOutKicks - opponent.shootOutAttempts < lead;
  }
  return player.shootOutAttempts == opponent.shootOutAttempts && lead != 0;
}

}  // namespace emulator
