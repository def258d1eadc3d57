// Rules that both sides go by: the client offers what they allow, and the server refuses the rest. Those of a
// feature stand in its namespace. What things cost is in Prices.h.
#pragma once

#include <algorithm>
#include <cstddef>

#include "libs/Durations.h"

namespace club {

// ---- Cards ----

inline constexpr int levelsAnUpgrade = 10;
inline constexpr int upgradesToPractise = 2, upgradesToTrain = 3;  // skills in mini-games, and attributes

// The first two ascends take the same.
inline constexpr int upgradesToAscend = 4, ascendsAtFirst = 2;
constexpr int getNeedUpgradeLevelByAscendTimes(int ascends) {
  return upgradesToAscend + std::max(0, ascends - ascendsAtFirst);
}

constexpr int mostMedals(int quality) { return std::clamp(quality - 2, 0, 5); }

// By how many percent somebody counts less who isn't at a place of his, or doesn't suit the match
constexpr double powerDiscount(bool isAtHisPlace, double forMatch) {
  const double forPlace = isAtHisPlace ? 0 : 50;
  return std::min(forPlace + forMatch - forPlace * forMatch / 100, 99.0);
}

// ---- What several features share ----

inline constexpr int mostAtOnce = 999;  // of what is on sale without a limit

// ---- Features ----

namespace bets {
inline constexpr double unit = 1'000'000;
inline constexpr int matchLasts = 105 * aMinute;
}  // namespace bets

namespace escorts {
inline constexpr int bestSponsor = 5, toursOnMap = 6;
}

namespace friends {
inline constexpr int mostFound = 30;  // by a name
}

namespace guild {
inline constexpr int difficulties = 7, starsToSweep = 3;  // of its challenges
inline constexpr int packets = 5;                         // for signing in
}  // namespace guild

namespace guildWar {
inline constexpr int levels = 7, rounds = 6, posts = 13;
inline constexpr int seizuresToCapture = 2, capturesToWin = 7;
}  // namespace guildWar

namespace ladder {
inline constexpr int paymentsADay = 12;
}

namespace league {
inline constexpr int clubs = 8, topLevel = 10;
inline constexpr int mostFreeMatches = 4, untilFreeMatch = 6 * anHour;
}  // namespace league

namespace peak {
inline constexpr int teams = 3;
}

namespace story {
inline constexpr int triesADay = 20, starsToRush = 3;  // of a stage
}

namespace transfer {
inline constexpr size_t slots = 15;
inline constexpr int freeRefreshes = 3;  // that come back by themselves
}  // namespace transfer

namespace wheel {
inline constexpr int slots = 12, renewalsADay = 10;
}

}  // namespace club
