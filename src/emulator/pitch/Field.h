// The pitch: its dimensions, and areas such as the penalty area. Coordinates are in metres from the centre
// spot: x across the pitch (east is positive), y along it (north is positive).
#pragma once

#include <cmath>
#include <limits>
#include <optional>

#include "emulator/libs/Vec2.h"
#include "emulator/libs/geometry.h"
#include "emulator/libs/rng.h"

namespace emulator::field {

inline constexpr double length = 110, width = 74;
inline constexpr double halfLength = length / 2, halfWidth = width / 2;
inline constexpr double goalWidth = 7.32, halfGoalWidth = goalWidth / 2;
inline constexpr double kickerWallDistance = 9.15;
inline constexpr double penaltyKickDistance = 11;
inline constexpr double penaltyAreaLine = 38.5;  // m past the halfway line

struct Goal {
  Vec2 center;
  Vec2 normal;
  Vec2 westPole, eastPole;
  Vec2 penaltySpot;
};

// A team's `sign` is 1 if it defends the north goal, and -1 if it defends the south goal.
constexpr Goal goalAtEnd(int sign) {
  const double y = sign * halfLength;
  return {
      {0, y}, {0, -1.0 * sign}, {-halfGoalWidth, y}, {halfGoalWidth, y}, {0, y - sign * penaltyKickDistance}};
}

inline bool isInsideWithMargins(Vec2 p, double marginX, double marginY) {
  return num::le(std::abs(p.x), halfWidth - marginX) && num::le(std::abs(p.y), halfLength - marginY);
}
inline bool isInsideWithMargin(Vec2 p, double margin) { return isInsideWithMargins(p, margin, margin); }
inline bool isInside(Vec2 p) { return isInsideWithMargin(p, 0); }

// Only looks at `x`, so places in front of the goal count, too.
inline bool isInGoal(Vec2 p) { return num::le(std::abs(p.x), halfGoalWidth); }

constexpr Vec2 forceInsideWithMargin(Vec2 p, double margin) {
  return {num::clamp(p.x, -halfWidth + margin, halfWidth - margin),
          num::clamp(p.y, -halfLength + margin, halfLength - margin)};
}
constexpr Vec2 forceInside(Vec2 p) { return forceInsideWithMargin(p, 0); }

// Returns the point where the path crosses the edge of the pitch. If there are several, returns the one
// closest to `reference`.
std::optional<Vec2> getIntersectPoint(Segment path, Vec2 reference);

Vec2 getRandomThrowInReceiverPosition(Vec2 point, double minDistance, double maxDistance, Rng& rng);

// ---- Areas as seen by one team ----

inline constexpr double unbounded = std::numeric_limits<double>::infinity();

struct Interval {
  double from = -unbounded;
  double to = unbounded;
  constexpr bool contains(double v) const { return num::ge(v, from) && num::le(v, to); }
};
constexpr Interval from(double v) { return {.from = v}; }
constexpr Interval below(double v) { return {.to = v}; }

struct Region {
  Interval deep{};                 // m past the halfway line; 55 is the attacked goal line
  Interval aside{};                // m to the left or right of the goal's centre
  Interval across{};               // m to the right of the goal's centre; negative on the left
  bool narrowsTowardGoal = false;  // leaves out places less than 30 degrees from the goal line
  static constexpr double tan30 = 0.577;

