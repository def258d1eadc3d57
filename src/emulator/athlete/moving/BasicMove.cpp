#include "emulator/athlete/moving/BasicMove.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/MoveClips.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// ---- Speed and facing of each movement ----

enum class Look {
  ball,
  earlyBall,  // during a pass, the point where the ball will arrive
};

struct MoveStyle {
  MoveStatus status;
  Look look;
  MovePriority priority;
  double speedPerMetre;  // m/s for each metre to the target
  double maxSpeed;       // m/s
};

// clang-format off
using First = MovePriority;
constexpr MoveStyle moveStyles[] = {
    {MoveStatus::AttackKeepFormation,       Look::ball,      First::speed,  1.5, 7},
    {MoveStatus::RunningForward,            Look::ball,      First::speed,  2.5, 7.5},
    {MoveStatus::OffTheBall,                Look::ball,      First::speed,  2,   7.5},
    {MoveStatus::RunningForwardAfterPass,   Look::ball,      First::speed,  2.5, 7.5},
    {MoveStatus::CounterRunningForward,     Look::ball,      First::speed,  2.5, 7.5},
    {MoveStatus::DefendKeepFormation,       Look::earlyBall, First::toward, 1.5, 7.5},
    {MoveStatus::MarkHandler,               Look::earlyBall, First::speed,  5,   8.2},
    {MoveStatus::MarkNonHandler,            Look::earlyBall, First::speed,  1.5, 7},
    {MoveStatus::MarkCatcher,               Look::earlyBall, First::speed,  2,   7.5},
    {MoveStatus::BackToDefendArea,          Look::earlyBall, First::speed,  2,   8},
    {MoveStatus::AssistMarkHandler,         Look::earlyBall, First::speed,  5,   7.5},
    {MoveStatus::MarkHighLeadPassCatcher,   Look::earlyBall, First::speed,  2.5, 9},
    {MoveStatus::MarkGroundLeadPassCatcher, Look::earlyBall, First::speed,  2,   7},
};
// clang-format on

const MoveStyle& styleOf(MoveStatus status) {
  static constexpr auto styles = [] {
    std::array<MoveStyle, static_cast<std::size_t>(MoveStatus::MarkGroundLeadPassCatcher) + 1> byStatus{};
    for (const MoveStyle& style : moveStyles) byStatus[static_cast<std::size_t>(style.status)] = style;
    return byStatus;
  }();
  return styles[static_cast<std::size_t>(status)];
}

double speedOf(const MoveStyle& style, double distance) {
  return std::min(style.speedPerMetre * distance, style.maxSpeed);
}

// ---- Which movement ----

constexpr double turnSpeed = 2, standSpeed = 0.5;  // m/s
constexpr double turnBackAngle = 0.5;              // rad
constexpr double minMoveSpeed = 1;
constexpr double sprintSpeed = 5, maxStartSpeed = 3;
const PseudoAngleRange startRange = PseudoAngleRange::between(-60 * num::degree, 60 * num::degree);
constexpr double lookBackSpeed = 5.5;
const PseudoAngleRange lookRange = PseudoAngleRange::between(-108 * num::degree, 108 * num::degree);

struct Movement {
  const Clip* clip = nullptr;
  MoveType type = MoveType::None;
  double speed = 0;  // m/s
  double turn = 0, restTurn = 0;
  bool uninterruptible = false;
};

// Reverses a half turn if the athlete has recently turned the same way, so that he doesn't spin.
const TurnRow& withoutSpin(const Athlete& athlete, const TurnRow& row) {
  const bool isHalf = std::abs(row.angle) == num::pi;
  if (!isHalf || std::abs(athlete.recentTurnAngle) < turnBackAngle || athlete.recentTurnAngle * row.angle < 0)
    return row;
  return *std::ranges::find(turnAnimationConfig(), -row.angle, &TurnRow::angle);
}

Movement turnBy(const Athlete& athlete, const TurnRow& fitting, Vec2 toward) {
  const TurnRow& row = withoutSpin(athlete, fitting);
  const double restTurn = std::remainder(sangle(athlete.bodyDirection, toward) - row.angle, 2 * num::pi);
  return {&clip(row.clip), row.moveType, turnSpeed, row.angle, restTurn};
}

bool isClosedDownByAnother(const Athlete& athlete) {
  const Athlete* carrier = athlete.team->enemyAthleteWithBall;
  return carrier && carrier->marks.closedBy && carrier->marks.closedBy != &athlete;
}

