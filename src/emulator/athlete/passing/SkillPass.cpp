#include "emulator/athlete/passing/SkillPass.h"

#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/passing/PassPoints.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using num::sqr;

constexpr double longestGroundThroughBall = 27.5;  // m

bool isOnside(const Athlete& passer, const Athlete& receiver) {
  return num::ge(getDistanceYToOffsideLine(passer, receiver.position), 0);
}

bool isAheadBy(const Athlete& passer, const Athlete& receiver, double distance) {
  return num::gt(getDistanceToEnemyGoalLine(passer) - getDistanceToEnemyGoalLine(receiver), distance);
}

bool isReachable(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type) {
  const Vec2 target = point.targetPosition;
  return num::le(std::abs(target.y), maxDistanceFromHalfwayLine) &&
         field::isInsideWithMargin(target, pitchEdgeMargin) &&
         num::ge(sqrdist(passer.position, target), sqrdist(receiver.position, target)) &&
         meetsBall(passer, receiver, point, type, timeUntilKick(passer),
                   flightTime(passer, receiver, point, type));
}

bool isGoalkeepersBall(const Athlete& receiver, Vec2 target) {
  const double distance = sqrdist(receiver.enemyTeam->goalkeeper().position, target);
  return num::le(distance, sqr(goalkeeperClaimRadius)) &&
         num::lt(distance, sqrdist(receiver.position, target));
}

bool canBeCrossedTo(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point) {
  return field::isInHeaderArea(point.targetPosition, sign(passer)) &&
         !isCloserThan(passer.position, point.targetPosition, minCrossDistance) &&
         isReachable(passer, receiver, point, PassType::High);
}

double attackGain(const Athlete& passer, Vec2 target) {
  return calcAttackDistance(passer, passer.position) - calcAttackDistance(passer, target);
}

struct Rating {
  double score;
  PassType type = PassType::High;
};

// `rate` returns nothing if the pass is impossible.
template <class IsCandidate, class Rate>
bool choose(Athlete& passer, const Athlete* excluded, Aim aim, double scoreToBeat, IsCandidate isCandidate,
            Rate rate) {
  PassAction best;
  for (Athlete* receiver : passer.team->athletes) {
    if (receiver == &passer || receiver == excluded || !isOnside(passer, *receiver) ||
        !isCandidate(*receiver))
      continue;
    for (const CandidatePoint& point : getCandidateTargetPositionsForOneAthlete(passer, *receiver, aim)) {
      const std::optional<Rating> rating = rate(*receiver, point);
      if (!rating || rating->score <= scoreToBeat) continue;
      scoreToBeat = rating->score;
      best = {.targetAthlete = receiver,
              .targetPosition = point.targetPosition,
              .type = rating->type,
              .isLeadPass = true};
    }
  }
  if (best.targetAthlete) setPassAction(passer, best);
  return best.targetAthlete != nullptr;
}

bool storeAction(Athlete& passer, std::optional<PassAction>& skillAction) {
  if (!hasAppropriatePassAnimation(passer, true)) return false;
  skillAction = *passer.decision.chosen<PassAction>();
  return true;
}

template <class Judge>
FixedVec<PassAction, 2> withSecondPass(Athlete& passer, const std::optional<PassAction>& storedPass,
                                       Judge judge) {
  FixedVec<PassAction, 2> passes;
  if (!storedPass) return passes;
  passes.push_back(*storedPass);
  // `judge` replaces the stored pass.
  if (judge(passer, storedPass->targetAthlete)) passes.push_back(*storedPass);
  return passes;
}

}  // namespace

