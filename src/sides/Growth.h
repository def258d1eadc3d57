// The typical cards of a player at each chapter of the story.
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

struct Growth {
  int chapter;  // the first chapter with these cards
  int quality, level, upgrades, ascensions;
  int skillLv;
};
const Growth& growthAt(int chapter);

// Returns a random card of this quality whose best position is `position`.
Value randomCard(StaticTables& tables, const Value& position, int quality, Rng& rng);

// Returns how much the upgrades (with their equipment) and the rebirths add to each attribute.
Value upgradeGains(StaticTables& tables, const Value& card, int upgrades, int ascensions);

// Returns the card's attributes at a level, including all gains.
Value attributesAtLevel(const Value& card, double cardLevel, const Value& gains);

}  // namespace club::sides
