#include "emulator/athlete/BasicMove.h"

#include <array>

#include "emulator/Match.h"
#include "emulator/MatchLog.h"
#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/ClipChoice.h"

namespace emulator {
namespace {

constexpr double pi = num::pi;

// ---- How fast each movement is, and where the athlete looks meanwhile ----

struct MoveStyle {
  MoveStatus status;
  FocusType focus;
  MovePriority priority;
  double perMetre;  // m/s for each metre that is left
  double fastest;   // m/s
};

// clang-format off
using Look = FocusType;
using First = MovePriority;
constexpr MoveStyle moveStyles[] = {
    {MoveStatus::attackKeepFormation,       Look::ball,      First::speed,  1.5, 7},
    {MoveStatus::reinforce,                 Look::ball,      First::toward, 5,   7},
    {MoveStatus::runningForward,            Look::ball,      First::speed,  2.5, 7.5},
    {MoveStatus::offTheBall,                Look::ball,      First::speed,  2,   7.5},
    {MoveStatus::normalCatch,               Look::ball,      First::speed,  1.5, 6.5},
    {MoveStatus::reinforceCatch,            Look::ball,      First::speed,  1.5, 7},
    {MoveStatus::runningForwardCatch,       Look::ball,      First::speed,  0,   7.5},  // as fast as he is asked to
    {MoveStatus::offTheBallCatch,           Look::ball,      First::speed,  1.5, 7},
    {MoveStatus::runningForwardAfterPass,   Look::ball,      First::speed,  2.5, 7.5},
    {MoveStatus::counterRunningForward,     Look::ball,      First::speed,  2.5, 7.5},
    {MoveStatus::defendKeepFormation,       Look::earlyBall, First::toward, 1.5, 7.5},
    {MoveStatus::markHandler,               Look::earlyBall, First::speed,  5,   8.2},
    {MoveStatus::markNonHandler,            Look::earlyBall, First::speed,  1.5, 7},
    {MoveStatus::markCatcher,               Look::earlyBall, First::speed,  2,   7.5},
    {MoveStatus::backToDefendArea,          Look::earlyBall, First::speed,  2,   8},
    {MoveStatus::assitmarkHandler,          Look::earlyBall, First::speed,  5,   7.5},
    {MoveStatus::markHighLeadPassCatcher,   Look::earlyBall, First::speed,  2.5, 9},
    {MoveStatus::markGroundLeadPassCatcher, Look::earlyBall, First::speed,  2,   7},
};
// clang-format on
constexpr double slowestCatchRun = 5;

constexpr std::size_t rowOf(MoveStatus status) {
  const int code = static_cast<int>(status);
  return static_cast<std::size_t>(code > 100 ? code - 91 : code - 1);
}
static_assert([] {
  for (std::size_t i = 0; i < std::size(moveStyles); ++i)
    if (rowOf(moveStyles[i].status) != i) return false;
  return true;
}());

double speedOf(const MoveStyle& style, double distance, double asked) {
  if (style.perMetre == 0) return num::clamp(asked, slowestCatchRun, style.fastest);
  return std::min(style.perMetre * distance, style.fastest);
}

constexpr double focusBehindBall = 3;  // m beyond the ball, toward the goal that counts

Vec2 focusPoint(const Athlete& athlete, FocusType focus) {
  const Ball& itsBall = ball(athlete);
  if (focus == FocusType::earlyBall) {
    if (const auto* pass = itsBall.taskAs<PassTask>()) return pass->targetPosition;
  }
  const Vec2 goal = athlete.team->isAttackRole() ? enemyGoal(athlete) : ownGoal(athlete);
  return itsBall.position + norm(goal - itsBall.position) * focusBehindBall;
}

// ---- The clip for a movement ----

constexpr double fastestTurn = 2, fastestStand = 0.5;  // m/s
constexpr double slowestMove = 1;                      // who is ordered to go slower stands
constexpr double sprint = 5, fastestStart = 3;
constexpr double lookAwaySpeed = 5.5, lookAwayAngle = 3 * pi / 5;  // nobody runs backward that fast

struct Movement {
  const Clip* clip = nullptr;
  MoveType type = MoveType::None;
  double speed = 0;
  double turn = 0;  // that the clip performs
  bool uninterruptible = false;
};

bool contains(double min, double max, double value) { return num::le(min, value) && num::le(value, max); }

using MoveRows = SmallVec<const MoveRow*, 16>;
MoveRows fittingRows(std::span<const MoveRow> rows, double angle, double speed) {
  MoveRows fitting;
  for (const MoveRow& row : rows) {
    if (contains(row.moveAngleMin, row.moveAngleMax, angle) && contains(row.speedMin, row.speedMax, speed))
      fitting.push_back(&row);
  }
  return fitting;
}

const MoveRow& nearestRow(double angle, double speed, MovePriority priority) {
  const auto distance = [](double min, double max, double v) {
    return std::min(std::abs(min - v), std::abs(max - v));
  };
  Best<const MoveRow*> byAngle, bySpeed;
  for (const MoveRow& row : nonTurnAnimationConfig()) {
    if (contains(row.speedMin, row.speedMax, speed))
      byAngle.offer(&row, -distance(row.moveAngleMin, row.moveAngleMax, angle));
    if (isInAngleRange(row.moveAngleMin, row.moveAngleMax, angle))
      bySpeed.offer(&row, -distance(row.speedMin, row.speedMax, speed));
  }
  return priority == MovePriority::speed && byAngle.chosen ? **byAngle.chosen : **bySpeed.chosen;
}

// One draw when a row fits.
const MoveRow& chooseRow(Athlete& athlete, double angle, double speed, MovePriority priority,
                         bool isDefending) {
  MoveRows fitting;
  if (isDefending) fitting = fittingRows(defenseAnimationConfig(), angle, speed);
  if (fitting.empty()) fitting = fittingRows(nonTurnAnimationConfig(), angle, speed);
  if (fitting.empty()) return nearestRow(angle, speed, priority);
  return **selector::randomSelect(fitting, rng(athlete));
}

double currentSpeed(const Athlete& athlete) {
  const ClipEntry* current = athlete.clips.currentEntry();
  return current ? current->motion.speed : 0;
}
MoveType currentType(const Athlete& athlete) {
  const ClipEntry* current = athlete.clips.currentEntry();
  return current ? current->motion.moveType : MoveType::None;
}

bool isClosedDownByAnother(const Athlete& athlete) {
  const Athlete* carrier = athlete.team->enemyAthleteWithBall;
  return carrier && carrier->marks.closedBy && carrier->marks.closedBy != &athlete;
}

Movement slowDown(Athlete& athlete, double speed) {
  if (num::gt(currentSpeed(athlete), sprint) && isClosedDownByAnother(athlete)) {
    static const Clip& stop = clipNamed("P_B002");
    return {&stop, MoveType::NON_TURN_DECELERATE, std::min(speed, fastestStand), 0, true};
  }
  return {selectAnimation(athlete, taggedClips(Tag::Stay)), MoveType::STAY, fastestStand};
}

// He stands or runs backward, and is to sprint forward.
bool mustSpeedUp(const Athlete& athlete, double speed, double moveAngle, MoveType wanted) {
  const ClipEntry* current = athlete.clips.currentEntry();
  if (!current || !current->isAutoMotion || num::lt(speed, sprint)) return false;
  return (num::le(current->motion.speed, slowestMove) && num::lt(std::abs(moveAngle), pi / 3)) ||
         (isBackward(current->motion.moveType) && wanted == MoveType::NON_TURN_FORWARD);
}

Movement straightMovement(Athlete& athlete, double moveAngle, double speed, MovePriority priority) {
  const MoveRow& row = chooseRow(athlete, moveAngle, speed, priority, athlete.team->isDefendRole());
  if (num::lt(speed, slowestMove) ||
      (currentType(athlete) == MoveType::NON_TURN_FORWARD && isBackward(row.moveType)))
    return slowDown(athlete, speed);
  if (mustSpeedUp(athlete, speed, moveAngle, row.moveType)) {
    static const Clip& start = clipNamed("P_B001");
    return {&start, MoveType::NON_TURN_ACCELERATE, std::min(speed, fastestStart), 0, true};
  }
  return {&clip(row.clip), row.moveType, num::clamp(speed, row.speedMin, row.speedMax)};
}

// Whether the clip that plays already shows this movement.
bool goesOn(const Athlete& athlete, const Movement& movement) {
  const ClipEntry* current = athlete.clips.currentEntry();
  if (!current) return false;
  if (movement.type == MoveType::STAY) return isStayAnimation(*current->clip);
  const auto shown = findMove(current->clip->id);
  return shown && shown->moveType == movement.type && num::ge(movement.speed, shown->speedMin);
}

void start(Athlete& athlete, const Movement& movement, double turnLeft) {
  const bool stands = movement.type == MoveType::STAY;
  clearQueue(athlete);
  pushAnimation(athlete, {.clip = movement.clip,
                          .uninterruptible = movement.uninterruptible,
                          .isAutoMotion = true,
                          .motion = {.speed = movement.speed,
                                     .moveType = stands ? MoveType::None : movement.type,
                                     .originalAngleDiff = turnLeft,
                                     .remainAngleDiff = turnLeft,
                                     .animationAngle = movement.turn},
                          .startBodyDirection = athlete.bodyDirection});
}

// ---- Motion of a movement ----

constexpr double fastestRotation = pi / 5;                 // a frame
constexpr double cosFastestRotation = 0.8090169943749475;  // of it
constexpr Time payOwedTurn = 0.2_s, performTurn = 0.4_s, speedUp = 0.4_s;
constexpr double stepSeconds = 0.1;

// Toward the direction, as far as a body turns in one frame.
void turnToward(Athlete& athlete, Vec2 wanted) {
  const double length = magnitude(wanted);
  if (length < num::eps) return;
  Vec2& body = athlete.bodyDirection;
  if (dot(body, wanted) >= cosFastestRotation * length) {
    body = wanted / length;
  } else {
    body = rotate(body, num::sign(cross(body, wanted)) >= 0 ? fastestRotation : -fastestRotation);
  }
}

void rotateInTurnAnimation(Athlete& athlete, AutoMotion& motion, Time elapsed) {
  double turn = 0;
  if (elapsed <= payOwedTurn && num::ge(std::abs(motion.remainAngleDiff), 0.1)) {
    turn += motion.originalAngleDiff / 2;
    motion.remainAngleDiff -= motion.originalAngleDiff / 2;
  }
  if (elapsed <= performTurn) turn += motion.animationAngle / 4;
  if (turn != 0) athlete.bodyDirection = rotate(athlete.bodyDirection, turn);
}

void rotateInForwardAnimation(Athlete& athlete, const AutoMotion& motion) {
  if (motion.moveType == MoveType::NON_TURN_FORWARD) {
    turnToward(athlete, athlete.targetPosition - athlete.position);
  } else if (athlete.towardDirection) {
    turnToward(athlete, *athlete.towardDirection);
  }
}

void step(Athlete& athlete, Vec2 direction, double distance) {
  athlete.position += direction * distance;
  athlete.lastMoveDirection = direction;
}

void moveInTurn(Athlete& athlete, double speed, Time elapsed) {
  if (elapsed > payOwedTurn) {
    step(athlete, norm(athlete.targetPosition - athlete.position), speed * stepSeconds);
  } else if (athlete.lastMoveDirection) {  // he still goes his old way, slowly
    step(athlete, *athlete.lastMoveDirection, speed * 0.2 * stepSeconds);
  }
}

double speedBefore(const Athlete& athlete, double ifNone) {
  const ClipEntry* last = athlete.clips.lastEntry();
  return last && last->isAutoMotion ? last->motion.speed : ifNone;
}

void transform(Athlete& athlete, const ClipEntry& entry, Time elapsed) {
  const AutoMotion& motion = entry.motion;
  const ClipEntry* last = athlete.clips.lastEntry();
  const bool endsTurn =
      last && isTurn(last->motion.moveType) && motion.moveType != MoveType::NON_TURN_FORWARD;
  if (isTurn(motion.moveType) || endsTurn) return moveInTurn(athlete, motion.speed, elapsed);

  const Vec2 way = athlete.targetPosition - athlete.position;
  const double wayLeft = magnitude(way);
  Vec2 direction = wayLeft < num::eps ? Vec2{} : way / wayLeft;
  double speed = motion.speed;
  if (motion.moveType == MoveType::NON_TURN_ACCELERATE && elapsed < speedUp) {
    speed = num::lerp(speedBefore(athlete, 0), speed, static_cast<double>(elapsed) / speedUp);
  } else if (motion.moveType == MoveType::NON_TURN_DECELERATE) {
    speed = num::lerp(speedBefore(athlete, 4), speed, static_cast<double>(elapsed) / entry.time);
    direction = athlete.lastMoveDirection.value_or(direction);
  }
  step(athlete, direction, std::min(speed * stepSeconds, wayLeft));
}

// Along the tangent to the circle.
void playSmoothMotion(Athlete& athlete, const AutoMotion& motion) {
  const Vec2 toCenter = motion.circleCenter - athlete.position;
  const double sine = num::clamp(motion.radius / std::max(magnitude(toCenter), num::eps), -1, 1);
  // The angle between the way to the centre and the tangent has this sine.
  const double cosine = std::sqrt(1 - sine * sine);
  turnToward(athlete, vrotate(toCenter, {cosine, motion.isLeftSide ? -sine : sine}));
  athlete.position += athlete.bodyDirection * (motion.speed * stepSeconds);
}

}  // namespace

// ---- Movement ----

void moveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed, FocusType focus,
            MovePriority priority) {
  const bool isOver = isAnimationEnd(athlete, now(athlete));
  if (!isOver && !canBeBroken(athlete)) return;
  if (athlete.clips.hasCurrent && isNonTurn(currentType(athlete))) {
    athlete.targetPosition = target;
    athlete.towardDirection = toward;
  }

  const Vec2 way = target - athlete.position;
  const bool looksSomewhere = sqrmagnitude(toward) > 0;
  double towardAngle = looksSomewhere ? sangle(athlete.bodyDirection, toward) : 0;
  double moveAngle = looksSomewhere ? sangle(toward, way) : 0;
  if (priority == MovePriority::speed && num::gt(speed, lookAwaySpeed) &&
      num::gt(std::abs(moveAngle), lookAwayAngle)) {
    towardAngle = sangle(athlete.bodyDirection, way);
    moveAngle = 0;
  }

  Movement movement;
  if (const TurnRow* turn = findTurn(towardAngle, moveAngle)) {
    movement = {&clip(turn->clip), turn->moveType, fastestTurn, turn->angle};
  } else {
    movement = straightMovement(athlete, moveAngle, speed, priority);
    if (movement.type == MoveType::NON_TURN_FORWARD) towardAngle = sangle(athlete.bodyDirection, way);
  }

  if (!isOver && goesOn(athlete, movement)) {
    if (movement.type != MoveType::STAY) athlete.clips.current.motion.speed = movement.speed;
    return;
  }
  athlete.targetPosition = target;
  athlete.focusType = focus;
  start(athlete, movement, towardAngle - movement.turn);
}

