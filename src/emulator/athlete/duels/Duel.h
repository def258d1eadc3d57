// Who can win a duel, and how likely: the one curve from abilities to chances, and the searches for those who
// may steal, foul, intercept, block or save.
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

// From the ratio of defending to attacking ability to the defender's chance.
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

// Against the given clip, or the one at the head of the dribbler's queue. With the skill for it defenders
// slide from farther away. Draws once for each opponent who could foul.
DribbleThreats getCandidateStealsAndFouls(Athlete& dribbler, const Clip* dribble = nullptr,
                                          bool withSlidingSkill = false);
double getStealProbability(double dribbleAbility, const Athlete& stealer, bool isDribblerSideAthlete);

// ---- Against a pass ----

using Intercepts = SmallVec<InterceptCandidate, 2>;  // nearest first

// Of the chosen pass with the clip at the head of the passer's queue.
Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer);
Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, bool isCornerKick = false);
// Of any other pass and kicking clip.
Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                               const Clip& kick, bool retry);
Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                             const Clip& kick, bool isCornerKick);
double getInterceptProbability(const InterceptCandidate& candidate, double passAbility,
                               bool isReceiverSideAthlete);

// ---- Against a shot ----

struct ShootChances {
  double goal = 0, bounce = 0;
  double save = 0;  // the goalkeeper's chance against a ball that gets through to him
};
// Marks the shot with the skills that act on it. Draws.
ShootChances getCandidateShootIntercepts(Athlete& shooter, ShootAction& shot);

// ---- Free ways for a lead pass ----

struct DirectionRange {
  Vec2 start{}, end{};  // counter-clockwise
};
using DirectionRanges = SmallVec<DirectionRange, 11>;
DirectionRanges getLeadPassForbiddenDirectionRanges(const Athlete& passer, Vec2 point);
Vec2 getBestDirection(Vec2 direction, const DirectionRanges& forbidden);

}  // namespace emulator
