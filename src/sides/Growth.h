// What the cards of a user look like who keeps up with the story.
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

struct Growth {
  int chapter;  // from which on he has such cards
  int quality, level, upgrades, ascends;
  int skillLv;
};
const Growth& growthAt(int chapter);

// Any card of this quality whose best position is the wanted one.
Value cardFor(StaticTables& tables, const Value& position, int quality, Rng& rng);

// What all equipment of these upgrades, and the ascends, have added to each attribute of the card's set.
Value upgradeGains(StaticTables& tables, const Value& card, int upgrades, int ascends);

// The attributes of the card's set at a level, with all gains that it has had
Value grownAttributes(const Value& card, double cardLevel, const Value& gains);

}  // namespace club::sides
