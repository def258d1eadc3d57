// The pictures and colours of an `ItemBox`, for each kind of item
#pragma once

#include <optional>
#include <string>

#include "game/items/GameItem.h"
#include "host/Graphics.h"

namespace club {

struct ItemLook {
  std::string icon, frame = {}, sign = {}, border = {}, ribbon = {};
  Gradient name = {}, level = {};
  Color tint = {};
  std::string positions = {};                           // of a card's footballer
  std::optional<std::string> footballerOnSticker = {};  // in English; "" if the sticker fits all cards
  bool isEquipmentPiece = false, isCardPiece = false;
  bool isNeededByStarter = false;
  bool isAnotherCopy = false;  // the player already owns such a sticker
};

ItemLook genericItemLook(const GameItem& item);
ItemLook eventItemLook(const GameItem& item);
ItemLook equipmentLook(const GameItem& item);
ItemLook equipmentPieceLook(const GameItem& item);
ItemLook cardLook(const GameItem& item);
ItemLook cardPieceLook(const GameItem& item);
ItemLook stickerPieceLook(const GameItem& item);
ItemLook stickerLook(const GameItem& item);
ItemLook medalLook(const GameItem& item);
ItemLook couponLook(const GameItem& item);

}  // namespace club
