#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

// Reports a match to analytics.
void reportMatch(const MatchInfoModel& info, const Value& sentStatistics, const Value& result);

}  // namespace club::match
