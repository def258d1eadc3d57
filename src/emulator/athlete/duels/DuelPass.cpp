// Finds the opponents who can intercept a pass, and the directions that they block.
#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPoints.h"
#include "emulator/match/BallPlay.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double groundInterceptSpeed = 7.5, highInterceptSpeed = 10;  // m/s
constexpr Time firstIntercept = 0.3_s;                                 // after the kick
constexpr double behindTargetAngle = 2 * num::pi / 3, behindTargetReach = 100;
constexpr double highInterceptReach = 8;

using num::degree;

struct RankedIntercept {
  InterceptCandidate candidate;
  double affectiveSqrDistance = 0;
};
using RankedIntercepts = FixedVec<RankedIntercept, teamSize>;

RankedIntercept rankIntercept(Athlete& enemy, Vec2 position, const Athlete& receiver) {
  return {{.athlete = &enemy, .interceptPosition = position},
          std::min(sqrdist(enemy.position, position), sqrdist(enemy.position, receiver.position))};
}

Intercepts nearest(const RankedIntercepts& all) {
  Intercepts result;
  for (const RankedIntercept& ranked : selector::minn(
           all, result.capacity(), [](const RankedIntercept& each) { return each.affectiveSqrDistance; })) {
    result.push_back(ranked.candidate);
  }
  return result;
}

Flight predictPass(const Athlete& passer, Vec2 target, const Clip& kick, PassType type) {
  return predictFlyTo(0, positionAtOffset(passer, kick.lastTouchBallPosition), getDeceleration(type), target,
                      getPassSpeed(passer, target, type, false), type);
}

std::optional<Vec2> findIntercept(const Athlete& enemy, const Flight& flight, double delay,
                                  bool canStartAtOnce) {
  for (Time time = firstIntercept; time <= flight.duration; ++time) {
    const Vec2 ball = predictPosition(flight, time);
    const auto canReachBall = [&](double runDelay) {
      return predictMoveTo(enemy, seconds(time), ball, runDelay, groundInterceptSpeed);
    };
    if (canReachBall(delay) || (canStartAtOnce && canReachBall(0))) return ball;
  }
  return {};
}

struct PlannedPass {
  const PassAction* pass;
  const Clip* kick;
  explicit operator bool() const { return pass && pass->targetAthlete && kick; }
};

PlannedPass plannedPass(const Athlete& passer) {
  const auto& queue = passer.clips.queue;
  return {passer.decision.chosen<PassAction>(), queue.empty() ? nullptr : queue.front().clip};
}

// The range must be smaller than 180 degrees.
bool isInRange(Vec2 direction, const DirectionRange& range) {
  return num::gt(cross(range.start, direction), 0) && num::gt(cross(direction, range.end), 0);
}

bool isForbidden(Vec2 direction, const DirectionRanges& ranges) {
  return std::ranges::any_of(ranges,
                             [&](const DirectionRange& range) { return isInRange(direction, range); });
}

}  // namespace

Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer) {
  const PlannedPass planned = plannedPass(passer);
  if (!planned) return {};
  return getCandidateInterceptsForGroundPass(passer, *planned.pass->targetAthlete,
                                             planned.pass->targetPosition, *planned.kick, false);
}

Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, bool isCornerKick) {
  const PlannedPass planned = plannedPass(passer);
  if (!planned) return {};
  return getCandidateInterceptsForHighPass(passer, *planned.pass->targetAthlete, planned.pass->targetPosition,
                                           *planned.kick, isCornerKick);
}

Intercepts getCandidateInterceptsForGroundPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                               const Clip& kick, bool canStartAtOnce) {
  const Flight flight = predictPass(passer, target, kick, PassType::Ground);
  const double delay = seconds(kick.lastTouch);
  RankedIntercepts all;
  for (Athlete* enemy : passer.enemyTeam->athletes) {
    if (isInSector(enemy->position, target, target - passer.position, behindTargetReach, behindTargetAngle))
      continue;
    if (const auto position = findIntercept(*enemy, flight, delay, canStartAtOnce)) {
      all.push_back(rankIntercept(*enemy, *position, receiver));
    }
  }
  return nearest(all);
}

Intercepts getCandidateInterceptsForHighPass(const Athlete& passer, const Athlete& receiver, Vec2 target,
                                             const Clip& kick, bool isCornerKick) {
  const Flight flight = predictPass(passer, target, kick, PassType::High);
  const double delay = seconds(kick.lastTouch);
  const bool isForGoalkeeper = field::isInGkHighInterceptArea(target, sign(passer));
  const bool isCrossLow = isNormalCrossLow(passer, target);
  RankedIntercepts all;
  for (Athlete* enemy : passer.enemyTeam->athletes) {
    if (enemy->isGoalkeeper() && !isForGoalkeeper) continue;
    RankedIntercept ranked = rankIntercept(*enemy, target, receiver);
    if (num::gt(ranked.affectiveSqrDistance, highInterceptReach * highInterceptReach)) continue;
    if (!predictMoveTo(*enemy, seconds(flight.duration), target, delay, highInterceptSpeed)) continue;
    ranked.candidate.isCornerKick = isCornerKick;
    ranked.candidate.isCrossLow = isCrossLow;
    all.push_back(ranked);
  }
  return nearest(all);
}

DirectionRanges getLeadPassForbiddenDirectionRanges(const Athlete& passer, Vec2 point) {
  DirectionRanges ranges;
  for (const Athlete* enemy : passer.enemyTeam->athletes) {
    if (enemy->isGoalkeeper()) continue;
    const double distance = dist(point, enemy->position);
    // Opponents block fewer directions from a greater distance. The smaller width below 3 m is intended.
    const double width = num::lt(distance, leadPassDefenseDistance)
                             ? 60 * degree
                             : num::clamp(180 - 12 * distance, 0, 120) * degree;
    const Vec2 center = norm(enemy->position - point);
    const Vec2 edge = angleToVector(width / 2);
    ranges.push_back({vrotate({edge.x, -edge.y}, center), vrotate(edge, center)});
  }
  return ranges;
}

Vec2 getBestDirection(Vec2 direction, const DirectionRanges& forbidden) {
  if (!isForbidden(direction, forbidden)) return direction;
  Best<Vec2> best;
  for (const DirectionRange& range : forbidden) {
    for (const Vec2 edge : {range.start, range.end}) {
      const double nearness = dot(direction, edge);
      if (num::gt(nearness, best.score) && !isForbidden(edge, forbidden)) best.offer(edge, nearness);
    }
  }
  return best.chosen.value_or(direction);
}

}  // namespace emulator
