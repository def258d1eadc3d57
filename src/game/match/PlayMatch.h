// Plays a match that the server has sent:
//
//   const Value result = co_await playMatch(accepted.val, {.stage = stage.id});
//   co_await playMatch(begun.val, {.playerLineUps = teams.data});  // a mode with its own line-ups
//
// The result is the server's reply with an `outcome`: 1 for a win, 0 for a draw, -1 for a defeat. It is absent if
// the match couldn't be played or submitted.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club {
class VmButton;
}

namespace club::match {

Task<Value> playMatch(Value record, MatchContext context = {});

// `version` is the version of the simulator that played the match.
Task<> replay(Value record, Value version);
Task<> replay(Request request, Value version);
bool canReplay(const Value& version);
void setUpReplayButton(VmButton& button, Node& expired, const Value& version,
                       std::function<Request()> makeRequest);

Task<> playDemoMatch();

// Implemented in `src/match`, which `src/game` can't include.
struct MatchLauncher : SharedObject {
  static constexpr const char* path = "match/coregame/MatchLoader";
  virtual Task<Value> play(Value record, MatchContext context) = 0;
  virtual Task<> replay(Value record, Value version) = 0;
};
inline constexpr Route<void()> DemoMatch{"ui/demoMatch/DemoMatchManager"};

}  // namespace club::match
