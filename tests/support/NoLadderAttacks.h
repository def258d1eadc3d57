// Moves the player to the last rank on the ladder, where nobody attacks him. So the server has no matches to
// simulate while many days pass.
#pragma once

#include "trial/Managers.h"
#include "trial/TrialClub.h"
#include "trial/rank/Ranking.h"

namespace club {

inline void preventLadderAttacks(const TrialClub& club) {
  const Value ranking = club.modeState("ladder")["order"];
  swapRanks(ranking, rankOf(ranking, club.info["_id"]), managerCount + 1);
}

}  // namespace club
