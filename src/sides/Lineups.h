// Line-ups in the format of the match simulator: for computer teams, typical players and accounts.
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

inline constexpr int noExtraTimeRule = 2;  // the `matchTime` of most matches, which may end in a draw

// Combines two sides into the record of a match.
Value makeMatchRecord(const Value& player, const Value& opponent, const Value& baseInfo);

// Selects the captain and the set-piece takers of a side by the rules of the client. An athlete with the
// skill for a set piece is rated by his best ability.
void chooseKeyRoles(const Value& side);

// Returns the team of a computer opponent. `row` selects the squad (`settingID`) and its strength, for
// example a row of `QuestTeam`.
Value computerSide(StaticTables& tables, const Value& row);

// Returns eleven typical cards of a player at this chapter, scaled to exactly this power.
Value typicalSide(StaticTables& tables, int chapter, double power, Rng& rng);

// Returns a line-up of an account with its bench. The abilities include stickers, badges and partners.
Value accountSide(StaticTables& tables, const Value& team, const Value& cards);

// Returns the bonus that each card of an account gives to its friends, by card id.
Value partnerBonuses(const Value& cards);

}  // namespace club::sides
