// Selects the receivers and target points of an athlete's best passes.
#pragma once

#include <limits>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

inline constexpr double noMinimumScore = -std::numeric_limits<double>::infinity();

struct ScoredPass {
  PassAction pass{};
  double score = 0;  // negative if the pass should be avoided
};

// Fills `candidatePassActions`. May leave out passes that can't beat the best dribble.
void calculatePass(Athlete& athlete);
FixedVec<ScoredPass, 3> getCandidatePassTargets(Athlete& athlete, double scoreToBeat = noMinimumScore);
ScoredPass selectBestPassTargetForOneAthlete(Athlete& passer, Athlete& receiver, bool isCross = false);
bool isNormalCrossLow(const Athlete& passer, Vec2 target);
double headerThreatFactor(const Athlete& receiver, Vec2 target);

}  // namespace emulator
