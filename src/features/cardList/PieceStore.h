// Pages of the mall on which pieces are exchanged
#pragma once

#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Scene<void()> PlayerPieceStore{"ui/controllers/playerPiece/PlayerPieceStoreCtrl"};
inline constexpr Scene<void(Value stickerType)> StickerPieceStore{
    // An optional type of stickers limits the offers
    "ui/controllers/paster/PasterPieceStoreCtrl"};

}  // namespace club::cardList
