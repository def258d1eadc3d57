#pragma once

#include "game/match/MatchInfoModel.h"

namespace club::match {

// `sent`: the statistics that the client has sent; `result`: the server's reply
void reportMatch(const MatchInfoModel& info, const Value& sent, const Value& result);

}  // namespace club::match
