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
constexpr double crowdedDistance = 3, pressedDistance = 4;
constexpr double pressedAngle = 90 * degree;

// ---- Scores ----
constexpr double unreasonable = -2;  // leaves the pitch
constexpr double general = 0;        // leads to an opponent or to the edge of the pitch
constexpr double pathAngle = 60 * degree, cuttingPathAngle = 30 * degree;
constexpr double edgeMargin = 3;
constexpr double atGoalDistance = 10, nearGoalDistance = 21;   // m
constexpr double speedBonusNearGoal = 0.1, speedBonus = 0.06;  // per m/s towards the goal
constexpr double closingSpeed = 7.5;                           // m/s
constexpr double wingStart = 21;                               // m
constexpr field::Interval emphasized{20, 55};                  // m from the opponents' goal line

constexpr double cuttingBonus = 5, bylineBonus = 2.5, clearPathBonus = 10, firstOperationBonus = 100,
                 adjustBonus = 2;
constexpr double clearPathLength = 12.5, clearPathAngle = 90 * degree, straightAngle = 15 * degree;
constexpr double cuttingConeDepth = 30;

struct LabelledClips {
  std::span<const ClipId> clips;
  ClipLabel label;
};
using LabelledClipLists = FixedVec<LabelledClips, 3>;

enum WingOrder { RunToCorner = 1, CutInside = 2 };

bool hasWingOrder(const Athlete& athlete, WingOrder order) {
  const WingInstructions& orders = athlete.team->tactics.sideTactic;
  return field::isInCuttingOrToCornerArea(athlete.position, sign(athlete)) &&
         ((athlete.isLeftSideForward() && orders.left == order) ||
          (athlete.isRightSideForward() && orders.right == order));
}

LabelledClips nextClips(const Athlete& athlete, Tag tag) {
  return {possibleNextClips(athlete, tag), label(tag)};
}

bool hasTimeToAdjust(const Athlete& athlete) {
  return isPlaying(athlete, {label(Tag::StayCatchGroundNoDef)}) &&
         field::isInDribbleAdjustArea(athlete.position) &&
         findEnemyAthletesInCircle(athlete, athlete.position, crowdedDistance).empty();
}

LabelledClipLists getCandidateDribbleAnimations(const Athlete& athlete, bool prefersCutting) {
  if (prefersCutting) return {{clipsWithTag(Tag::Cutting), label(Tag::Cutting)}};
  if (hasTimeToAdjust(athlete)) return {nextClips(athlete, Tag::DribbleAdjust)};
  const LabelledClips turns = nextClips(athlete, Tag::TurnDribble);
  const Vec2 toGoal = enemyGoal(athlete) - athlete.position;
  if (hasEnemyAthleteInFront(athlete, toGoal, pressedDistance, pressedAngle)) {
    return {nextClips(athlete, Tag::RapidDribble), turns};
  }
  if (!field::isInEnemyArea(athlete.position, sign(athlete)))
    return {nextClips(athlete, Tag::Dribble), turns};
  return {nextClips(athlete, Tag::Dribble), nextClips(athlete, Tag::HighSpeedDribble), turns};
}

Vec2 destination(const Athlete& athlete, bool prefersCutting) {
  return prefersCutting ? getCuttingReferencePosition(*athlete.team) : enemyGoal(athlete);
}

// ---- The factors of a score ----

double emphasisFactor(const Athlete& athlete, Vec2 target) {
  const double toGoalLine = std::abs(target.y - enemyGoal(athlete).y);
  if (num::le(toGoalLine, emphasized.from) || num::ge(toGoalLine, emphasized.to)) return 1;
  const Tactics& tactics = athlete.team->tactics;
  if (num::le(std::abs(target.x), wingStart)) return tactics::centerDribble[tactics.attackEmphasis];
  const int wing = tactics.attackEmphasisDetail;  // 1 left, 2 both, 3 right
  const bool isEmphasized = wing == 2 || (wing == 1 && field::isInLeftCourtArea(target, sign(athlete))) ||
                            (wing == 3 && field::isInRightCourtArea(target, sign(athlete)));
  return isEmphasized ? tactics::sideDribble[tactics.attackEmphasis] : 1;
}

double progressFactor(const Athlete& athlete, Vec2 target, double distanceGained, double duration) {
  const Vec2 goal = enemyGoal(athlete);
  if (isCloserThan(target, goal, atGoalDistance)) return 0;
  const bool isNear = isCloserThan(athlete.position, goal, nearGoalDistance);
  return distanceGained / duration * (isNear ? speedBonusNearGoal : speedBonus) + 1;
}

double safetyFactor(const Athlete& athlete, Vec2 target, double duration) {
  double factor = 1;
  for (const Athlete* enemy : athlete.enemyTeam->athletes) {
    const double sqrDistance = sqrdist(enemy->position, target);
    const double reach = duration * closingSpeed;
    if (num::gt(sqrDistance, reach * reach)) continue;
    const double turnDuration = getCatchTurnTime(*enemy, target);
    if (num::gt(std::sqrt(sqrDistance), (duration - turnDuration) * closingSpeed)) continue;
    factor *= 1 - 1 / std::max(sqrDistance, 2.0);
  }
  return factor;
}

