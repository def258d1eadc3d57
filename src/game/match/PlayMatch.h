// Plays a match. A mode requests the match from the server, and then calls:
//
//   const Value result = co_await playMatch(accepted.val, {.stage = stage.id});
//   co_await playMatch(begun.val, {.lineUps = teams.data});  // a mode with its own line-ups
//
// After the match, the player is back on the screen that started the match. This screen may have been created
// again. The task now ends when the player leaves this screen, so grant the rewards before you show them. The
// result is the server's reply, or absent if no result was submitted.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club {
class VmButton;
}

namespace club::match {

Task<Value> playMatch(Value record, About about = {});

// Replays a stored match. `version` is the version of the simulator that played the match. If this client
// can't replay the match exactly, the player gets a message and stays on the current screen.
Task<> replay(Value record, Value version);
Task<> replay(Request stored, Value version);  // requests the match first
bool canReplay(const Value& version);
// For a row in a list: the button replays the match. If this client can't replay the match, `expired` is
// shown instead of the button.
void offerReplay(VmButton& button, Node& expired, const Value& version, std::function<Request()> stored);

// Plays the first match of a new player, which is scripted.
Task<> playDemoMatch();

// Plays matches. The implementation is in the higher layer `src/match`, so this layer calls it through an
// interface.
struct MatchPlayer : Shared {
  static constexpr const char* path = "match/coregame/MatchLoader";
  virtual Task<Value> play(Value record, About about) = 0;
  virtual Task<> replay(Value record, Value version) = 0;
};
inline constexpr Route<void()> DemoMatch{"ui/demoMatch/DemoMatchManager"};

}  // namespace club::match