bool judgeThroughBallTeammate(Athlete& passer, const Athlete* excluded) {
  const auto isCandidate = [&](const Athlete& receiver) {
    return isAheadBy(passer, receiver, 5) && isCloserThan(passer.position, receiver.position, 25);
  };
  const auto rate = [&](const Athlete& receiver, const CandidatePoint& point) -> std::optional<Rating> {
    const Vec2 target = point.targetPosition;
    if (!field::isInThroughBallForceShootArea(target, sign(passer))) return {};
    if (point.isLeadPass && isGoalkeepersBall(receiver, target)) return {};
    const PassType type =
        isWithin(passer.position, target, longestGroundThroughBall) ? PassType::Ground : PassType::High;
    if (!isReachable(passer, receiver, point, type)) return {};
    return Rating{getAbilities(receiver).shoot * attackGain(passer, target), type};
  };
  return choose(passer, excluded, Aim::ThroughBall, 0, isCandidate, rate) &&
         storeAction(passer, passer.decision.throughBallAction);
}

bool judgeOverHeadBallTeammate(Athlete& passer, const Athlete* excluded) {
  const auto isCandidate = [&](const Athlete& receiver) {
    return isAheadBy(passer, receiver, 15) && !isCloserThan(passer.position, receiver.position, 20);
  };
  const auto rate = [&](const Athlete& receiver, const CandidatePoint& point) -> std::optional<Rating> {
    const Vec2 target = point.targetPosition;
    if (!field::isInVolleyShootArea(target, sign(passer)) || isGoalkeepersBall(receiver, target) ||
        !isReachable(passer, receiver, point, PassType::High)) {
      return {};
    }
    return Rating{attackGain(passer, target) * (getCooldownSkill(receiver, SkillId::VolleyShoot) ? 1.5 : 1)};
  };
  return choose(passer, excluded, Aim::Goal, noMinimumScore, isCandidate, rate) &&
         storeAction(passer, passer.decision.overHeadBallAction);
}

bool judgePuntKickTeammate(Athlete& passer) {
  const auto isCandidate = [&](const Athlete& receiver) { return isAheadBy(passer, receiver, 15); };
  const auto rate = [&](const Athlete& receiver, const CandidatePoint& point) -> std::optional<Rating> {
    if (!isReachable(passer, receiver, point, PassType::High)) return {};
    return Rating{attackGain(passer, point.targetPosition)};
  };
  return choose(passer, nullptr, Aim::Goal, noMinimumScore, isCandidate, rate);
}

bool judgeCrossLowTeammate(Athlete& passer, const Athlete* excluded) {
  FixedVec<selector::WeightedItem<PassAction>, CandidatePoints::capacity() * teamSize> crosses;
  for (Athlete* receiver : passer.team->athletes) {
    if (receiver == &passer || receiver == excluded || !isOnside(passer, *receiver)) continue;
    for (const CandidatePoint& point : getCandidateTargetPositionsForOneAthlete(passer, *receiver)) {
      const Vec2 target = point.targetPosition;
      if (!canBeCrossedTo(passer, *receiver, point)) continue;
      crosses.push_back({{.targetAthlete = receiver,
                          .targetPosition = target,
                          .type = PassType::High,
                          .isLeadPass = point.isLeadPass,
                          .isCrossLow = true},
                         getAbilities(*receiver).shoot * headerThreatFactor(*receiver, target)});
    }
  }
  const auto cross = selector::weightedRandom(crosses, rng(passer));
  if (!cross) return false;
  setPassAction(passer, cross->key);
  passer.decision.crossLowAction = *passer.decision.chosen<PassAction>();
  return true;
}

FixedVec<PassAction, 2> getManualOperationThroughBallActions(Athlete& passer) {
  return withSecondPass(passer, passer.decision.throughBallAction, judgeThroughBallTeammate);
}
FixedVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete& passer) {
  return withSecondPass(passer, passer.decision.overHeadBallAction, judgeOverHeadBallTeammate);
}
FixedVec<PassAction, 2> getManualOperationCrossLowActions(Athlete& passer) {
  return withSecondPass(passer, passer.decision.crossLowAction, judgeCrossLowTeammate);
}

}  // namespace emulator
