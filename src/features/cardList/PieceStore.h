// Pages of the mall on which pieces are exchanged
#pragma once

#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Scene<void()> PlayerPieceStore{"ui/controllers/playerPiece/PlayerPieceStoreCtrl"};
inline constexpr Scene<void(Value stickerType)> StickerPieceStore{
    // If a type of stickers is given, the page offers only this type
    "ui/controllers/paster/PasterPieceStoreCtrl"};

}  // namespace club::cardList
