// How each kind of item looks in a box: see Kinds.cpp.
#pragma once

#include <string>

#include "game/items/GameItem.h"
#include "host/Graphics.h"

namespace club {

struct ItemLook {
  std::string icon, frame = {}, sign = {}, border = {}, ribbon = {};  // pictures; "" if it has none
  Gradient name = {}, level = {};                                     // colours, for cards only
  Color tint = {};                                                    // colour of frame and sign
};

ItemLook genericItemLook(const GameItem& good);
ItemLook exchangeItemLook(const GameItem& good);
ItemLook equipmentLook(const GameItem& good);
ItemLook cardLook(const GameItem& good);
ItemLook cardPieceLook(const GameItem& good);
ItemLook stickerPieceLook(const GameItem& good);
ItemLook stickerLook(const GameItem& good);
ItemLook medalLook(const GameItem& good);
ItemLook couponLook(const GameItem& good);

}  // namespace club
