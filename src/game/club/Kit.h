// A club's kits. A kit is a record: {mask, maskRedChannel, maskGreenChannel, maskBlueChannel, backNumColor,
// trouNumColor}. `mask` is the kit's pattern, and the channels are the pattern's colours.
#pragma once

#include "game/requests/Player.h"
#include "libs/Value.h"

namespace club {

// Kinds of kits, as named in the profile and in matches
namespace UniformType {
inline constexpr const char *Home = "homeShirt", *Away = "awayShirt", *HomeGk = "homeGkShirt",
                            *AwayGk = "awayGkShirt";
}

// Returns a kit from a table, or absent if the row doesn't exist.
Value kitFrom(const char* table, const Value& id);
Value spectatorColorsFrom(const Value& row);  // colours of the crowd, from `HomeShirt` or `InitShirt`

bool isMaskBigAssistColor(const Value& mask);  // true if the second colour covers much of the kit

// Returns a kit in the colours of a row of `TeamLogoColor`. The kit still needs a pattern.
Value kitInCrestColors(const Value& colorId);
Value initialKitPatterns();  // ids of the patterns for new clubs

// Both functions return a kit whose main colour differs as much as possible from `kit`.
Value keeperKitFor(const Value& kit);
Value awayKitFor(const Value& kit);

void setReadableNumberColors(const Value& kit);
void pickRandomKitIcons(req::Kits& kits);
// Returns colours for the crowd that match the kit, or absent if the kit has no `colorId`.
Value spectatorColorsFor(const Value& kit);

// Creates all kits of a club from its crest. With `randomPattern`, both outfield kits get the same random
// pattern.
req::Kits kitsFor(const Value& crest, bool randomPattern = false);

// These functions read and change the kits in the player's profile.
req::Kits currentKits();
void saveKits(const req::Kits& kits);

}  // namespace club
