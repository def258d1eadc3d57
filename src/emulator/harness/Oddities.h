// Counts unrealistic events in a match, such as overlapping athletes and overly fast passes.
#pragma once

#include <array>
#include <cmath>
#include <cstddef>

#include "emulator/libs/Time.h"
#include "emulator/state/Match.h"

namespace emulator {

struct OddityCounts {
  int longCarries = 0;
  int overlappingTeammates = 0;
  int spins = 0;
  int overlyFastPasses = 0;
};

class OddityDetector {
 public:
  void look(const Match& match) {
    if (match.state != MatchState::NormalPlayOn) passStartedAt_ = 0;
    watchPass(match.ball, match.currentTime);
    if (match.isFrozen || match.ballOutOfField) {
      openPlay_ = {};
      return;
    }
    watchCarrier(match.ball.owner);
    for (const Team* team : {&match.playerTeam, &match.opponentTeam}) {
      for (const Athlete* athlete : team->athletes) {
        watchTurning(*athlete);
        for (const Athlete* other : team->athletes) watchPair(*athlete, *other);
      }
    }
  }

  const OddityCounts& counts() const { return counts_; }

 private:
  static constexpr Time longCarryTime = 8_s, overlapTime = 1_s, spinWindow = 3_s;
  static constexpr double overlapDistance = 0.5;    // m
  static constexpr double spinAngle = 3 * num::pi;  // one and a half turns
  static constexpr double maxPassSpeed = 35;        // m/s
  static constexpr std::size_t athleteCount = 2 * teamSize;

  static std::size_t slot(const Athlete& athlete) { return static_cast<std::size_t>(athlete.onfieldId - 1); }

  void watchCarrier(const Athlete* carrier) {
    openPlay_.carryDuration = carrier && carrier == openPlay_.carrier ? openPlay_.carryDuration + 1 : 0;
    openPlay_.carrier = carrier;
    counts_.longCarries += openPlay_.carryDuration == longCarryTime;
  }

  void watchPair(const Athlete& athlete, const Athlete& other) {
    if (slot(other) <= slot(athlete)) return;
    // An athlete has no status while he controls the ball, or if his clip can't be interrupted.
    const bool neitherHasMoveStatus =
        athlete.moveStatus == MoveStatus::None && other.moveStatus == MoveStatus::None;
    Time& together = openPlay_.together[slot(athlete)][slot(other)];
    together = !neitherHasMoveStatus && isCloserThan(athlete.position, other.position, overlapDistance)
                   ? together + 1
                   : 0;
    counts_.overlappingTeammates += together == overlapTime;
  }

  void watchTurning(const Athlete& athlete) {
    Turning& turning = openPlay_.turning[slot(athlete)];
    const double turn = turning.facing == Vec2{} ? 0 : sangle(turning.facing, athlete.bodyDirection);
    turning.facing = athlete.bodyDirection;
    double& oldest = turning.turns[turning.oldestIndex];
    turning.oldestIndex = (turning.oldestIndex + 1) % turning.turns.size();
    turning.sum += turn - oldest;
    oldest = turn;
    if (athlete.hasBall || std::abs(turning.sum) < spinAngle) return;
    ++counts_.spins;
    turning = {};
  }

  void watchPass(const Ball& ball, Time now) {
    if (ball.output == BallOutput::Silent || ball.output == BallOutput::None) return;
    if (passStartedAt_ > 0 && now > passStartedAt_)
      counts_.overlyFastPasses +=
          dist(passStartPosition_, ball.position) / seconds(now - passStartedAt_) > maxPassSpeed;
    const bool isPass = ball.output == BallOutput::PassGround || ball.output == BallOutput::PassHigh;
    passStartedAt_ = isPass ? now : 0;
    passStartPosition_ = ball.position;
  }

  struct Turning {
    Vec2 facing{};
    std::array<double, static_cast<std::size_t>(spinWindow)> turns{};
    std::size_t oldestIndex = 0;
    double sum = 0;
  };
  struct OpenPlayState {
    const Athlete* carrier = nullptr;
    Time carryDuration = 0;
    std::array<std::array<Time, athleteCount>, athleteCount> together{};
    std::array<Turning, athleteCount> turning{};
  } openPlay_;
  Vec2 passStartPosition_{};
  Time passStartedAt_ = 0;
  OddityCounts counts_;
};

}  // namespace emulator
