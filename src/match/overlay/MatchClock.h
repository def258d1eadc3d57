// The clock that players see. Each second of the simulation is half a minute on this clock.
#pragma once

#include <string>

#include "playback/MatchFrame.h"

namespace club::match {

std::string formatTime(double simulatedSeconds);          // "22 : 30"
std::string formatTimeForPanel(double simulatedSeconds);  // "22'"

struct Period {
  double start, end;  // in seconds of the simulation
};
Period periodOf(playback::MatchStage stage);

}  // namespace club::match
