// Creates sample matches in different game modes, to measure their difficulty.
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

struct MatchSource {
  const char* name;
  std::vector<Value> (*matches)(Manager& manager);
};
std::span<const MatchSource> matchSources();

}  // namespace club
