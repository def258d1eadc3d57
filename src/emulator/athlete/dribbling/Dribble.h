// Dribbling: possible moves, skills, and duels with opponents who tackle
#pragma once

#include <span>

#include "emulator/athlete/duels/Duel.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// ---- Candidates ----
void calculateDribble(Athlete& athlete);  // fills `candidateDribbleActions`
struct DribbleScore {
  double score = 0;
  bool isCutting = false;
};
struct DribbleContext {
  bool prefersCutting = false, prefersByline = false;
  bool isPathToGoalClear = false;
  double remainingDistance = 0;
};
DribbleContext makeDribbleContext(const Athlete& athlete);
DribbleScore calculateDribbleScore(const Athlete& athlete, const DribbleContext& context, const Clip& clip,
                                   ClipLabel label, Vec2 target);
bool isToldToCutInside(const Athlete& athlete);

// ---- Skills ----
void setCandidateBreakThroughAnimations(Athlete& athlete);
bool calculateBreakThrough(Athlete& athlete);
void calculateBreakThroughDefendInfo(Athlete& athlete);  // makes the beaten defender stagger
std::span<const ClipId> getCandidateMetronomeAnimations(const Athlete& athlete);
void calculateMetronome(Athlete& athlete);

// ---- Adjustments: if a short dribble fits, it becomes the selected action ----
void choosePassAdjustAction(Athlete& athlete);
void chooseTurnAdjustAction(Athlete& athlete);
void chooseShootAdjustAction(Athlete& athlete);
bool chooseCrossLowAdjustAction(Athlete& athlete);
bool hasMadeRoomForCross(const Athlete& athlete);

// ---- The dribble ----
void startDribble(Athlete& athlete);
void updateOutputDribbleActionStatus(Athlete& athlete);

// ---- The duel, judged when the dribble starts ----
bool canBeTackled(const Athlete& athlete);
void judgeEnemyRationalSteal(Athlete& athlete);
void judgeEnemySlidingTackle(Athlete& athlete, bool isDiving = false);
void judgeEnemyStealAndFoul(Athlete& athlete, bool isDiving = false);
void addFoulTask(Athlete& athlete, const FoulCandidate& candidate, bool isDiving);

double calcDribbleSuccessProbability(Athlete& athlete, const Clip& clip, SkillId skill);

}  // namespace emulator
