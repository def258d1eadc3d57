// Constants for an account's records: line-up slots, the full squad, guild roles, reward states and card locks
#pragma once

#include <array>
#include <cstdint>

namespace club {

inline constexpr int savedLineUpCount = 3;
inline constexpr std::array benchSlots = {27, 28, 29, 30, 31, 32, 33};  // slots 1 to 26 are on the pitch

inline constexpr int squadFullErrorCode = 1101;

// Values of `authority` in a guild member's record
namespace GuildRole {
inline constexpr int Leader = 1, ViceLeader = 2, Officer = 3, Member = 4;
}

namespace RewardStatus {
inline constexpr int NotEarned = -1, Earned = 0, Received = 1;
constexpr int statusFor(bool isEarned) { return isEarned ? Earned : NotEarned; }
}  // namespace RewardStatus

namespace LetterState {
inline constexpr int ConditionsNotMet = -1, ConditionsMet = 0, Answered = 1;
}

// Values in the server's counter of activities
namespace ActivityState {
inline constexpr int Unseen = -2, HasReward = 0, Quiet = 1;
}

// Values of `isFinal` in the league's record
namespace LeagueSeasonState {
inline constexpr int Running = 0, PrizePending = 1, PrizeCollected = 2;
}

// Values of `state` in an arena season's record
namespace ArenaSeasonState {
inline constexpr int Running = 2, Over = 3, RewardCollected = 4;
}

// Values of `state` in an arena honour's record
namespace ArenaHonour {
inline constexpr int Open = -1, Reached = 1, Collected = 100;
}

// Bits of `lock` in a card's record
namespace LockType {

constexpr uint64_t lockBit(int index) { return uint64_t{1} << index; }

struct LineUpLockBits {
  uint64_t starter, bench;
};

inline constexpr uint64_t PlayerLock = lockBit(0);
inline constexpr std::array<LineUpLockBits, savedLineUpCount> savedLineUpLocks = {
    {{lockBit(1), lockBit(3)}, {lockBit(37), lockBit(38)}, {lockBit(39), lockBit(40)}}};

inline constexpr LineUpLockBits unspecifiedArenaLocks = {lockBit(2), lockBit(4)};
// The silver, gold, black gold and platinum arenas
inline constexpr std::array<LineUpLockBits, 4> arenaLocks = {{{lockBit(5), lockBit(6)},
                                                              {lockBit(7), lockBit(8)},
                                                              {lockBit(9), lockBit(10)},
                                                              {lockBit(11), lockBit(12)}}};
inline constexpr std::array<LineUpLockBits, 3> peakLocks = {
    {{lockBit(13), lockBit(14)}, {lockBit(15), lockBit(16)}, {lockBit(17), lockBit(18)}}};
inline constexpr std::array<LineUpLockBits, 6> specialEventLocks = {{{lockBit(19), lockBit(20)},
                                                                     {lockBit(21), lockBit(22)},
                                                                     {lockBit(23), lockBit(24)},
                                                                     {lockBit(25), lockBit(26)},
                                                                     {lockBit(27), lockBit(28)},
                                                                     {lockBit(29), lockBit(30)}}};

// Substitutes in arenas and special events may be sold.
inline constexpr uint64_t notForSaleMask = [] {
  uint64_t bits = PlayerLock | unspecifiedArenaLocks.starter;
  for (const LineUpLockBits& team : savedLineUpLocks) bits |= team.starter | team.bench;
  for (const LineUpLockBits& team : peakLocks) bits |= team.starter | team.bench;
  for (const LineUpLockBits& team : arenaLocks) bits |= team.starter;
  for (const LineUpLockBits& team : specialEventLocks) bits |= team.starter;
  return bits;
}();

}  // namespace LockType
}  // namespace club
