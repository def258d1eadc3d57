// What the game server and the client agree on about an account's records.
#pragma once

#include <array>
#include <cstdint>

namespace club {

// The saved line-ups are numbered from 0. On the pitch a card stands at one of the positions 1 to 26, and on
// the bench at one of these:
inline constexpr int savedLineUpCount = 3;
inline constexpr std::array benchSlots = {27, 28, 29, 30, 31, 32, 33};

inline constexpr int energyPerPurchase = 60;  // comes with each purchase; an event may double it

// From this VIP level on a part of the diamonds that he pays for comes as honour diamonds, too, and their
// store is open.
inline constexpr int honourVipLevel = 14, diamondsPerHonourDiamond = 10;

// `authority` of a guild's member
namespace GuildRole {
inline constexpr int Leader = 1, ViceLeader = 2, Officer = 3, Member = 4;
}
inline constexpr int guildMembers = 40;  // at most

// Of a reward that has to be earned
namespace RewardStatus {
inline constexpr int Unearned = -1, Earned = 0, Received = 1;
constexpr int statusFor(bool isEarned) { return isEarned ? Earned : Unearned; }
}  // namespace RewardStatus

// `state` of a player's letter
namespace LetterState {
inline constexpr int Unfinished = -1, Finished = 0, Answered = 1;
}

// `state` of a reward for the club's grade in the arena
namespace ArenaHonour {
inline constexpr int Open = -1, Reached = 1, Collected = 100;
}

// What a friend adds to each attribute grows with him.
namespace FriendStrength {
inline constexpr double perUpgrade = 3, perAscend = 6;
}

// The bits of a card's `lock`: his owner's own, and one for each line-up that he starts in or has a bench
// place in.
namespace LockType {

constexpr uint64_t lockBit(int index) { return uint64_t{1} << index; }

struct LineUp {
  uint64_t starter, bench;
};

inline constexpr uint64_t PlayerLock = lockBit(0);
inline constexpr std::array<LineUp, savedLineUpCount> savedTeams = {
    {{lockBit(1), lockBit(3)}, {lockBit(37), lockBit(38)}, {lockBit(39), lockBit(40)}}};

inline constexpr LineUp arena = {lockBit(2), lockBit(4)};  // of no certain one
// Silver, gold, black gold and platinum
inline constexpr std::array<LineUp, 4> arenas = {{{lockBit(5), lockBit(6)},
                                                  {lockBit(7), lockBit(8)},
                                                  {lockBit(9), lockBit(10)},
                                                  {lockBit(11), lockBit(12)}}};
inline constexpr std::array<LineUp, 3> peak = {
    {{lockBit(13), lockBit(14)}, {lockBit(15), lockBit(16)}, {lockBit(17), lockBit(18)}}};
inline constexpr std::array<LineUp, 6> specialEvents = {{{lockBit(19), lockBit(20)},
                                                         {lockBit(21), lockBit(22)},
                                                         {lockBit(23), lockBit(24)},
                                                         {lockBit(25), lockBit(26)},
                                                         {lockBit(27), lockBit(28)},
                                                         {lockBit(29), lockBit(30)}}};

// Who stands in one of these can't be sold. Benches of arenas and special events don't hold him.
inline constexpr uint64_t notForSale = [] {
  uint64_t bits = PlayerLock | arena.starter;
  for (const LineUp& team : savedTeams) bits |= team.starter | team.bench;
  for (const LineUp& team : peak) bits |= team.starter | team.bench;
  for (const LineUp& team : arenas) bits |= team.starter;
  for (const LineUp& team : specialEvents) bits |= team.starter;
  return bits;
}();

}  // namespace LockType
}  // namespace club
