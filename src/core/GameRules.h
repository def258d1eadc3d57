// Rules that the client and the server share: the client offers only actions that the rules allow, and the
// server refuses all other actions. Rules of a feature are in its namespace. Prices are in Prices.h.
#pragma once

#include <algorithm>
#include <cstddef>

#include "libs/Durations.h"

namespace club {

// ---- Cards ----

inline constexpr int levelsPerUpgrade = 10;
// Number of upgrades that a card needs before its skills or its attributes can be trained
inline constexpr int upgradesForSkillTraining = 2, upgradesForAttributeTraining = 3;

// The first two rebirths need the same number of upgrades.
inline constexpr int upgradesForFirstAscension = 4, ascensionsWithSameUpgrades = 2;
constexpr int getNeedUpgradeLevelByAscendTimes(int ascensions) {
  return upgradesForFirstAscension + std::max(0, ascensions - ascensionsWithSameUpgrades);
}

constexpr int maxMedalCount(int quality) { return std::clamp(quality - 2, 0, 5); }

// Returns the loss of power, in per cent, of a footballer who plays out of position or doesn't suit the
// match.
constexpr double powerLossPercent(bool isInPosition, double matchLoss) {
  const double positionLoss = isInPosition ? 0 : 50;
  return std::min(positionLoss + matchLoss - positionLoss * matchLoss / 100, 99.0);
}

// ---- Shared by several features ----

// Limit for a single purchase of goods that are on sale without a limit
inline constexpr int maxPurchaseCount = 999;

// ---- Features ----

namespace bets {
inline constexpr double unit = 1'000'000;
inline constexpr int resultCount = 3;  // a home win, a draw, an away win
inline constexpr int matchDuration = 105 * secondsPerMinute;
}  // namespace bets

namespace escorts {
inline constexpr int bestSponsorLevel = 5, tourCountOnMap = 6;
}

namespace friends {
inline constexpr int maxSearchResults = 30;  // when searching by name
}

namespace guild {
inline constexpr int difficultyCount = 7, starsForSweep = 3;  // for guild challenges
inline constexpr int signInPacketCount = 5;  // red packets with rewards for the guild's daily sign-in
}  // namespace guild

namespace guildWar {
inline constexpr int levelCount = 7, roundCount = 6, postCount = 13;
inline constexpr int seizuresPerCapture = 2, capturesToWin = 7;
}  // namespace guildWar

namespace ladder {
inline constexpr int rewardPaymentsPerDay = 12;
}

namespace league {
inline constexpr int clubs = 8, topLevel = 10;
inline constexpr int maxFreeMatches = 4, freeMatchInterval = 6 * secondsPerHour;
}  // namespace league

namespace peak {
inline constexpr int teams = 3;
}

namespace story {
inline constexpr int attemptsPerDay = 20, starsForSweep = 3;  // for each stage
}

namespace transfer {
inline constexpr size_t slots = 15;
inline constexpr int maxFreeRefreshes = 3;  // the player gets new free refreshes over time, up to this number
}  // namespace transfer

namespace wheel {
inline constexpr int slots = 12, renewalsPerDay = 10;
}

}  // namespace club