void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed) {
  constexpr double slowest = 3, smallestRadius = 2, largestRadius = 4, radiusPerMetre = 0.4;
  const ClipEntry* current = athlete.clips.currentEntry();
  if (!isAnimationEnd(athlete, now(athlete)) && current && current->motion.isSmoothMotion) return;

  speed = std::max(slowest, speed);
  const MoveRow& row = chooseRow(athlete, 0, speed, MovePriority::speed, false);
  clearQueue(athlete);
  athlete.targetPosition = target;
  athlete.towardDirection = toward;
  const Vec2 way = target - athlete.position;
  const double radius = num::clamp(radiusPerMetre * magnitude(way), smallestRadius, largestRadius);
  const bool isLeftSide = num::sign(cross(toward, way)) < 0;
  const Vec2 aside = isLeftSide ? turnLeft(norm(toward)) : turnRight(norm(toward));
  pushAnimation(athlete, {.clip = &clip(row.clip),
                          .isAutoMotion = true,
                          .motion = {.speed = speed,
                                     .isSmoothMotion = true,
                                     .circleCenter = target + aside * radius,
                                     .isLeftSide = isLeftSide,
                                     .radius = radius}});
}

void predictMoveAttack(Athlete& athlete, Vec2 target, double speed) {
  if (athlete.moveStatus == MoveStatus::None) return fault(athlete, "moves without a status");
  const MoveStyle& style = moveStyles[rowOf(athlete.moveStatus)];
  moveTo(athlete, target, norm(focusPoint(athlete, style.focus) - athlete.position),
         speedOf(style, dist(athlete.position, target), speed), style.focus, style.priority);
}

