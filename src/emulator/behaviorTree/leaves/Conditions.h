// Conditions for the athletes' behaviour tree
#pragma once

namespace emulator {

struct Athlete;

// ---- The athlete and his team ----
bool entryModifierExecutionCondition(Athlete& athlete);  // he has just come on
bool canCastDesperateFightCondition(Athlete& athlete);
bool attackCondition(Athlete& athlete);
bool defendCondition(Athlete& athlete);
bool isGkCondition(Athlete& athlete);
bool isNonGkCondition(Athlete& athlete);

// ---- The ball now ----
bool isBallOnPitchCondition(Athlete& athlete);
bool hasBallCondition(Athlete& athlete);
bool postSavePassCondition(Athlete& athlete);  // the goalkeeper holds the ball

// ---- The next event of the ball ----
bool isInvolvedInBallTaskCondition(Athlete& athlete);
bool ballPassCondition(Athlete& athlete);
bool ballPassMoveToTimeCondition(Athlete& athlete);       // the receiver still has time to run
bool ballInterceptMoveToTimeCondition(Athlete& athlete);  // the interceptor still has time to run
bool ballPassReceiverCondition(Athlete& athlete);
bool ballInterceptorCondition(Athlete& athlete);
bool ballSaverCondition(Athlete& athlete);
bool ballSaveMoveToAnimationCondition(Athlete& athlete);  // he must wait before his dive
bool ballStealCondition(Athlete& athlete);
bool foulCondition(Athlete& athlete);

// ---- Reasons not to defend as usual ----
bool shouldBlockCondition(Athlete& athlete);
bool isBeatenByDribblerCondition(Athlete& athlete);
bool isWaitingForSetPieceCondition(Athlete& athlete);

// ---- The athlete's choice ----
bool dribbleCondition(Athlete& athlete);
bool passCondition(Athlete& athlete);
bool shootCondition(Athlete& athlete);
bool highPassCondition(Athlete& athlete);
bool groundPassCondition(Athlete& athlete);
bool followedDribbleCondition(Athlete& athlete);  // the short dribble after a manual pass

// ---- Ways to take a pass ----
bool volleyShootCondition(Athlete& athlete);
bool powerfulHeaderCondition(Athlete& athlete);
bool normalCatchShootCondition(Athlete& athlete);
bool catchPassCondition(Athlete& athlete);

}  // namespace emulator