Movement slowDown(Athlete& athlete, const AutoMotion& motion, double speed) {
  if (num::gt(motion.speed, sprintSpeed) && isClosedDownByAnother(athlete)) {
    static const Clip& stop = clipNamed("P_B002");
    return {&stop, MoveType::NonTurnDecelerate, std::min(speed, standSpeed), 0, 0, true};
  }
  return {selectAnimation(athlete, clipsWithTag(Tag::Stay)), MoveType::Stay, standSpeed};
}

bool mustSpeedUp(const AutoMotion& motion, double speed, double movePseudoAngle, MoveType newType) {
  if (num::lt(speed, sprintSpeed)) return false;
  return (num::le(motion.speed, minMoveSpeed) && startRange.contains(movePseudoAngle)) ||
         (isBackward(motion.moveType) && newType == MoveType::NonTurnForward);
}

Movement chooseMovement(Athlete& athlete, Vec2 toTarget, Vec2 toward, double speed, MovePriority priority) {
  double movePseudoAngle = pseudoAngle(toward, toTarget);
  if (priority == MovePriority::speed && num::gt(speed, lookBackSpeed) &&
      !lookRange.contains(movePseudoAngle)) {
    toward = toTarget;
    movePseudoAngle = 0;
  }
  if (const TurnRow* row = findTurnRow(pseudoAngle(athlete.bodyDirection, toward), movePseudoAngle))
    return turnBy(athlete, *row, toward);

  const QueuedClip* current = athlete.clips.currentClip();
  static constexpr AutoMotion none{};
  const AutoMotion& motion = current ? current->motion : none;
  const MoveRow& row = chooseMoveRow(athlete, movePseudoAngle, speed, priority);
  if (num::lt(speed, minMoveSpeed) ||
      (motion.moveType == MoveType::NonTurnForward && isBackward(row.moveType)))
    return slowDown(athlete, motion, speed);
  if (current && current->isAutoMotion && mustSpeedUp(motion, speed, movePseudoAngle, row.moveType)) {
    static const Clip& start = clipNamed("P_B001");
    return {&start, MoveType::NonTurnAccelerate, std::min(speed, maxStartSpeed), 0, 0, true};
  }
  return {&clip(row.clip), row.moveType, num::clamp(speed, row.speedMin, row.speedMax)};
}

constexpr double focusBehindBall = 3;

Vec2 focusPoint(const Athlete& athlete, Look look) {
  const Ball& matchBall = ball(athlete);
  if (look == Look::earlyBall) {
    if (const auto* pass = matchBall.taskAs<PassTask>()) return pass->targetPosition;
  }
  const Vec2 goal = athlete.team->isAttackRole() ? enemyGoal(athlete) : ownGoal(athlete);
  return matchBall.position + norm(goal - matchBall.position) * focusBehindBall;
}

bool canContinue(const Athlete& athlete, const Movement& movement) {
  const QueuedClip* current = athlete.clips.currentClip();
  if (!current) return false;
  if (movement.type == MoveType::Stay) return isStandingClip(*current->clip);
  const auto currentMove = findMove(current->clip->id);
  return currentMove && currentMove->moveType == movement.type &&
         num::ge(movement.speed, currentMove->speedMin);
}

void start(Athlete& athlete, const Movement& movement) {
  const bool isStanding = movement.type == MoveType::Stay;
  clearClipQueue(athlete);
  pushAnimation(athlete, {.clip = movement.clip,
                          .uninterruptible = movement.uninterruptible,
                          .isAutoMotion = true,
                          .motion = {.speed = movement.speed,
                                     .moveType = isStanding ? MoveType::None : movement.type,
                                     .originalAngleDiff = movement.restTurn,
                                     .remainAngleDiff = movement.restTurn,
                                     .animationAngle = movement.turn},
                          .startBodyDirection = athlete.bodyDirection});
}

void move(Athlete& athlete, Vec2 target, Vec2 toward, double speed, MovePriority priority) {
  const bool isOver = hasAnimationEnded(athlete, now(athlete));
  AutoMotion& motion = athlete.clips.current.motion;
  if (athlete.clips.hasCurrentClip && isNonTurn(motion.moveType)) {
    athlete.targetPosition = target;
    athlete.towardDirection = toward;
  }

  const Movement movement = chooseMovement(athlete, target - athlete.position, toward, speed, priority);
  if (!isOver && canContinue(athlete, movement)) {
    if (movement.type != MoveType::Stay) motion.speed = movement.speed;
    return;
  }
  athlete.targetPosition = target;
  start(athlete, movement);
}

}  // namespace

// ---- Movement ----

void moveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed, MovePriority priority) {
  if (canStartMove(athlete)) move(athlete, target, toward, speed, priority);
}

