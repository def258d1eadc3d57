// How ranks in the world-boss event increase a manager's share of the diamond pool
#pragma once

#include "libs/Value.h"

namespace club::worldBoss {

inline constexpr const char *managerMultiplierTable = "WorldBossSingleRank",
                            *serverMultiplierTable = "WorldBossSeverRank";

// The tables group ranks into bands. The last band has no end (`rankDown` is 0), and also applies without a rank.
inline double multiplierPercent(const Value& table, const Value& rank) {
  double lastBandPercent = 0;
  for (const auto& [id, band] : table.entries()) {
    const double percent = band["rankScore"].num(), lastRank = band["rankDown"].num();
    if (band["rankTop"].num() <= rank.num() && rank.num() <= lastRank) return percent;
    if (lastRank == 0) lastBandPercent = percent;
  }
  return lastBandPercent;
}

}  // namespace club::worldBoss
