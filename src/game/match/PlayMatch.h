// Plays a match. A mode requests the match from the server, and then calls:
//
//   const Value result = co_await playMatch(accepted.val, {.stage = stage.id});
//   co_await playMatch(begun.val, {.lineUps = teams.data});  // a mode with its own line-ups
//
// Afterwards the player is back on the screen where he started, which may have been created again. From then
// on the task ends when he leaves this screen. So grant the rewards first, and show them afterwards. The
// result is the server's reply; it is absent if nothing was submitted.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club {
class VmButton;
}

namespace club::match {

Task<Value> playMatch(Value record, About about = {});

// Shows a stored match from its record and the simulator's version that played it. If this client can't
// replay the match exactly, the player gets a message and stays on his screen.
Task<> replay(Value record, Value version);
Task<> replay(Request stored, Value version);  // requests the match first
bool canReplay(const Value& version);
// For a row in a list: the button replays the match. If this client can't do that, `expired` is shown
// instead.
void offerReplay(VmButton& button, Node& expired, const Value& version, std::function<Request()> stored);

// The first match of a new player, which is scripted. It ends with the request that creates his club.
Task<> playDemoMatch();

// The module that shows matches is in the higher layer `src/match`, so it is called through this interface.
struct MatchPlayer : Shared {
  static constexpr const char* path = "match/coregame/MatchLoader";
  virtual Task<Value> play(Value record, About about) = 0;
  virtual Task<> replay(Value record, Value version) = 0;
};
inline constexpr Way<void()> DemoMatch{"ui/demoMatch/DemoMatchManager"};

}  // namespace club::match
