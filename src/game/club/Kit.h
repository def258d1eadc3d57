// A kit is a record: {mask, maskRedChannel, maskGreenChannel, maskBlueChannel ...}.
// `mask` is the pattern, and the channels are its colours.
#pragma once

#include "libs/Value.h"

namespace club {

struct Kits {
  Value home, away, homeGk, awayGk;
  Value small, gkSmall;  // ids of the icons for the kits
  Value spectators;
};

namespace UniformType {
inline constexpr const char *Home = "homeShirt", *Away = "awayShirt", *HomeGk = "homeGkShirt",
                            *AwayGk = "awayGkShirt";
}

Value kitFrom(const char* table, const Value& id);
Value spectatorColorsFrom(const Value& row);  // `row` is from the table `HomeShirt` or `InitShirt`

bool hasLargeSecondColor(const Value& mask);  // true if the second colour covers much of the kit

Value kitInCrestColors(const Value& colorId);
Value initialKitPatternIds();

// Both functions return the kit whose main colour differs most from `kit`'s in hue.
Value keeperKitFor(const Value& kit);
Value awayKitFor(const Value& kit);

void setReadableNumberColors(const Value& kit);
void pickRandomKitIcons(Kits& kits);
Value spectatorColorsFor(const Value& kit);       // for a kit in the colours of a crest
Value plainSpectatorColorsFor(const Value& kit);  // for any kit

// If `sharesRandomPattern` is true, the home and away kits have the same random pattern.
Kits kitsFor(const Value& crest, bool sharesRandomPattern = false);

Kits currentKits();
void setCurrentKits(const Kits& kits);

}  // namespace club
