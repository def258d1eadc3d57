// Between open play and the next restart: where the ball went out, goals, and the penalty shoot-out.
#pragma once

namespace emulator {

struct Athlete;
struct Match;

void onBallOut(Match& match);  // the ball has just left the pitch: what restarts play?
void resetPositionAndDirectionOnBallOut(Match& match);  // restarts it
void onGoal(Match& match);
void ownGoal(Match& match);
void updateScoreState(Match& match);
bool isDraw(const Match& match);

void judgeAfterGoalSkills(Match& match);
void setTheFirstGoalInformation(Match& match);

void enterPenaltyShootOut(Match& match);
void judgePenaltyShootOutKick(Match& match);  // ends the shoot-out or goes on to the next kick
bool canPenaltyShootOutBeEnded(const Match& match);

Athlete* getPassAthleteWithoutBall(Match& match);  // who receives a pass in this frame, or null

}  // namespace emulator
