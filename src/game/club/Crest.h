// A club's crest is either the id of a preset or a record of parts: {boardId, colorId, borderId, iconId,
// ribbonId}. `iconId` and `ribbonId` are optional.
//
//   for (const char* crest : presetCrests) ...
//   for (const Value& figure : crestPictureIds("figure").items()) ...
#pragma once

#include "libs/Value.h"

namespace club {

// Ids in the table `InitTeam`, in display order
inline constexpr const char* presetCrests[] = {
    "EsterlowPlayer", "RookhavenPlayer", "TavelorPlayer",  "FerrowickPlayer", "WyndalePlayer",
    "QuintaraPlayer", "BrennorPlayer",   "PendrowPlayer",  "KelvarroPlayer",  "SkellanPlayer",
    "UmbrastPlayer",  "OskavelPlayer",   "GarrowenPlayer", "HollvardPlayer"};

Value crestBoardIds();
Value crestColorIdsFor(const Value& boardId);
Value crestPictureIds(const char* kind);  // `kind` is "frame", "figure" or "ribbon"

Value randomCrest();

}  // namespace club
