// Finds the reason why a card is locked, such as its place in a line-up.
//
//   const CardLock lock = getLockState(card);
//   starterMark->show(lock == CardLock::Starter);
//   lockText->set(lockReason(lock));  // "" for an unlocked card
#pragma once

#include <string>

#include "game/card/CardModel.h"

namespace club {

enum class CardLock {
  None,
  Starter,
  Bench,
  Player,  // locked by the player
  Peak,
  PeakBench,
  Silver,
  SilverBench,
  Gold,
  GoldBench,
  BlackGold,
  BlackGoldBench,
  Platinum,
  PlatinumBench,
  SpecialEvents,
  SpecialEventsBench,
  OtherTeam,
};
CardLock getLockState(const CardModel& card);
std::string lockReason(CardLock lock);

// `lockBits` are bits of `LockType`, such as `LockType::arenaLocks[0].starter`.
bool isLocked(const CardModel& card, uint64_t lockBits);
bool isLockedAsStarter(const CardModel& card);
bool isLockedAsSubstitute(const CardModel& card);

bool isNotForSale(const CardModel& card);
// A card that wears badges or stickers can't be sold, exchanged or used up. Returns the text that explains this, or "".
std::string reasonAgainstGivingAway(const CardModel& card, const char* badgeText, const char* stickerText);

}  // namespace club
