// A club's kits. A kit is a record: {mask, maskRedChannel, maskGreenChannel, maskBlueChannel, backNumColor,
// trouNumColor}. `mask` is its pattern, and the channels are the pattern's colours.
#pragma once

#include "game/requests/Player.h"
#include "libs/Value.h"

namespace club {

// Kinds of kits, as named in the profile and in matches
namespace UniformType {
inline constexpr const char *Home = "homeShirt", *Away = "awayShirt", *HomeGk = "homeGkShirt",
                            *AwayGk = "awayGkShirt";
}

// Reads a kit from a table. Absent if the row doesn't exist.
Value kitFrom(const char* table, const Value& id);
Value spectatorsFrom(const Value& row);  // colours of the crowd, from `HomeShirt` or `InitShirt`

bool isMaskBigAssistColor(const Value& mask);  // whether the second colour covers much of the kit

// `colorId` is from `TeamLogoColor`; the kit still needs a pattern
Value kitInCrestColors(const Value& colorId);
Value initialPatterns();  // ids of the patterns for new clubs

// Return the kit whose colour differs most from this one.
Value keeperKitFor(const Value& kit);
Value awayKitFor(const Value& kit);

void setReadableNumberColors(const Value& kit);  // number colours that contrast with the kit
void drawKitIcons(req::Kits& kits);
Value spectatorsFor(const Value& kit);  // uses the colours of the kit's crest colour; absent without one

// Creates all kits of a club from its crest. `inAnotherPattern` is for a second attempt.
req::Kits kitsFor(const Value& crest, bool inAnotherPattern = false);

// The kits in the profile
req::Kits currentKits();
void saveKits(const req::Kits& kits);

}  // namespace club