void predictMoveDefend(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint) {
  if (athlete.moveStatus == MoveStatus::None) {
    const Vec2 toward = facePoint ? norm(*facePoint - athlete.position) : Vec2{};
    return moveTo(athlete, target, toward, 0, FocusType::None, MovePriority::speed);
  }
  const MoveStyle& style = moveStyles[rowOf(athlete.moveStatus)];
  const Vec2 face = facePoint ? *facePoint : focusPoint(athlete, style.focus);
  moveTo(athlete, target, norm(face - athlete.position), speedOf(style, dist(athlete.position, target), 0),
         style.focus, style.priority);
}

void predictGoalKeeperMove(Athlete& athlete, Vec2 target, Vec2 toward) {
  const bool isOver = isAnimationEnd(athlete, now(athlete));
  if (!isOver && !canBeBroken(athlete)) return;
  athlete.towardDirection = toward;

  Best<const Clip*> nearest;
  for (const Tag tag : {Tag::ForwardGK, Tag::LeftGK, Tag::RightGK, Tag::BackGK}) {
    for (const ClipId id : taggedClips(tag)) {
      const Clip& step = clip(id);
      const Vec2 end = athlete.position + vyrotate(step.targetPosition(), toward);
      if (field::isInside(end) && field::isInGoal(end)) nearest.offer(&step, -sqrdist(end, target));
    }
  }
  const bool staysNearest = !nearest.chosen || num::le(sqrdist(athlete.position, target), -nearest.score);
  const Clip* chosen = staysNearest ? selectAnimation(athlete, taggedClips(Tag::StandGK)) : *nearest.chosen;
  if (!isOver && athlete.clips.hasCurrent && athlete.clips.current.clip == chosen) return;
  clearQueue(athlete);
  pushAnimation(athlete, *chosen, false, toward);
}

