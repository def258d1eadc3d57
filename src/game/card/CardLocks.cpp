#include "game/card/CardLocks.h"

#include <cstdint>

#include "core/Lang.h"
#include "game/card/CardMedals.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"

namespace club {
namespace {

constexpr const char* lockTexts[] = {"",
                                     "court_lock",
                                     "bench_lock",
                                     "player_lock",
                                     "peak_order_Lock",
                                     "peak_order_rep_Lock",
                                     "silver_lock",
                                     "silver_rep_lock",
                                     "gold_lock",
                                     "gold_rep_lock",
                                     "black_lock",
                                     "black_rep_lock",
                                     "platinum_lock",
                                     "platinum_rep_lock",
                                     "special_events_lock",
                                     "special_events_rep_lock",
                                     "bench_team_lock"};
static_assert(std::size(lockTexts) == static_cast<size_t>(CardLock::OtherTeam) + 1);

struct Reason {
  uint64_t bits;
  CardLock lock;
};

template <size_t N>
constexpr LockType::LineUpLockBits combined(const std::array<LockType::LineUpLockBits, N>& lineUps) {
  LockType::LineUpLockBits bits{};
  for (const LockType::LineUpLockBits& each : lineUps) {
    bits.starter |= each.starter;
    bits.bench |= each.bench;
  }
  return bits;
}
constexpr LockType::LineUpLockBits teamLocks = combined(LockType::savedLineUpLocks),
                                   eventLocks = combined(LockType::specialEventLocks);

constexpr Reason reasons[] = {
    {LockType::PlayerLock, CardLock::Player},
    {LockType::peakLocks[0].starter, CardLock::Peak},
    {LockType::peakLocks[0].bench, CardLock::PeakBench},
    {LockType::peakLocks[1].starter, CardLock::Peak},
    {LockType::peakLocks[1].bench, CardLock::PeakBench},
    {LockType::peakLocks[2].starter, CardLock::Peak},
    {LockType::peakLocks[2].bench, CardLock::PeakBench},
    {LockType::arenaLocks[0].starter, CardLock::Silver},
    {LockType::arenaLocks[0].bench, CardLock::SilverBench},
    {LockType::arenaLocks[1].starter, CardLock::Gold},
    {LockType::arenaLocks[1].bench, CardLock::GoldBench},
    {LockType::arenaLocks[2].starter, CardLock::BlackGold},
    {LockType::arenaLocks[2].bench, CardLock::BlackGoldBench},
    {LockType::arenaLocks[3].starter, CardLock::Platinum},
    {LockType::arenaLocks[3].bench, CardLock::PlatinumBench},
    {eventLocks.starter, CardLock::SpecialEvents},
    {eventLocks.bench, CardLock::SpecialEventsBench},
    {teamLocks.starter | teamLocks.bench, CardLock::OtherTeam},
};

LockType::LineUpLockBits currentLineUpLocks(const CardModel& card) {
  const Value team = card.getTeam()["tid"];
  for (int index = 0; index < savedLineUpCount; ++index)
    if (team == index) return LockType::savedLineUpLocks[index];
  return {};
}

}  // namespace

bool isLocked(const CardModel& card, uint64_t lockBits) {
  const double lock = card.record["lock"].num();
  constexpr double tooLarge = static_cast<double>(LockType::lockBit(63));
  return lock > 0 && lock < tooLarge && (static_cast<uint64_t>(lock) & lockBits) != 0;
}

bool isLockedAsStarter(const CardModel& card) { return isLocked(card, currentLineUpLocks(card).starter); }
bool isLockedAsSubstitute(const CardModel& card) { return isLocked(card, currentLineUpLocks(card).bench); }
bool isNotForSale(const CardModel& card) { return isLocked(card, LockType::notForSaleMask); }

std::string reasonAgainstGivingAway(const CardModel& card, const char* badgeText, const char* stickerText) {
  if (canGiveAway(getMedals(card).size(), card.record["paster"].size())) return "";
  return hasMedal(card) ? badgeText : stickerText;
}

CardLock getLockState(const CardModel& card) {
  if (isLockedAsStarter(card)) return CardLock::Starter;
  if (isLockedAsSubstitute(card)) return CardLock::Bench;
  for (const Reason& reason : reasons)
    if (isLocked(card, reason.bits)) return reason.lock;
  return CardLock::None;
}

std::string lockReason(CardLock lock) {
  return lock == CardLock::None ? "" : trans(lockTexts[static_cast<size_t>(lock)]);
}

}  // namespace club
