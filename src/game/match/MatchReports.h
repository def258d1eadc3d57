#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

// Reports a finished match. `sent` contains the statistics that the client has sent, and `result` is the
// server's reply.
void reportMatch(const MatchInfoModel& info, const Value& sent, const Value& result);

}  // namespace club::match
