#pragma once

#include "ui/match/MatchInfoModel.h"

namespace club::match {

void reportMatch(const MatchInfoModel& info, const Value& result);  // as the server has answered it

}  // namespace club::match
