// The questions by which the behaviour tree finds its way. None of them changes anything or draws.
#pragma once

namespace emulator {

struct Athlete;

// ---- The athlete and his side ----
bool entryModifierExecutionCondition(Athlete& athlete);  // his skills haven't been told yet that he came on
bool mayDesperateFightCondition(Athlete& athlete);
bool attackCondition(Athlete& athlete);
bool defendCondition(Athlete& athlete);
bool isGkCondition(Athlete& athlete);
bool isNonGkCondition(Athlete& athlete);

// ---- The ball ----
bool notBallOutOfFieldCountDownCondition(Athlete& athlete);
bool hasBallCondition(Athlete& athlete);
bool postSavePassCondition(Athlete& athlete);  // he holds it in his hands

// ---- What was decided for the ball ----
bool hasPartInBallTaskCondition(Athlete& athlete);  // mostly not, which spares the questions that follow
bool ballPassCondition(Athlete& athlete);
bool ballPassMoveToTimeCondition(Athlete& athlete);  // its catcher still has time to run
bool ballInterceptMoveToTimeCondition(Athlete& athlete);
bool ballPassReceiverCondition(Athlete& athlete);
bool ballInterceptorCondition(Athlete& athlete);
bool ballSaverCondition(Athlete& athlete);
bool ballSaveMoveToAnimationCondition(Athlete& athlete);
bool ballStealCondition(Athlete& athlete);
bool foulCondition(Athlete& athlete);

// ---- What others ask of a defender ----
bool shouldBlockCondition(Athlete& athlete);
bool breakThroughDefendCondition(Athlete& athlete);
bool frozenDefendCondition(Athlete& athlete);  // waits for a set piece; the one who marks its target doesn't

// ---- What he has chosen to do ----
bool dribbleCondition(Athlete& athlete);
bool passCondition(Athlete& athlete);
bool shootCondition(Athlete& athlete);
bool highPassCondition(Athlete& athlete);
bool groundPassCondition(Athlete& athlete);
bool followedDribbleCondition(Athlete& athlete);

// ---- How he takes a pass ----
bool volleyShootCondition(Athlete& athlete);
bool powerfulHeaderCondition(Athlete& athlete);
bool normalCatchShootCondition(Athlete& athlete);
bool catchPassCondition(Athlete& athlete);

}  // namespace emulator
