#include "emulator/athlete/Duel.h"

#include "emulator/Match.h"

namespace emulator {

double calcDefenseSuccessProbability(double) { return {}; }  // TODO(P5)
DribbleThreats getCandidateStealsAndFouls(Athlete&, const Clip*, double, std::optional<Tag>) {
  return {};
}  // TODO(P5)
double getStealProbability(double, double, const Athlete&, bool) { return {}; }    // TODO(P5)
Intercepts getCandidateInterceptsForGroundPass(const Athlete&) { return {}; }      // TODO(P5)
Intercepts getCandidateInterceptsForHighPass(const Athlete&, bool) { return {}; }  // TODO(P5)
Intercepts getCandidateInterceptsForGroundPass(const Athlete&, const Athlete&, Vec2, const Clip&, bool) {
  return {};
}  // TODO(P5)
Intercepts getCandidateInterceptsForHighPass(const Athlete&, const Athlete&, Vec2, const Clip&, bool) {
  return {};
}  // TODO(P5)
double getInterceptProbability(const InterceptCandidate&, double, bool) { return {}; }    // TODO(P5)
ShootChances getCandidateShootIntercepts(Athlete&, ShootAction&) { return {}; }           // TODO(P5)
DirectionRanges getLeadPassForbiddenDirectionRanges(const Athlete&, Vec2) { return {}; }  // TODO(P5)
Vec2 getBestDirection(Vec2, const DirectionRanges&) { return {}; }                        // TODO(P5)

}  // namespace emulator
