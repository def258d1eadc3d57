// Reports a match to analytics.
#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

void reportMatch(const MatchInfoModel& info, const Value& sentStatistics, const Value& result);

}  // namespace club::match
