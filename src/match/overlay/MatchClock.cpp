#include "match/overlay/MatchClock.h"

#include <array>

#include "libs/Text.h"

namespace club::match {
namespace {

// Indexed by `MatchStage`
constexpr std::array<TimeRange, 7> periods{
    {{0, 0}, {0, 90}, {90, 180}, {180, 210}, {210, 240}, {240, 240}, {240, 240}}};

int clockSecondsAt(double simulatedSeconds) {
  return static_cast<int>(simulatedSeconds * 60 / playback::simulatedSecondsPerMinute);
}

}  // namespace

std::string formatTime(double simulatedSeconds) {
  const int clockSeconds = clockSecondsAt(simulatedSeconds);
  return format("%02d : %02d", clockSeconds / 60, clockSeconds % 60);
}

std::string formatDuration(double simulatedSeconds) {
  const int clockSeconds = clockSecondsAt(simulatedSeconds);
  return format("%d:%02d", clockSeconds / 60, clockSeconds % 60);
}

std::string formatTimeForPanel(double simulatedSeconds) {
  return format("%02d'", minuteAt(simulatedSeconds));
}

int minuteAt(double simulatedSeconds) { return clockSecondsAt(simulatedSeconds) / 60; }

TimeRange timeRangeOf(playback::MatchStage stage) { return periods.at(static_cast<size_t>(stage)); }

}  // namespace club::match
