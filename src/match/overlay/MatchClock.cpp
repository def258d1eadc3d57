#include "match/overlay/MatchClock.h"

#include <array>
#include <cstdio>

namespace club::match {
namespace {

constexpr int clockSecondsPerSimulatedSecond = 30;

// Indexed by `MatchStage`
constexpr std::array<TimeRange, 7> periods{
    {{0, 0}, {0, 90}, {90, 180}, {180, 210}, {210, 240}, {240, 240}, {240, 240}}};

}  // namespace

std::string formatTime(double simulatedSeconds) {
  const int clockTime = static_cast<int>(simulatedSeconds * clockSecondsPerSimulatedSecond);
  char text[32];
  std::snprintf(text, sizeof text, "%02d : %02d", clockTime / 60, clockTime % 60);
  return text;
}

std::string formatTimeForPanel(double simulatedSeconds) {
  const std::string clock = formatTime(simulatedSeconds);
  return clock.substr(0, clock.find(' ')) + "'";
}

TimeRange timeRangeOf(playback::MatchStage stage) { return periods.at(static_cast<size_t>(stage)); }

}  // namespace club::match
