// Rates an athlete's possible dribbles, and keeps the best three.
#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

using num::degree;

// ---- Selecting clips ----
constexpr double crowded = 3, pressed = 4;
constexpr double pressedAngle = 90 * degree;

// ---- Scores ----
constexpr double unreasonable = -2, general = 0;  // fixed scores
constexpr double wayAngle = 60 * degree, cuttingWayAngle = 30 * degree;
constexpr double edge = 3;
constexpr double atGoal = 10, nearGoal = 21;  // m
// Score gained for each m/s towards the goal
constexpr double gainNearGoal = 0.1, gain = 0.06;
constexpr double closingSpeed = 7.5;  // m/s
constexpr double wingFrom = 21;       // m; the wings start this far to the left and right of the centre spot
// `attackEmphasis` affects only dribbles that end between these distances from the goal line, in metres.
constexpr field::Interval emphasized{20, 55};

constexpr double cuttingBonus = 5, cornerBonus = 2.5, freeWayBonus = 10, firstOperationBonus = 100,
                 adjustBonus = 2;
constexpr double freeWay = 12.5, freeWayAngle = 90 * degree, straight = 15 * degree;
constexpr double cuttingConeDepth = 30;

struct Clips {
  std::span<const ClipId> clips;
  ClipLabel label;
};
using AllClips = FixedVec<Clips, 3>;

bool hasWingOrder(const Athlete& athlete, int order) {
  const WingInstructions& orders = athlete.team->tactics.sideTactic;
  return field::isInCuttingOrToCornerArea(athlete.position, sign(athlete)) &&
         ((athlete.isLeftSideF() && orders.left == order) ||
          (athlete.isRightSideF() && orders.right == order));
}

Clips following(const Athlete& athlete, Tag tag) { return {possibleNextClips(athlete, tag), label(tag)}; }

bool hasTimeToAdjust(const Athlete& athlete) {
  return isPlaying(athlete, {label(Tag::StayCatchGroundNoDef)}) &&
         field::isInDribbleAdjustArea(athlete.position) &&
         findEnemyAthletesInCircle(athlete, athlete.position, crowded).empty();
}

AllClips getCandidateDribbleAnimations(const Athlete& athlete, bool preferCutting) {
  if (preferCutting) return {{clipsWithTag(Tag::Cutting), label(Tag::Cutting)}};
  if (hasTimeToAdjust(athlete)) return {following(athlete, Tag::DribbleAdjust)};
  const Clips turns = following(athlete, Tag::TurnDribble);
  const Vec2 toGoal = enemyGoal(athlete) - athlete.position;
  if (hasEnemyAthleteInFront(athlete, toGoal, pressed, pressedAngle)) {
    return {following(athlete, Tag::RapidDribble), turns};
  }
  if (!field::isInEnemyArea(athlete.position, sign(athlete)))
    return {following(athlete, Tag::Dribble), turns};
  return {following(athlete, Tag::Dribble), following(athlete, Tag::HighSpeedDribble), turns};
}

Vec2 destination(const Athlete& athlete, bool preferCutting) {
  return preferCutting ? getCuttingReferencePosition(*athlete.team) : enemyGoal(athlete);
}

// ---- The factors of a score ----

double emphasis(const Athlete& athlete, Vec2 target) {
  const double toGoalLine = std::abs(target.y - enemyGoal(athlete).y);
  if (num::le(toGoalLine, emphasized.from) || num::ge(toGoalLine, emphasized.to)) return 1;
  const Tactics& tactics = athlete.team->tactics;
  if (num::le(std::abs(target.x), wingFrom)) return tactics::centerDribble[tactics.attackEmphasis];
  const int wing = tactics.attackEmphasisDetail;
  const bool isEmphasized = wing == 2 || (wing == 1 && field::isInLeftCourtArea(target, sign(athlete))) ||
                            (wing == 3 && field::isInRightCourtArea(target, sign(athlete)));
  return isEmphasized ? tactics::sideDribble[tactics.attackEmphasis] : 1;
}

double progress(const Athlete& athlete, Vec2 target, double gained, double duration) {
  const Vec2 goal = enemyGoal(athlete);
  if (isCloserThan(target, goal, atGoal)) return 0;
  const bool isNear = isCloserThan(athlete.position, goal, nearGoal);
  return gained / duration * (isNear ? gainNearGoal : gain) + 1;
}

double safety(const Athlete& athlete, Vec2 target, double duration) {
  double safety = 1;
  for (const Athlete* enemy : athlete.enemyTeam->athletes) {
    const double sqrDistance = sqrdist(enemy->position, target);
    const double reach = duration * closingSpeed;
    if (num::gt(sqrDistance, reach * reach)) continue;
    const double turn = getCatchTurnTime(*enemy, target);
    if (num::gt(std::sqrt(sqrDistance), (duration - turn) * closingSpeed)) continue;
    safety *= 1 - 1 / std::max(sqrDistance, 2.0);
  }
  return safety;
}

