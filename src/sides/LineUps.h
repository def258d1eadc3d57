// Creates teams for the match simulator.
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

Value makeMatchSetup(const Value& player, const Value& opponent, const Value& baseInfo);

void chooseCaptainAndTakers(const Value& side);

// `row` comes from a table such as `QuestTeam`.
Value makeComputerSide(StaticTables& tables, const Value& row);

Value makeTypicalSide(StaticTables& tables, int chapter, double power, Rng& rng);

Value makeAccountSide(StaticTables& tables, const Value& team, const Value& cards);

// Returns the bonus that each card gives its chemistry partners: {card id: bonus}.
Value bonusesToPartners(const Value& cards);

}  // namespace club::sides
