// Finds the points to which an athlete can pass, and checks whether the receiver arrives in time.
#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

struct CandidatePoint {
  bool isLeadPass = false;
  Vec2 targetPosition{};

  bool operator==(const CandidatePoint&) const = default;
};
using CandidatePoints = FixedVec<CandidatePoint, 40>;

enum class Aim : std::uint8_t { None, ThroughBall, Goal };

CandidatePoints getCandidateTargetPositionsForOneAthlete(const Athlete& passer, const Athlete& receiver,
                                                         Aim aim = Aim::None);
double maxTargetDistanceFrom(const Athlete& receiver);

inline constexpr double pitchEdgeMargin = 1;
inline constexpr double maxDistanceFromHalfwayLine = 50;  // m
inline constexpr double minCrossDistance = 15;            // m
// In metres. An opponent may be this much closer to the target than the receiver is. Opponents within this
// distance of the receiver block a narrower range of directions.
inline constexpr double leadPassDefenseDistance = 3;
inline constexpr double goalkeeperClaimRadius = 9;  // m

constexpr double maxPassSpeed(PassType type, bool isInterception) {  // m/s on arrival
  if (type == PassType::Ground) return isInterception ? 25 : 20;
  return isInterception ? 30 : 28;
}

bool isRunningForward(const Athlete& athlete);

Time timeUntilKick(const Athlete& passer);
// Returns how much earlier than the ball the receiver must arrive.
Time catchLead(const Athlete& passer, Vec2 target, PassType type);

Time flightTime(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type);
bool meetsBall(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type,
               Time untilKick, Time flight);

}  // namespace emulator
