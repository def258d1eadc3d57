// The one way into a match. A mode asks the server for one, and then:
//
//   const Value result = co_await playMatch(accepted.val, {.stage = stage.id});
//
// By then the player is back on the screen from which he started, which may have been built anew: let the
// task that waits belong to no screen. The result is the server's answer, absent when nothing was submitted.
#pragma once

#include "host/Task.h"
#include "ui/match/MatchInfoModel.h"

namespace club::match {

Task<Value> playMatch(Value record, About about = {});
void setScreenAside();  // it comes back after the match

// Shows a stored match from its record and the version of the simulator that played it, as the server has
// them. One that can't be played the same again is refused, and the player stays where he is.
Task<> replay(Value record, Value version);

}  // namespace club::match
