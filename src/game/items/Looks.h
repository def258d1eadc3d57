// The pictures, frames and colours of all kinds of items
#pragma once

#include <string>

#include "game/items/GameItem.h"
#include "host/Graphics.h"

namespace club {

struct ItemLook {
  std::string icon, frame = {}, sign = {}, border = {}, ribbon = {};
  Gradient name = {}, level = {};
  Color tint = {};
};

ItemLook genericItemLook(const GameItem& item);
ItemLook eventItemLook(const GameItem& item);
ItemLook equipmentLook(const GameItem& item);
ItemLook cardLook(const GameItem& item);
ItemLook cardPieceLook(const GameItem& item);
ItemLook stickerPieceLook(const GameItem& item);
ItemLook stickerLook(const GameItem& item);
ItemLook medalLook(const GameItem& item);
ItemLook couponLook(const GameItem& item);

}  // namespace club
