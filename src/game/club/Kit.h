// A club's kits. A kit is a record: {mask, maskRedChannel, maskGreenChannel, maskBlueChannel, backNumColor,
// trouNumColor}, where `mask` is its pattern, and the channels are the pattern's colours.
#pragma once

#include "game/requests/Player.h"
#include "libs/Value.h"

namespace club {

// Kinds of kits, by which the profile and matches keep them
namespace UniformType {
inline constexpr const char *Home = "homeShirt", *Away = "awayShirt", *HomeGk = "homeGkShirt",
                            *AwayGk = "awayGkShirt";
}

// A row of a kit table as a kit of its own, absent if there is none
Value kitFrom(const char* table, const Value& id);
Value spectatorsFrom(const Value& row);  // the colours of its crowd, of `HomeShirt` or `InitShirt`

bool isMaskBigAssistColor(const Value& mask);  // the second colour covers much of the kit

Value kitInCrestColors(const Value& colorId);  // of `TeamLogoColor`; it still needs a pattern
Value initialPatterns();                       // ids of those that a club may begin with

// Which stand out best against it
Value keeperKitFor(const Value& kit);
Value awayKitFor(const Value& kit);

void setReadableNumberColors(const Value& kit);  // that can be read on it
void drawKitIcons(req::Kits& kits);
Value spectatorsFor(const Value& kit);  // in the colours of its crest colour; absent if it has none

// All that a club wears, from its crest. A second time it is in another pattern.
req::Kits kitsFor(const Value& crest, bool inAnotherPattern = false);

// The profile's own
req::Kits currentKits();
void saveKits(const req::Kits& kits);

}  // namespace club
