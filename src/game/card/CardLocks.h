// Why a card may be neither sold nor spent: it plays in some line-up, or its owner has locked it.
//
//   const CardLock lock = getLockState(card);
//   starterMark->show(lock == CardLock::Starter);
//   lockText->set(lockReason(lock));                       // "" for a card without one
#pragma once

#include <string>

#include "game/card/CardModel.h"

namespace club {

// The first reason that holds, in this order. Starters and bench are those of the line-up in use, unless the
// card was made for another.
enum class CardLock {
  None,
  Starter,
  Bench,
  Player,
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

// Single ones, by the bits of `LockType` (core/AccountConstants.h), as `LockType::arenas[0].starter`
bool isLocked(const CardModel& card, uint64_t bits);
bool isInPlayingLock(const CardModel& card);     // starts in the line-up in use
bool isInPlayingRepLock(const CardModel& card);  // has a place on its bench

bool isNotAllowSell(const CardModel& card);  // some places on a bench don't forbid it

}  // namespace club