void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed) {
  constexpr double minSpeed = 3, minRadius = 2, maxRadius = 4, radiusPerMetre = 0.4;
  const QueuedClip* current = athlete.clips.currentClip();
  if (!hasAnimationEnded(athlete, now(athlete)) && current && current->motion.isSmoothMotion) return;

  speed = std::max(minSpeed, speed);
  const MoveRow& row = chooseMoveRow(athlete, 0, speed, MovePriority::speed);
  clearClipQueue(athlete);
  athlete.targetPosition = target;
  athlete.towardDirection = toward;
  // The athlete runs the last metres on a circle through the target, so that he arrives in the direction
  // `toward`.
  const Vec2 toTarget = target - athlete.position;
  const double radius = num::clamp(radiusPerMetre * magnitude(toTarget), minRadius, maxRadius);
  const bool isLeftSide = num::sign(cross(toward, toTarget)) < 0;
  const Vec2 aside = isLeftSide ? turnLeft(norm(toward)) : turnRight(norm(toward));
  pushAnimation(athlete, {.clip = &clip(row.clip),
                          .isAutoMotion = true,
                          .motion = {.speed = speed,
                                     .isSmoothMotion = true,
                                     .circleCenter = target + aside * radius,
                                     .isLeftSide = isLeftSide,
                                     .radius = radius}});
}

void startAttackingMove(Athlete& athlete, Vec2 target) {
  if (athlete.moveStatus == MoveStatus::None) return fault(athlete, "moves without a status");
  const MoveStyle& style = styleOf(athlete.moveStatus);
  move(athlete, target, norm(focusPoint(athlete, style.look) - athlete.position),
       speedOf(style, dist(athlete.position, target)), style.priority);
}

void startDefensiveMove(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint) {
  if (athlete.moveStatus == MoveStatus::None) {
    const Vec2 toward = facePoint ? norm(*facePoint - athlete.position) : Vec2{};
    return move(athlete, target, toward, 0, MovePriority::speed);
  }
  const MoveStyle& style = styleOf(athlete.moveStatus);
  const Vec2 face = facePoint ? *facePoint : focusPoint(athlete, style.look);
  move(athlete, target, norm(face - athlete.position), speedOf(style, dist(athlete.position, target)),
       style.priority);
}

namespace {

std::span<const Clip* const> goalkeeperSteps() {
  static const auto steps = [] {
    std::vector<const Clip*> all;
    for (const Tag tag : {Tag::ForwardGK, Tag::LeftGK, Tag::RightGK, Tag::BackGK}) {
      for (const ClipId id : clipsWithTag(tag)) all.push_back(&clip(id));
    }
    return all;
  }();
  return steps;
}

const Clip* bestGoalkeeperStep(const Athlete& athlete, Vec2 target, Vec2 toward) {
  // As seen by the goalkeeper when he faces `toward`, like the positions in the clips
  const Vec2 toTarget = vyrotate(target - athlete.position, {-toward.x, toward.y});
  Best<const Clip*> nearest{.chosen = {}, .score = -sqrmagnitude(toTarget)};
  for (const Clip* step : goalkeeperSteps()) {
    const double sqrRest = sqrdist(step->targetPosition(), toTarget);
    if (!num::gt(-sqrRest, nearest.score)) continue;
    const Vec2 end = athlete.position + vyrotate(step->targetPosition(), toward);
    if (field::isInside(end) && field::isInGoal(end)) nearest.offer(step, -sqrRest);
  }
  return nearest.chosen.value_or(nullptr);
}

}  // namespace

void startGoalkeeperMove(Athlete& athlete, Vec2 target, Vec2 toward) {
  athlete.towardDirection = toward;

  const Clip* chosen = bestGoalkeeperStep(athlete, target, toward);
  if (!chosen) chosen = selectAnimation(athlete, clipsWithTag(Tag::StandGK));
  if (!hasAnimationEnded(athlete, now(athlete)) && athlete.clips.hasCurrentClip &&
      athlete.clips.current.clip == chosen)
    return;
  clearClipQueue(athlete);
  pushAnimation(athlete, *chosen, false, toward);
}

// ---- Queries ----

bool isStandingClip(const Clip& clip) { return contains(clipsWithTag(Tag::Stay), clip.id); }

Vec2 positionAfter(const Athlete& athlete, double seconds) {
  const QueuedClip* current = athlete.clips.currentClip();
  if (!current || !athlete.lastMoveDirection) return athlete.position;
  return athlete.position + *athlete.lastMoveDirection * (current->motion.speed * seconds);
}

bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed) {
  return num::le(dist(positionAfter(athlete, delay), target) / speed, time);
}

double getCatchTurnTime(const Athlete& athlete, Vec2 point) {
  const Vec2 toPoint = point - athlete.position;
  return seconds(framesToTurn(pseudoAngle(athlete.bodyDirection, toPoint)));
}

}  // namespace emulator
