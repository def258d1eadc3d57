// Balls out of play, goals, and the penalty shoot-out
#pragma once

namespace emulator {

struct Athlete;
struct Match;

void onBallOut(Match& match);                           // decides how play restarts
void resetPositionAndDirectionOnBallOut(Match& match);  // restarts play
void onGoal(Match& match);
void updateScoreState(Match& match);
bool isDraw(const Match& match);

void judgeAfterGoalSkills(Match& match);

void enterPenaltyShootOut(Match& match);
void judgePenaltyShootOutKick(Match& match);  // starts the next kick, or ends the match
bool canPenaltyShootOutBeEnded(const Match& match);

}  // namespace emulator
