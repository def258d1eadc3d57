#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

// Reports the match to analytics. Also logs whether the server's `result` has the same statistics as the
// client sent.
void reportMatch(const MatchInfoModel& info, const Value& sentStatistics, const Value& result);

}  // namespace club::match
