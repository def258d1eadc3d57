// The cards that players typically have in each chapter of the story, and the attributes of any card after levels,
// upgrades and ascensions
#pragma once

#include "core/StaticTables.h"
#include "libs/Value.h"
#include "sides/Chance.h"

namespace club::sides {

struct TypicalCard {
  int chapter;
  int quality, level, upgrades, ascensions;
  int skillLv;
};
const TypicalCard& typicalCardAt(int chapter);

Value randomCard(StaticTables& tables, const Value& position, int quality, Rng& rng);

Value upgradeGains(StaticTables& tables, const Value& card, int upgrades, int ascensions);

Value attributesAtLevel(const Value& card, double cardLevel, const Value& gains);

}  // namespace club::sides
