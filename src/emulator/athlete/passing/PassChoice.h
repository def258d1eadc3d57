// The best place to pass to, and how good that pass is.
#pragma once

#include "emulator/athlete/passing/PassPoints.h"
#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

struct PassTarget {
  PassAction pass{};
  double score = 0;  // negative when the pass must be avoided
};

void calculatePass(Athlete& athlete);                               // fills his candidate passes
SmallVec<PassTarget, 3> getCandidatePassTargets(Athlete& athlete);  // best first
PassTarget selectBestPassTargetForOneAthlete(Athlete& passer, Athlete& receiver, bool isCross = false,
                                             bool isBreakThrough = false);
bool isNormalCrossLow(const Athlete& passer, Vec2 target);
double headerFactor(const Athlete& receiver, Vec2 target);  // how much a cross to him is worth

}  // namespace emulator
