#include "emulator/athlete/passing/ThrowInTarget.h"

#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double nearestReception = 7.5, farthestReception = 15;

PassAction getPopeyeThrowInTarget(Athlete& thrower) {
  thrower.position = ball(thrower).outOfFieldPoint;  // teammates are rated from this position
  const auto targets = getCandidatePassTargets(thrower);
  if (targets.empty()) {
    fault(thrower, "nobody to throw the ball to");
    return {.targetAthlete = &thrower.team->goalkeeper(),
            .targetPosition = thrower.team->goalkeeper().position};
  }
  return targets.front().pass;
}

// The second and third closest athletes come to receive the ball, because the closest is usually the thrower.
PassAction getNormalThrowInTarget(Athlete& thrower) {
  const Vec2 out = ball(thrower).outOfFieldPoint;
  FixedVec<Athlete*, teamSize> near;
  for (Athlete* athlete : thrower.team->athletes)
    if (!athlete->isGoalkeeper()) near.push_back(athlete);
  near = selector::minn(near, 3, [&](const Athlete* athlete) { return sqrdist(athlete->position, out); });
  Athlete *second = near[1], *third = near[2];
  for (Athlete* athlete : {second, third}) {
    athlete->position = field::getRandomThrowInCoordinateAthletePosition(out, nearestReception,
                                                                         farthestReception, rng(thrower));
  }
  Athlete* chosen = second == &thrower                      ? third
                    : third == &thrower                     ? second
                    : selector::tossCoin(0.5, rng(thrower)) ? second
                                                            : third;
  return {.targetAthlete = chosen, .targetPosition = chosen->position};
}

}  // namespace

PassAction getThrowInTarget(Athlete& thrower) {
  // The Popeye skill fires only when the ball is thrown, but the target must be known now.
  PassAction pass = getCooldownSkill(thrower, SkillId::Popeye) ? getPopeyeThrowInTarget(thrower)
                                                               : getNormalThrowInTarget(thrower);
  pass.type = PassType::High;
  return pass;
}

}  // namespace emulator
