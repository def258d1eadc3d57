#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

// With the statistics as they were sent, and what the server has answered.
void reportMatch(const MatchInfoModel& info, const Value& sent, const Value& result);

}  // namespace club::match