void playAutoMotion(Athlete& athlete, Time elapsed) {
  ClipEntry& entry = athlete.clips.current;
  if (elapsed >= entry.clip->totalFrame) return;
  if (entry.motion.isSmoothMotion) return playSmoothMotion(athlete, entry.motion);
  if (isTurn(entry.motion.moveType)) {
    rotateInTurnAnimation(athlete, entry.motion, elapsed);
  } else {
    rotateInForwardAnimation(athlete, entry.motion);
  }
  transform(athlete, entry, elapsed);
}

// ---- Standing ----

namespace {

// These orders come in every frame; one stand waits at most.
template <class Choose>
void queueStand(Athlete& athlete, Choose choose) {
  if (athlete.clips.queue.size() < 2) pushAnimation(athlete, *choose(), false);
}

void queueStand(Athlete& athlete, Tag tag) {
  queueStand(athlete, [&] { return selectAnimation(athlete, taggedClips(tag)); });
}

Tag frozenStand(const Athlete& athlete) {
  if (athlete.match->frozenType == FrozenType::KickOff) return Tag::OpeningStand;
  return athlete.team->isAttackRole() ? Tag::CornerStay : Tag::CornerStayDef;
}

}  // namespace

void frozenStay(Athlete& athlete) {
  if (!athlete.isGoalkeeper() || athlete.team->isAttackRole())
    return queueStand(athlete, frozenStand(athlete));
  switch (athlete.match->frozenType) {
    case FrozenType::CenterDirectFreeKick:
    case FrozenType::WingDirectFreeKick:
    case FrozenType::CornerKick: return queueStand(athlete, Tag::StandGK);
    default: break;
  }
  const Vec2 home = athlete.area.center;
  predictGoalKeeperMove(athlete, home, norm(ball(athlete).position - home));
}

