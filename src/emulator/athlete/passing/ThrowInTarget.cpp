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

// Places the second and third closest outfield athletes near the ball, and selects one of them, but never the
// thrower.
PassAction getNormalThrowInTarget(Athlete& thrower) {
  const Vec2 outPoint = ball(thrower).outOfFieldPoint;
  FixedVec<Athlete*, teamSize> candidates;
  for (Athlete* athlete : thrower.team->athletes)
    if (!athlete->isGoalkeeper()) candidates.push_back(athlete);
  candidates = selector::minn(candidates, 3,
                              [&](const Athlete* athlete) { return sqrdist(athlete->position, outPoint); });
  Athlete *second = candidates[1], *third = candidates[2];
  for (Athlete* athlete : {second, third}) {
    athlete->position =
        field::getRandomThrowInReceiverPosition(outPoint, nearestReception, farthestReception, rng(thrower));
  }
  Athlete* chosen = second == &thrower                      ? third
                    : third == &thrower                     ? second
                    : selector::tossCoin(0.5, rng(thrower)) ? second
                                                            : third;
  return {.targetAthlete = chosen, .targetPosition = chosen->position};
}

}  // namespace

PassAction getThrowInTarget(Athlete& thrower) {
  // `judgePopeyeSkillTask` casts this skill later.
  PassAction pass = getCooldownSkill(thrower, SkillId::Popeye) ? getPopeyeThrowInTarget(thrower)
                                                               : getNormalThrowInTarget(thrower);
  pass.type = PassType::High;
  return pass;
}

}  // namespace emulator
