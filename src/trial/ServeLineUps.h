// The line-ups that a player saves. His matches are played with the one in use.
#pragma once

#include "libs/Value.h"

namespace club {

class GameServer;
class SampleAccount;

void serveLineUps(const SampleAccount& account, GameServer& server);
Value lineUpInUse(const SampleAccount& account);

}  // namespace club