void wallStand(Athlete& athlete) { queueStand(athlete, Tag::WallStand); }

void openingStandAfterBallOut(Athlete& athlete) {
  static const Clip& runOut = clipNamed("P3_1");
  const ClipEntry* current = athlete.clips.currentEntry();
  const bool isRunning = current && current->motion.moveType == MoveType::NON_TURN_FORWARD &&
                         num::gt(current->motion.speed, sprint) && current->clip != &runOut;
  queueStand(athlete,
             [&] { return isRunning ? &runOut : selectAnimation(athlete, taggedClips(Tag::OpeningStand)); });
}

void stayCelebrateAfterGoal(Athlete& athlete) { queueStand(athlete, Tag::StayCelebrate); }

// ---- Blocks and duels ----

namespace {

constexpr double blockAheadOfGoal = 1.5;  // m from the ball that the shot's path is met

// Where the opponent will play the ball.
Vec2 strikePoint(const Athlete& enemy) {
  if (enemy.clips.queue.empty()) return enemy.targetPosition;
  const ClipEntry& kick = enemy.clips.queue.front();
  return kick.startPosition + vyrotate(lastTouchPose(*kick.clip).position, kick.startBodyDirection);
}

// The clip that ends nearest to the target; the last one of equals.
void jumpToward(Athlete& athlete, Tag tag, Vec2 target) {
  const Clip* nearest = nullptr;
  double smallest = 0;
  for (const ClipId id : taggedClips(tag)) {
    const Clip& jump = clip(id);
    const double distance = sqrdist(toPitch(athlete, jump.targetPosition()), target);
    if (!nearest || num::le(distance, smallest)) nearest = &jump, smallest = distance;
  }
  pushAnimation(athlete, *nearest, false, athlete.bodyDirection, true);
}

}  // namespace

