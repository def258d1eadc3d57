// The one way into a match. A mode asks the server for one, and then:
//
//   const Value result = co_await playMatch(accepted.val, {.stage = stage.id});
//   co_await playMatch(begun.val, {.lineUps = teams.data});  // a mode with line-ups of its own
//
// By then the player is back on the screen from which he started, which may have been built anew. From now on
// the task ends when he leaves it, be it for the next match: what he has won is granted first, and then told. The
// result is the server's answer, absent when nothing was submitted.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club {
class VmButton;
}

namespace club::match {

Task<Value> playMatch(Value record, About about = {});

// Shows a stored match from its record and the version of the simulator that played it, as the server has
// them. One that can't be played the same again is refused, and the player stays where he is.
Task<> replay(Value record, Value version);
Task<> replay(Request stored, Value version);  // asks for it first
bool canReplay(const Value& version);
// In a row of a list: the button shows the match again, or `expired` tells that this client can't.
void offerReplay(VmButton& button, Node& expired, const Value& version, std::function<Request()> stored);

// A new player's first match, told scene by scene. It ends with the request that makes him a manager.
Task<> playDemoMatch();

// What shows matches stands above the screens that start them, in `src/match`, and takes these calls.
struct MatchPlayer : Shared {
  static constexpr const char* path = "match/coregame/MatchLoader";
  virtual Task<Value> play(Value record, About about) = 0;
  virtual Task<> replay(Value record, Value version) = 0;
};
inline constexpr Way<void()> DemoMatch{"ui/demoMatch/DemoMatchManager"};

}  // namespace club::match
