// Shop pages where the player exchanges fragments for cards or stickers
#pragma once

#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Scene<void()> PlayerPieceStore{"ui/controllers/playerPiece/PlayerPieceStoreCtrl"};
// `stickerType` is optional. It limits the offers to one type of sticker.
inline constexpr Scene<void(Value stickerType)> StickerPieceStore{
    "ui/controllers/paster/PasterPieceStoreCtrl"};

}  // namespace club::cardList
