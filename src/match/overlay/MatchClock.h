// Converts simulated seconds to the time that the match clock shows.
#pragma once

#include <string>

#include "playback/MatchFrame.h"

namespace club::match {

std::string formatTime(double simulatedSeconds);          // "22 : 30"
std::string formatTimeForPanel(double simulatedSeconds);  // "22'"
std::string formatDuration(double simulatedSeconds);      // "3:00"
int minuteAt(double simulatedSeconds);

struct TimeRange {
  double start, end;  // in simulated seconds
};
TimeRange timeRangeOf(playback::MatchStage stage);

}  // namespace club::match
