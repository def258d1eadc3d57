// Finds the athletes who can win a duel, and computes their chances from their abilities.
#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/ClipQueue.h"
#include "emulator/state/Decision.h"

namespace emulator {

struct Athlete;

// `ratio` is the defender's ability divided by the attacker's.
double calcDefenseSuccessProbability(double ratio);

// ---- Against a dribble ----

struct StealCandidate {
  Time dribbleTimeBeforeStolen = 0;
  Vec2 stealPosition{};
  ClipStart stealAnimation{};
  Athlete* stealAthlete = nullptr;
};

struct FoulCandidate {
  Time dribbleTimeBeforeFouled = 0;
  Vec2 foulPosition{};
  MatchState destMatchState = MatchState::CenterDirectFreeKick;
  ClipStart foulAnimation{};
  Athlete* foulAthlete = nullptr;
};

struct DribbleThreats {
  FixedVec<StealCandidate, 11> steals{};
  FixedVec<FoulCandidate, 11> fouls{};
};

// If `dribble` is null, uses the first clip in the dribbler's queue.
DribbleThreats getCandidateStealsAndFouls(Athlete& dribbler, const Clip* dribble = nullptr,
                                          bool onlySlidingSteals = false);
double getStealProbability(double dribbleAbility, const Athlete& stealer, bool isDribblerSideAthlete);

// ---- Against a pass ----

using Intercepts = FixedVec<InterceptCandidate, 2>;

// These two overloads use the pass that the passer has chosen.
Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer);
Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, bool isCornerKick = false);

// With `canStartAtOnce`, also finds opponents who must start running before the kick.
Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                               const Clip& kick, bool canStartAtOnce);
Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                             const Clip& kick, bool isCornerKick);
double getInterceptProbability(const InterceptCandidate& candidate, double passAbility,
                               bool isReceiverSideAthlete);

// ---- Against a shot ----

struct ShotProbabilities {
  double goal = 0, bounce = 0;
  double save = 0;  // the goalkeeper's chance of saving a ball that reaches him
};
// Sets the skill flags in `shot`.
ShotProbabilities getCandidateShootIntercepts(Athlete& shooter, ShootAction& shot);

// ---- Free directions for a pass into space ----

struct DirectionRange {
  Vec2 start{}, end{};  // counter-clockwise from `start` to `end`
};
using DirectionRanges = FixedVec<DirectionRange, 11>;
DirectionRanges getLeadPassForbiddenDirectionRanges(const Athlete& passer, Vec2 point);
Vec2 getBestDirection(Vec2 direction, const DirectionRanges& forbidden);

}  // namespace emulator
