// Whom a manager meets: the matches that each mode offers him. For programs and tests that ask whether he can
// win them.
#pragma once

#include <span>
#include <vector>

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

struct Manager {
  TrialClub club;
  GameServer server;

  Manager(int level, int seed);
};

struct RivalMode {
  const char* name;
  std::vector<Value> (*matches)(
      Manager& manager);  // as the client is told of them; empty if none is open to him
};
std::span<const RivalMode> rivalModes();

}  // namespace club