  constexpr bool operator()(Vec2 p, int sign) const {
    const double right = p.x * -sign, depth = p.y * -sign, sideways = right < 0 ? -right : right;
    return deep.contains(depth) && aside.contains(sideways) && across.contains(right) &&
           (!narrowsTowardGoal || num::le(tan30 * sideways + depth - halfLength, 0));
  }
};

// clang-format off
// Set pieces and fouls
inline constexpr Region isInCenterDirectFreeKickArea  {.deep = {22.5, 38.5}, .aside = below(20.16)};
inline constexpr Region isInWingDirectFreeKickArea    {.deep = from(35),     .aside = from(20.16)};
inline constexpr Region isInPenaltyArea               {.deep = from(38.5),   .aside = below(20.16)};

// Goalkeepers
inline constexpr Region isInNormalGkArea              {.deep = from(44),     .aside = below(9)};
inline constexpr Region isInGkHighInterceptArea       {.deep = from(40.5),   .aside = below(20.16)};

// Large areas of the pitch
inline constexpr Region isInEnemyArea                 {.deep = from(0)};
inline constexpr Region isInFrontCourtArea            {.deep = from(25)};
inline constexpr Region isInBackCourtArea             {.deep = below(-10)};
inline constexpr Region isInLeftCourtArea             {.across = below(0)};
inline constexpr Region isInRightCourtArea            {.across = from(0)};

// Shots
inline constexpr Region isInForceShootArea            {.deep = from(38.5),   .aside = below(12.5), .narrowsTowardGoal = true};
inline constexpr Region isInSideForwardForceShootArea {.deep = from(33),     .aside = below(16.5), .narrowsTowardGoal = true};
inline constexpr Region isInThroughBallForceShootArea {.deep = from(35),     .aside = below(16),   .narrowsTowardGoal = true};
inline constexpr Region isInHeavyGunnerArea           {.deep = {20, 38.5},   .aside = below(21)};
inline constexpr Region isInVolleyShootArea           {.deep = {34, 44},     .aside = below(14)};
inline constexpr Region isInHeaderArea                {.deep = from(42),     .aside = below(9)};

// Passes and catches
inline constexpr Region isInCatchPassArea             {.deep = from(-10)};
inline constexpr Region isInLargeStepDribbleCatchArea {.deep = {-15, 40}};
inline constexpr Region isInHighSpeedPassArea         {.deep = from(25),     .aside = below(27.5)};
inline constexpr Region isInShortPassArea             {.deep = {-10, 30}};
inline constexpr Region isInRollingArea               {.deep = below(15)};
inline constexpr Region isInThroughBallArea           {.deep = {10, 35},     .aside = below(20)};
inline constexpr Region isInOverHeadBallArea          {.deep = {-10, 10}};
inline constexpr Region isInSideOverHeadBallArea      {.deep = {-5, 15}};
inline constexpr Region isInCrossLowArea              {.deep = from(35),     .aside = from(20)};
inline constexpr Region isInCrossLowReceiveArea       {.deep = {35, 50},     .aside = below(15)};
inline constexpr Region isInSideReceiveArea           {.deep = from(30),     .aside = from(21)};
inline constexpr Region isInSideForwardReceiveArea    {.deep = from(15)};
inline constexpr Region isInSideMidFieldReceiveArea   {.deep = from(10)};

// Runs and dribbles
inline constexpr Region isInForceCounterAttackArea    {.deep = from(15)};
inline constexpr Region isInFillInArea                {.deep = from(15)};
inline constexpr Region isInCuttingOrToCornerArea     {.deep = from(25)};
inline constexpr Region isInOffTheBallArea            {.deep = from(30),     .aside = from(20)};
inline constexpr Region isInLeftRunningForwardArea    {.deep = {-25, 40},    .across = {-37, -20}};
inline constexpr Region isInCenterRunningForwardArea  {.deep = {0, 40},      .aside = below(20)};
inline constexpr Region isInRightRunningForwardArea   {.deep = {-25, 40},    .across = {20, 37}};
inline constexpr Region isInMetronomeArea             {.deep = {-25, 35}};

// The areas in which the user may choose an athlete's next action
inline constexpr Region isInManualOperateArea           {.deep = from(5)};
inline constexpr Region isInFirstEnterManualOperateArea {.deep = from(10)};
// clang-format on

constexpr bool isInDivingArea(Vec2 p, int sign) {
  return isInPenaltyArea(p, sign) || isInCenterDirectFreeKickArea(p, sign) ||
         isInWingDirectFreeKickArea(p, sign);
}

constexpr bool isInDribbleAdjustArea(Vec2 p) { return Interval{-15, 15}.contains(p.y); }

}  // namespace emulator::field
