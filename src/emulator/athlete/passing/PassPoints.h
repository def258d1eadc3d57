// Finds the points at which a team-mate can receive a pass, and checks whether he arrives in time.
#pragma once

#include "emulator/libs/SmallVec.h"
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
using CandidatePoints = SmallVec<CandidatePoint, 40>;

enum class Aim : std::uint8_t { None, ThroughBall, Goal };

CandidatePoints getCandidateTargetPositionsForOneAthlete(const Athlete& passer, const Athlete& receiver,
                                                         Aim aim = Aim::None);
double farthestPoint(const Athlete& receiver);  // m from him, without a target

inline constexpr double targetMargin = 1;       // m inside the pitch
inline constexpr double maxTargetDepth = 50;    // m from the halfway line
inline constexpr double minCrossDistance = 15;  // m
// m; an opponent who is this close to the receiver blocks his way, and an opponent who is this much closer to
// the point prevents the pass
inline constexpr double leadPassDefenseDistance = 3;
// m; the opposing goalkeeper wins balls within this distance if he arrives first
inline constexpr double goalkeeperReach = 9;

bool isRunningForward(const Athlete& athlete);

// The time until the kick, which is the same for all points
Time timeUntilKick(const Athlete& passer);
// The time by which the receiver must arrive before the ball
Time catchLead(const Athlete& passer, Vec2 target, PassType type);

Time flightTime(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type);
bool arrivesInTime(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type,
                   Time untilKick, Time flight);

}  // namespace emulator
