// What crests are made of. A crest is the id of a preset one, or a record of parts:
// {boardId, colorId, borderId, iconId, ribbonId}, of which the figure (`iconId`) and the ribbon may be
// absent.
//
//   for (const char* crest : presetCrests) ...
//   for (const Value& figure : crestPictures("figure").items()) ...
#pragma once

#include "libs/Value.h"

namespace club {

// Of the clubs that a new player may take over, as `InitTeam` has them, in this order
inline constexpr const char* presetCrests[] = {
    "EsterlowPlayer", "RookhavenPlayer", "TavelorPlayer",  "FerrowickPlayer", "WyndalePlayer",
    "QuintaraPlayer", "BrennorPlayer",   "PendrowPlayer",  "KelvarroPlayer",  "SkellanPlayer",
    "UmbrastPlayer",  "OskavelPlayer",   "GarrowenPlayer", "HollvardPlayer"};

Value crestBoards();                        // a list of ids
Value crestColorsOn(const Value& boardId);  // that suit the board
Value crestPictures(const char* kind);      // "frame", "figure" or "ribbon"

Value randomCrest();  // of parts

}  // namespace club
