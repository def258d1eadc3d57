// The best place to pass to, and how good that pass is.
#pragma once

#include <limits>

#include "emulator/athlete/passing/PassPoints.h"
#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

inline constexpr double noMinimumScore = -std::numeric_limits<double>::infinity();

struct PassTarget {
  PassAction pass{};
  double score = 0;  // negative when the pass must be avoided
};

// Fills his candidate passes. One that is no better than his best dribble is never played, so it may be
// missing.
void calculatePass(Athlete& athlete);
// Best first, and only those that score more than `toBeat`.
SmallVec<PassTarget, 3> getCandidatePassTargets(Athlete& athlete, double toBeat = noMinimumScore);
PassTarget selectBestPassTargetForOneAthlete(Athlete& passer, Athlete& receiver, bool isCross = false,
                                             bool isBreakThrough = false);
bool isNormalCrossLow(const Athlete& passer, Vec2 target);
double headerFactor(const Athlete& receiver, Vec2 target);  // how much a cross to him is worth

}  // namespace emulator