bool isBetween(Vec2 direction, Vec2 a, Vec2 b) {
  return num::eq(angle(a, b), angle(a, direction) + angle(b, direction));
}

struct Bonus {
  double factor = 1;
  bool isCutting = false;
};

Bonus wingBonus(const Athlete& athlete, Vec2 move, Vec2 facing, bool preferCutting, bool preferToCorner) {
  const Vec2 toGoal = enemyGoal(athlete) - athlete.position;
  const Vec2 toCenter = Vec2{0, -cuttingConeDepth * sign(athlete)} - athlete.position;
  if (preferCutting && (isBetween(move, toGoal, toCenter) || isBetween(facing, toGoal, toCenter)))
    return {cuttingBonus, true};
  if (preferToCorner && num::le(angle(move, athlete.team->forward()), straight) &&
      !field::isInCrossLowArea(athlete.position, sign(athlete))) {
    return {cornerBonus};
  }
  return {};
}

bool hasFreeWay(const Athlete& athlete) {
  return field::isInEnemyArea(athlete.position, sign(athlete)) &&
         !field::isInCrossLowArea(athlete.position, sign(athlete)) &&
         !hasEnemyAthleteInFront(athlete, enemyGoal(athlete) - athlete.position, freeWay, freeWayAngle);
}

bool leadsToFirstOperation(const Athlete& athlete) {
  return athlete.match->allowManualOperation && athlete.team->isPlayerTeam &&
         athlete.team->stats.manualOperateEnterTimes < 1 &&
         field::isInFirstEnterManualOperateArea(athlete.position, sign(athlete));
}

DribbleScore scoreOf(const Athlete& athlete, const DribbleContext& scene, const Clip& clip, Vec2 target) {
  const bool preferCutting = scene.preferCutting, preferToCorner = scene.preferToCorner;
  if (!field::isInside(target)) return {unreasonable};
  const Vec2 move = target - athlete.position;
  if ((!preferCutting && !field::isInsideEx(target, edge)) ||
      hasEnemyAthleteInFront(athlete, move, magnitude(move), preferCutting ? cuttingWayAngle : wayAngle)) {
    return {general};
  }
  const double duration = seconds(clip.time);
  const double gained =
      scene.distance - calcAttackDistance(athlete, target, destination(athlete, preferCutting));
  const Bonus wing =
      preferCutting || preferToCorner
          ? wingBonus(athlete, move, endBodyDirection(athlete, clip), preferCutting, preferToCorner)
          : Bonus{};
  double score = progress(athlete, target, gained, duration) * emphasis(athlete, target) *
                 safety(athlete, target, duration) * wing.factor;
  if (scene.isPathToGoalClear) score *= freeWayBonus;
  if (leadsToFirstOperation(athlete)) score *= firstOperationBonus;
  return {score, wing.isCutting};
}

}  // namespace

bool getIsPreferCutting(const Athlete& athlete) { return hasWingOrder(athlete, 2); }

DribbleContext makeDribbleContext(const Athlete& athlete) {
  const bool preferCutting = getIsPreferCutting(athlete);
  return {.preferCutting = preferCutting,
          .preferToCorner = hasWingOrder(athlete, 1),
          .isPathToGoalClear = hasFreeWay(athlete),
          .distance = calcAttackDistance(athlete, athlete.position, destination(athlete, preferCutting))};
}

DribbleScore calculateDribbleScore(const Athlete& athlete, const DribbleContext& scene, const Clip& clip,
                                   ClipLabel itsLabel, Vec2 target) {
  DribbleScore result = scoreOf(athlete, scene, clip, target);
  if (itsLabel == label(Tag::DribbleAdjust)) result.score *= adjustBonus;
  return result;
}

void calculateDribble(Athlete& athlete) {
  const DribbleContext scene = makeDribbleContext(athlete);
  FixedVec<Candidate<DribbleAction>, 64> all;
  for (const auto& [clips, itsLabel] : getCandidateDribbleAnimations(athlete, scene.preferCutting)) {
    for (const ClipId id : clips) {
      const auto [score, isCutting] =
          calculateDribbleScore(athlete, scene, clip(id), itsLabel, endPosition(athlete, clip(id)));
      all.push_back({{.clip = &clip(id), .label = itsLabel, .isCutting = isCutting}, score});
    }
  }
  athlete.decision.candidateDribbleActions.clear();
  for (const auto& best : selector::maxn(all, 3, [](const auto& candidate) { return candidate.weight; })) {
    athlete.decision.candidateDribbleActions.push_back(best);
  }
}

}  // namespace emulator
