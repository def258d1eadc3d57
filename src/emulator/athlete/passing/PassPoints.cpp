#include "emulator/athlete/passing/PassPoints.h"

#include <array>

#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/match/BallPlay.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// ---- Points ----

struct Row {
  double first, last;
  static constexpr double step = 2.5;
};
constexpr Row longRun{5, 30}, shortRun{2.5, 20}, atRunner{0, 10}, atFeet{2.5, 10};

constexpr double throughBallDepth = 46;

void addRow(CandidatePoints& points, Vec2 from, Vec2 direction, Row row, bool isLeadPass) {
  for (double distance = row.first; distance <= row.last; distance += Row::step)
    points.push_back({isLeadPass, from + direction * distance});
}

Vec2 getLeadPassDirection(const Athlete& passer, const Athlete& receiver, Vec2 run) {
  return getBestDirection(run, getLeadPassForbiddenDirectionRanges(passer, receiver.position));
}

Vec2 aimPoint(const Athlete& passer, const Athlete& receiver, Aim aim) {
  if (aim == Aim::Goal) return enemyGoal(passer);
  return {(passer.position.x + receiver.position.x) / 2, -sign(passer) * throughBallDepth};
}

bool runsToSpot(const Athlete& receiver) { return receiver.moveStatus == MoveStatus::OffTheBall; }
bool runsDownTheWing(const Athlete& receiver) { return receiver.isSideAthlete && !receiver.isBack(); }

void addLeadPoints(CandidatePoints& points, const Athlete& passer, const Athlete& receiver, Vec2 run,
                   Aim aim) {
  const Vec2 from = receiver.position;
  if (isRunningForward(receiver)) {
    addRow(points, from, getLeadPassDirection(passer, receiver, run), longRun, true);
  } else if (aim != Aim::None) {
    addRow(points, from, norm(aimPoint(passer, receiver, aim) - from), longRun, true);
  } else if (runsToSpot(receiver)) {
    addRow(points, from, getLeadPassDirection(passer, receiver, run), shortRun, true);
  }
  if (runsDownTheWing(receiver)) addRow(points, from, passer.team->forward(), longRun, true);
}

// ---- Timing ----

constexpr double runSpeedToLeadPass = 7;  // m/s
constexpr double leadTopSpeed = 8;

// The receiver's speed depends on the angle between his run and the direction to the passer.
struct RunSpeedRow {
  double minCos;
  double speed;  // m/s
};
constexpr std::array<RunSpeedRow, 4> runSpeeds{
    {{0.70710678118654757, 8}, {-0.30901699437494734, 6}, {-0.70710678118654746, 3.5}, {-1, 4.5}}};

double runSpeed(Vec2 run, Vec2 reference) {
  const double lengths = std::sqrt(sqrmagnitude(run) * sqrmagnitude(reference));
  if (lengths == 0) return runSpeeds[0].speed;
  const double cosine = dot(run, reference) / lengths;
  for (const RunSpeedRow& row : runSpeeds) {
    if (num::ge(cosine, row.minCos)) return row.speed;
  }
  return runSpeeds.back().speed;
}

}  // namespace

CandidatePoints getCandidateTargetPositionsForOneAthlete(const Athlete& passer, const Athlete& receiver,
                                                         Aim aim) {
  const Vec2 from = receiver.position;
  const Vec2 run = norm(receiver.targetPosition - from);
  CandidatePoints points;
  addLeadPoints(points, passer, receiver, run, aim);
  addRow(points, from, run, atRunner, false);
  addRow(points, from, norm(passer.position - from), atFeet, false);
  addRow(points, from, norm(enemyGoal(passer) - from), atFeet, false);
  return points;
}

double maxTargetDistanceFrom(const Athlete& receiver) {
  const bool takesLeadPasses =
      isRunningForward(receiver) || runsToSpot(receiver) || runsDownTheWing(receiver);
  return takesLeadPasses ? longRun.last : atFeet.last;
}

bool isRunningForward(const Athlete& athlete) {
  switch (athlete.moveStatus) {
    case MoveStatus::RunningForward:
    case MoveStatus::RunningForwardAfterPass:
    case MoveStatus::CounterRunningForward: return true;
    default: return false;
  }
}

Time timeUntilKick(const Athlete& passer) {
  const auto& queue = passer.clips.queue;
  return !queue.empty() && queue.front().clip->hasBallTouch() ? queue.front().clip->lastTouch - 1 : 0.4_s;
}

Time catchLead(const Athlete& passer, Vec2 target, PassType type) {
  if (type == PassType::Ground) return 0.4_s;
  return field::isInHeaderArea(target, sign(passer)) ? 0.6_s : 0.5_s;
}

// Estimates the speed of a lead pass from the distance that the receiver runs, not from the length of the
// pass.
Time flightTime(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type) {
  return predictFlyDuration(getDeceleration(type),
                            getPassSpeed(receiver, point.targetPosition, type, point.isLeadPass),
                            dist(ball(passer).position, point.targetPosition));
}

bool meetsBall(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type,
               Time untilKick, Time flight) {
  const Vec2 target = point.targetPosition, run = target - receiver.position;
  const double distance = magnitude(run);
  const double speed = point.isLeadPass ? leadTopSpeed : runSpeed(run, passer.position - target);
  const Time runTime = atLeastOneFrame(distance / speed);
  Time extraTime = untilKick - catchLead(passer, target, type);
  if (flight + extraTime < runTime) return false;  // the receiver is too late even without turning
  extraTime -= frames(getCatchTurnTime(receiver, point.isLeadPass ? target : passer.position));
  if (flight + extraTime < runTime) return false;
  if (!point.isLeadPass) return true;

  // The receiver shouldn't have to wait for the ball.
  const Time minFlight = predictFlyDuration(getDeceleration(type), maxPassSpeed(type, false),
                                            dist(ball(passer).position, target));
  return minFlight + extraTime <= atLeastOneFrame(distance / runSpeedToLeadPass);
}

}  // namespace emulator
