// Rules that both sides go by: the client offers what they allow, and the server refuses the rest. Those of a
// feature stand in its namespace. What things cost is in Prices.h.
#pragma once

#include <algorithm>
#include <cstddef>

#include "libs/Durations.h"

namespace club {

// ---- Cards ----

inline constexpr int levelsPerUpgrade = 10;
inline constexpr int upgradesForSkillTraining = 2,
                     upgradesForAttributeTraining = 3;  // skills in mini-games, and attributes

// The first two ascends take the same.
inline constexpr int upgradesForFirstAscend = 4, ascendsAtFirstPrice = 2;
constexpr int getNeedUpgradeLevelByAscendTimes(int ascends) {
  return upgradesForFirstAscend + std::max(0, ascends - ascendsAtFirstPrice);
}

constexpr int maxMedalCount(int quality) { return std::clamp(quality - 2, 0, 5); }

// By how many percent somebody counts less who isn't at a place of his, or doesn't suit the match
constexpr double powerDiscount(bool isInPosition, double forMatch) {
  const double forPlace = isInPosition ? 0 : 50;
  return std::min(forPlace + forMatch - forPlace * forMatch / 100, 99.0);
}

// ---- What several features share ----

inline constexpr int maxPurchaseCount = 999;  // of what is on sale without a limit

// ---- Features ----

namespace bets {
inline constexpr double unit = 1'000'000;
inline constexpr int matchDuration = 105 * secondsPerMinute;
}  // namespace bets

namespace escorts {
inline constexpr int bestSponsorLevel = 5, tourCountOnMap = 6;
}

namespace friends {
inline constexpr int maxSearchResults = 30;  // by a name
}

namespace guild {
inline constexpr int difficultyCount = 7, starsForSweep = 3;  // of its challenges
inline constexpr int packetsPerSignIn = 5;                    // for signing in
}  // namespace guild

namespace guildWar {
inline constexpr int levelCount = 7, roundCount = 6, postCount = 13;
inline constexpr int seizuresPerCapture = 2, capturesToWin = 7;
}  // namespace guildWar

namespace ladder {
inline constexpr int paymentsPerDay = 12;
}

namespace league {
inline constexpr int clubs = 8, topLevel = 10;
inline constexpr int maxFreeMatches = 4, freeMatchInterval = 6 * secondsPerHour;
}  // namespace league

namespace peak {
inline constexpr int teams = 3;
}

namespace story {
inline constexpr int attemptsPerDay = 20, starsForSweep = 3;  // of a stage
}

namespace transfer {
inline constexpr size_t slots = 15;
inline constexpr int maxFreeRefreshes = 3;  // that come back by themselves
}  // namespace transfer

namespace wheel {
inline constexpr int slots = 12, renewalsPerDay = 10;
}

}  // namespace club