void predictMoveDefendOfBlock(Athlete& athlete) {
  const Athlete* enemy = athlete.decision.blockEnemy;
  if (!enemy) return fault(athlete, "blocks nobody's shot");
  const Vec2 strike = strikePoint(*enemy);
  if (isHeader(enemy->decision.catchType)) return jumpToward(athlete, Tag::HighBlock, strike);
  jumpToward(athlete, Tag::Block, strike + norm(ownGoal(athlete) - strike) * blockAheadOfGoal);
}

void selectHeadingDualAnimation(Athlete& athlete) {
  if (const auto* pass = ball(athlete).taskAs<PassAndInterceptTask>())
    jumpToward(athlete, Tag::HighBlock, pass->interceptor->position);
}

void breakThroughDefendStay(Athlete& athlete, Vec2 direction, Time duration) {
  static const Clip &hold = clipNamed("A02"), &shortHold = clipNamed("P1_2");
  const Clip& chosen = selector::tossCoin(0.5, rng(athlete)) ? hold : shortHold;
  pushAnimation(athlete, {.clip = &chosen, .time = duration, .startBodyDirection = direction});
}

void breakThroughDefend(Athlete& athlete) {
  const auto& info = athlete.decision.breakThroughDefendInfo;
  if (!info) return fault(athlete, "answers no break-through");
  pushAnimation(athlete, *info->defendAnimation, false,
                norm(info->targetAthlete->position - athlete.position), true);
}

// ---- Questions ----

bool canBeBroken(const Athlete& athlete) {
  if (!canBeInterruptible(athlete)) return false;
  const ClipEntry* current = athlete.clips.currentEntry();
  if (!current) return true;
  const Time elapsed = now(athlete) - current->startTime;
  return isTurn(current->motion.moveType) ? elapsed > performTurn : elapsed >= 0.2_s;
}

bool isStayAnimation(const Clip& clip) {
  static const std::vector<bool> isStay = [] {
    std::vector<bool> result;
    for (const Clip& each : allClips())
      result.push_back(each.name == "P3_5" || each.name.find("A05") != std::string_view::npos);
    return result;
  }();
  return isStay[clip.id];
}

bool hasArrived(const Athlete& athlete, const ClipEntry& movement) {
  return movement.isAutoMotion && isNonTurn(movement.motion.moveType) &&
         num::lt(sqrdist(athlete.position, athlete.targetPosition), 0.01) && !isStayAnimation(*movement.clip);
}

Vec2 positionAfter(const Athlete& athlete, double seconds) {
  if (!athlete.lastMoveDirection) return athlete.position;
  return athlete.position + *athlete.lastMoveDirection * (currentSpeed(athlete) * seconds);
}

bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed) {
  return num::le(dist(positionAfter(athlete, delay), target) / speed, time);
}

double getCatchTurnTime(const Athlete& athlete, Vec2 point) {
  return seconds(catchTurnTime(sangle(athlete.bodyDirection, point - athlete.position)));
}

}  // namespace emulator
