// Prices that stand in no table, and that no answer tells beforehand: the player reads them, and the server
// takes them. In diamonds, where no other currency is named.
#pragma once

namespace club::Prices {

inline constexpr int message = 5;                                // to all on the server, once none is free
inline constexpr int skillLevel = 50, vipForSkillLevels = 3;     // without a ticket, from this VIP level on
inline constexpr int guildName = 500;                            // to found a guild, or to rename it
inline constexpr int signInMoney = 10'000, signInDiamonds = 30;  // with the guild: either will do
inline constexpr int ladderMatch = 100, ladderRest = 50;         // another match today, and no rest before it
inline constexpr int wheelPlayers = 100;                         // to see others in the wheel's store

}  // namespace club::Prices
