// Two pages of the store, and those of the mall.
#pragma once

#include <string>

#include "tessel/Screen.h"

namespace club::store {

inline constexpr Scene<void(std::string at)> GiftBoxes{
    "ui/controllers/store/GiftBoxPageCtrl"};  // "firstPay" shows the box for the first purchase
// Pages: "item", "playerPiece", "pasterPiece" (of one type of stickers, if given), "honorStore"
inline constexpr Scene<void(std::string page, Value stickerType)> Mall{"ui/controllers/store/MallCtrl"};
inline constexpr Scene<void()> HonourStore{"ui/controllers/store/HonorStoreCtrl"};

}  // namespace club::store
