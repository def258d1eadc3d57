// Finds the athletes who can win a duel by stealing, fouling, intercepting, blocking or saving, and computes
// their chances from their abilities.
#pragma once

#include <optional>
#include <span>

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"
#include "emulator/state/ClipEntry.h"
#include "emulator/state/Decision.h"

namespace emulator {

struct Athlete;

// Returns the defender's chance. `ratio` is his ability divided by the attacker's ability.
double calcDefenseSuccessProbability(double ratio);

// ---- Against a dribble ----

struct StealCandidate {
  Time dribbleTimeBeforeStolen = 0;
  Vec2 stealPosition{};
  ClipStart stealAnimation{};
  Athlete* stealAthlete = nullptr;
};

struct FoulCandidate {
  double probability = 0.15;
  Time dribbleTimeBeforeFouled = 0;
  Vec2 foulPosition{};
  MatchState destMatchState = MatchState::CenterDirectFreeKick;
  ClipStart foulAnimation{};
  Athlete* foulAthlete = nullptr;
};

struct DribbleThreats {
  SmallVec<StealCandidate, 11> steals{};
  SmallVec<FoulCandidate, 11> fouls{};
};

// Returns the defenders who can steal the ball or foul during the dribble. If `dribble` is null, uses the
// dribbler's next clip. With the sliding skill, defenders reach the ball from farther away. Draws one random
// number for each opponent who could foul.
DribbleThreats getCandidateStealsAndFouls(Athlete& dribbler, const Clip* dribble = nullptr,
                                          bool withSlidingSkill = false);
double getStealProbability(double dribbleAbility, const Athlete& stealer, bool isDribblerSideAthlete);

// ---- Against a pass ----

using Intercepts = SmallVec<InterceptCandidate, 2>;  // sorted by distance

// Return the opponents who can intercept the selected pass, which is played with the passer's next clip.
Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer);
Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, bool isCornerKick = false);
// Return the opponents who can intercept the given pass, if it is played with the clip `kick`.
Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                               const Clip& kick, bool retry);
Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                             const Clip& kick, bool isCornerKick);
double getInterceptProbability(const InterceptCandidate& candidate, double passAbility,
                               bool isReceiverSideAthlete);

// ---- Against a shot ----

struct ShotProbabilities {
  double goal = 0, bounce = 0;
  double save = 0;  // the goalkeeper's chance against a ball that reaches him
};
// Returns the chances of the shot's possible results. Also stores in `shot` which skills influence it. Draws
// random numbers.
ShotProbabilities getCandidateShootIntercepts(Athlete& shooter, ShootAction& shot);

// ---- Free directions for a pass into space ----

struct DirectionRange {
  Vec2 start{}, end{};  // counter-clockwise
};
using DirectionRanges = SmallVec<DirectionRange, 11>;
DirectionRanges getLeadPassForbiddenDirectionRanges(const Athlete& passer, Vec2 point);
Vec2 getBestDirection(Vec2 direction, const DirectionRanges& forbidden);

}  // namespace emulator
