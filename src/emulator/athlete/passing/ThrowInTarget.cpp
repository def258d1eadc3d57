#include "emulator/athlete/passing/ThrowInTarget.h"

#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double nearestReception = 7.5, farthestReception = 15;  // m from the throw

PassAction getPopeyeThrowInTarget(Athlete& thrower) {
  thrower.position = ball(thrower).outOfFieldPoint;  // where he will see his team-mates from
  const auto targets = getCandidatePassTargets(thrower);
  if (targets.empty()) {
    fault(thrower, "nobody to throw the ball to");
    return {.targetAthlete = &thrower.team->goalkeeper(),
            .targetPosition = thrower.team->goalkeeper().position};
  }
  return targets.front().pass;
}

// The second and third nearest come to receive it; the nearest is mostly the thrower. The goalkeeper stays at
// home.
PassAction getNormalThrowInTarget(Athlete& thrower) {
  const Vec2 out = ball(thrower).outOfFieldPoint;
  SmallVec<Athlete*, slotCount> near;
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
  // He casts the skill only as he throws, and by then the target must stand.
  PassAction pass = getCooldownSkill(thrower, SkillId::Popeye) ? getPopeyeThrowInTarget(thrower)
                                                               : getNormalThrowInTarget(thrower);
  pass.type = PassType::High;
  return pass;
}

}  // namespace emulator
