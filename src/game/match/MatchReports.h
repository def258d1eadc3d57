#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

// `sentStatistics` holds the client's statistics, and `result` is the server's reply.
void reportMatch(const MatchInfoModel& info, const Value& sentStatistics, const Value& result);

}  // namespace club::match
