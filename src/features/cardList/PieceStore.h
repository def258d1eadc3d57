#pragma once

#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Scene<void()> PlayerPieceStore{"ui/controllers/playerPiece/PlayerPieceStoreCtrl"};
inline constexpr Scene<void(Value stickerType)> StickerPieceStore{
    // `stickerType` is optional. It limits the offers to one type of sticker.
    "ui/controllers/paster/PasterPieceStoreCtrl"};

}  // namespace club::cardList
