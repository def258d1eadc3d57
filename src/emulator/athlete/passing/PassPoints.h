// Where a team-mate could take a pass, and whether he gets there in time.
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
double farthestPoint(const Athlete& receiver);  // m from him, without an aim

inline constexpr double targetMargin = 1;       // m inside the pitch
inline constexpr double maxTargetDepth = 50;    // m from the halfway line
inline constexpr double minCrossDistance = 15;  // m
// An opponent this close to the receiver blocks his way, and one so much nearer to the point spoils it, m.
inline constexpr double leadPassDefenseDistance = 3;
// A ball this near to the opponents' goalkeeper is his when he is there first, m.
inline constexpr double goalkeeperReach = 9;

bool isRunningForward(const Athlete& athlete);

// The passer's part in the timing, the same for all points that he weighs.
Time timeUntilKick(const Athlete& passer);
// How long before the ball the catcher must be in place.
Time catchLead(const Athlete& passer, Vec2 target, PassType type);

Time flightTime(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type);
bool arrivesInTime(const Athlete& passer, const Athlete& receiver, const CandidatePoint& point, PassType type,
                   Time untilKick, Time flight);

}  // namespace emulator
