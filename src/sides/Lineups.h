// Sides as the match simulator takes them: a computer's and a user's, made from the tables alone, and that of
// an account.
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

inline constexpr int immediateEndKind = 2;  // the `matchTime` of most matches: a draw is final

// The record of a match, in which `player` attacks and `opponent` defends
Value matchBetween(const Value& player, const Value& opponent, const Value& baseInfo);

// Names the captain and the takers of a side by their positions, as the client chooses them: whose skill
// suits the role is as good at it as at what he does best.
void chooseKeyRoles(const Value& side);

// The eleven of a row that names a squad (`settingID`) and how strong it is.
Value computerSide(StaticTables& tables, const Value& row);

// Eleven cards as a user has them who keeps up with the story, but of exactly this power.
Value userSide(StaticTables& tables, int chapter, double power, Rng& rng);

// A line-up of an account with its bench. Each card plays as well as its page adds up, with its stickers,
// medals and partners.
Value accountSide(StaticTables& tables, const Value& team, const Value& cards);

// What each card of an account adds to its friends, by card id
Value partnersAmong(const Value& cards);

}  // namespace club::sides
