// Rules and limits of cards and game modes, shared by client and server
#pragma once

#include <algorithm>
#include <cstddef>

#include "libs/Durations.h"

namespace club {

// ---- Cards ----

inline constexpr int levelsUnlockedPerUpgrade = 10;
inline constexpr int upgradesNeededForSkillTraining = 2, upgradesNeededForAttributeTraining = 3;

inline constexpr int upgradesNeededForFirstAscension = 4, ascensionsWithoutExtraUpgrades = 2;
constexpr int upgradesNeededForAscension(int ascensions) {
  return upgradesNeededForFirstAscension + std::max(0, ascensions - ascensionsWithoutExtraUpgrades);
}

// A rebirth uses up another copy of the card.
struct RebirthCopyRule {
  int minUpgrades, maxAscensions;

  constexpr bool hasEnoughUpgrades(double upgrades) const { return upgrades >= minUpgrades; }
  constexpr bool allowsAscensions(double ascensions) const { return ascensions <= maxAscensions; }
};
// `ascensions` is the number of rebirths that the card already has.
constexpr RebirthCopyRule copyForNextRebirth(int ascensions) {
  const bool isFirst = ascensions == 0;
  return {.minUpgrades = isFirst ? 0 : upgradesNeededForAscension(ascensions + 1),
          .maxAscensions = ascensions};
}

// Cards that are sold, exchanged or used up must not wear badges or stickers.
constexpr bool canGiveAway(size_t badgeCount, size_t stickerCount) { return badgeCount + stickerCount == 0; }

constexpr int maxMedalCount(int quality) { return std::clamp(quality - 2, 0, 5); }

// Added to the attributes of the card's chemistry partners
constexpr double partnerBonus(double upgrades, double ascensions) { return 3 * upgrades + 6 * ascensions; }

// Applies both losses, one after the other. 1% of the power always remains.
constexpr double powerLossPercent(bool isInPosition, double specialEventLoss) {
  const double positionLoss = isInPosition ? 0 : 50;
  return std::min(positionLoss + specialEventLoss - positionLoss * specialEventLoss / 100, 99.0);
}

// ---- Shared by several features ----

inline constexpr int energyCap = 120;  // energy refills by itself up to this amount
inline constexpr int energyPerPurchase = 60;

// From this VIP level on, diamonds bought with real money also earn honour diamonds.
inline constexpr int honourStoreVipLevel = 14, purchasedDiamondsPerHonourDiamond = 10;

inline constexpr int maxPurchaseQuantity = 999;

inline constexpr size_t maxClubNameLength = 24;    // in characters; also for names of guilds and managers
inline constexpr size_t maxMessageLength = 1'000;  // in characters; of a chat message

// ---- Features ----

namespace activities {
// The first rewards for all managers' purchases are for everybody, and the others are for VIPs.
inline constexpr int serverPayRewardsForEverybody = 8;
}  // namespace activities

namespace arena {
struct Tournament {
  int number;
  const char *key, *medalCurrency;
  int maxCardQuality;
};
inline constexpr Tournament tournaments[] = {{1, "silver", "silverM", 3},
                                             {2, "gold", "goldenM", 4},
                                             {3, "black", "blackM", 5},
                                             {4, "platinum", "platinumM", 7}};
}  // namespace arena

namespace bets {
inline constexpr double stakeUnit = 1'000'000;
inline constexpr int resultCount = 3;
inline constexpr int matchDuration = 105 * secondsPerMinute;
}  // namespace bets

namespace draw {
inline constexpr int stepCount = 3;  // of the offers in the table `GachaStepUp`
}

namespace escorts {
inline constexpr int bestSponsorLevel = 5, maxToursOnMap = 6;
}

namespace friends {
inline constexpr int maxSearchResults = 30, giftsPerDay = 30;
}

namespace grounds {
// The server's names for the kinds of matches for which the player selects the grass and the weather
inline constexpr const char* adjustableMatchKinds[] = {"Arena", "Ladder", "Transport",
                                                       "Peak1", "Peak2",  "Peak3"};
}  // namespace grounds

namespace guild {
inline constexpr int maxMembers = 40;
// For guild challenges
inline constexpr int difficultyCount = 7, starsNeededForSweep = 3, challengeEnergy = 10;
inline constexpr int redPacketCount = 5;  // for the sign-ins of a day
}  // namespace guild

namespace guildWar {
inline constexpr int warLevelCount = 7, roundCount = 6, guardPostCount = 13;
inline constexpr int wonAttacksPerCapture = 2, capturesToWin = 7;
}  // namespace guildWar

namespace ladder {
inline constexpr int rewardPayoutsPerDay = 12;
}

namespace league {
inline constexpr int clubsPerLeague = 8, topLevel = 10;
inline constexpr int maxFreeMatches = 4, freeMatchInterval = 6 * secondsPerHour;
}  // namespace league

namespace peak {
inline constexpr int teamCount = 3;
}

namespace story {
inline constexpr int dailyAttemptsPerStage = 20, maxStarsPerStage = 3, starsNeededForSweep = 3;
}

namespace training {
inline constexpr double neverStolen = 1000;  // the result in seconds if the trainee doesn't win the ball
}

namespace transfer {
inline constexpr size_t marketSlotCount = 15;
inline constexpr int maxFreeRefreshes = 3;
}  // namespace transfer

namespace wheel {
inline constexpr int prizeCount = 12, storeRefreshesPerDay = 10;
}

}  // namespace club
