// The parts of crests. A crest is the id of a preset crest, or a record of parts: {boardId, colorId,
// borderId, iconId, ribbonId}. The figure (`iconId`) and the ribbon are optional.
//
//   for (const char* crest : presetCrests) ...
//   for (const Value& figure : crestPictures("figure").items()) ...
#pragma once

#include "libs/Value.h"

namespace club {

// The preset crests that a new player can select, in the order on the screen. These are ids in `InitTeam`.
inline constexpr const char* presetCrests[] = {
    "EsterlowPlayer", "RookhavenPlayer", "TavelorPlayer",  "FerrowickPlayer", "WyndalePlayer",
    "QuintaraPlayer", "BrennorPlayer",   "PendrowPlayer",  "KelvarroPlayer",  "SkellanPlayer",
    "UmbrastPlayer",  "OskavelPlayer",   "GarrowenPlayer", "HollvardPlayer"};

Value crestBoards();                         // a list of ids
Value crestColorsFor(const Value& boardId);  // colours that suit the board
Value crestPictures(const char* kind);       // `kind` is "frame", "figure" or "ribbon"

Value randomCrest();  // a record of parts

}  // namespace club
