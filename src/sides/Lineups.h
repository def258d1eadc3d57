// Line-ups in the format of the match simulator: for computer teams, typical players and accounts.
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

// Value of `matchTime` for a match without extra time, which may end in a draw
inline constexpr int noExtraTimeRule = 2;

// Combines two sides into the record of a match.
Value makeMatchRecord(const Value& player, const Value& opponent, const Value& baseInfo);

// Selects the captain and the set-piece takers of a side by the same rules as the client. An athlete with the
// skill for a set piece is rated by his best ability.
void chooseKeyPlayers(const Value& side);

// Returns the side of a computer opponent. `row` is the opponent's row, for example in the table `QuestTeam`.
// The row contains the id of the squad (`settingID`) and the difficulty.
Value computerSide(StaticTables& tables, const Value& row);

// Returns a side of eleven cards that are typical for a player in this chapter. Their abilities are scaled,
// so that the side has this power.
Value typicalSide(StaticTables& tables, int chapter, double power, Rng& rng);

// Returns a line-up of an account with its bench. The abilities include the bonuses from stickers, badges and
// friends.
Value accountSide(StaticTables& tables, const Value& team, const Value& cards);

// Returns the bonus that each card gives to its friends: {card id: bonus}.
Value partnerBonuses(const Value& cards);

}  // namespace club::sides