bool isBetween(Vec2 direction, Vec2 a, Vec2 b) {
  return num::eq(angle(a, b), angle(a, direction) + angle(b, direction));
}

struct Bonus {
  double factor = 1;
  bool isCutting = false;
};

Bonus wingBonus(const Athlete& athlete, Vec2 move, Vec2 facing, bool prefersCutting, bool prefersByline) {
  const Vec2 toGoal = enemyGoal(athlete) - athlete.position;
  const Vec2 toCenter = Vec2{0, -cuttingConeDepth * sign(athlete)} - athlete.position;
  if (prefersCutting && (isBetween(move, toGoal, toCenter) || isBetween(facing, toGoal, toCenter)))
    return {cuttingBonus, true};
  if (prefersByline && num::le(angle(move, athlete.team->forward()), straightAngle) &&
      !field::isInCrossLowArea(athlete.position, sign(athlete))) {
    return {bylineBonus};
  }
  return {};
}

bool hasClearPathToGoal(const Athlete& athlete) {
  return field::isInEnemyArea(athlete.position, sign(athlete)) &&
         !field::isInCrossLowArea(athlete.position, sign(athlete)) &&
         !hasEnemyAthleteInFront(athlete, enemyGoal(athlete) - athlete.position, clearPathLength,
                                 clearPathAngle);
}

// The user can decide only after a dribble, so dribbles are preferred until his first decision.
bool leadsToFirstOperation(const Athlete& athlete) {
  return athlete.match->allowManualOperation && athlete.team->isPlayerTeam &&
         athlete.team->stats.manualOperateEnterTimes < 1 &&
         field::isInFirstEnterManualOperateArea(athlete.position, sign(athlete));
}

DribbleScore scoreOf(const Athlete& athlete, const DribbleContext& context, const Clip& clip, Vec2 target) {
  const bool prefersCutting = context.prefersCutting, prefersByline = context.prefersByline;
  if (!field::isInside(target)) return {unreasonable};
  const Vec2 move = target - athlete.position;
  if ((!prefersCutting && !field::isInsideWithMargin(target, edgeMargin)) ||
      hasEnemyAthleteInFront(athlete, move, magnitude(move), prefersCutting ? cuttingPathAngle : pathAngle)) {
    return {general};
  }
  const double duration = seconds(clip.time);
  const double distanceGained =
      context.remainingDistance - calcAttackDistance(athlete, target, destination(athlete, prefersCutting));
  const Bonus wing =
      prefersCutting || prefersByline
          ? wingBonus(athlete, move, endBodyDirection(athlete, clip), prefersCutting, prefersByline)
          : Bonus{};
  double score = progressFactor(athlete, target, distanceGained, duration) * emphasisFactor(athlete, target) *
                 safetyFactor(athlete, target, duration) * wing.factor;
  if (context.isPathToGoalClear) score *= clearPathBonus;
  if (leadsToFirstOperation(athlete)) score *= firstOperationBonus;
  return {score, wing.isCutting};
}

}  // namespace

bool isToldToCutInside(const Athlete& athlete) { return hasWingOrder(athlete, CutInside); }

DribbleContext makeDribbleContext(const Athlete& athlete) {
  const bool prefersCutting = isToldToCutInside(athlete);
  return {.prefersCutting = prefersCutting,
          .prefersByline = hasWingOrder(athlete, RunToCorner),
          .isPathToGoalClear = hasClearPathToGoal(athlete),
          .remainingDistance =
              calcAttackDistance(athlete, athlete.position, destination(athlete, prefersCutting))};
}

DribbleScore calculateDribbleScore(const Athlete& athlete, const DribbleContext& context, const Clip& clip,
                                   ClipLabel clipLabel, Vec2 target) {
  DribbleScore result = scoreOf(athlete, context, clip, target);
  if (clipLabel == label(Tag::DribbleAdjust)) result.score *= adjustBonus;
  return result;
}

void calculateDribble(Athlete& athlete) {
  const DribbleContext context = makeDribbleContext(athlete);
  FixedVec<Candidate<DribbleAction>, 64> candidates;
  for (const auto& [clips, clipLabel] : getCandidateDribbleAnimations(athlete, context.prefersCutting)) {
    for (const ClipId id : clips) {
      const auto [score, isCutting] =
          calculateDribbleScore(athlete, context, clip(id), clipLabel, endPosition(athlete, clip(id)));
      candidates.push_back({{.clip = &clip(id), .label = clipLabel, .isCutting = isCutting}, score});
    }
  }
  athlete.decision.candidateDribbleActions.clear();
  for (const auto& best :
       selector::maxn(candidates, 3, [](const auto& candidate) { return candidate.weight; })) {
    athlete.decision.candidateDribbleActions.push_back(best);
  }
}

}  // namespace emulator
