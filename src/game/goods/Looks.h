// How each kind of goods looks in a box: see Kinds.cpp.
#pragma once

#include <string>

#include "game/goods/Good.h"
#include "host/Graphics.h"

namespace club {

struct GoodLook {
  std::string icon, frame = {}, sign = {}, border = {}, ribbon = {};  // pictures; "" where it has none
  Gradient name = {}, level = {};                                     // colours, of cards alone
  Color tint = {};                                                    // of frame and sign
};

GoodLook lookOfItem(const Good& good);
GoodLook lookOfExchangeItem(const Good& good);
GoodLook lookOfEquipment(const Good& good);
GoodLook lookOfCard(const Good& good);
GoodLook lookOfCardPiece(const Good& good);
GoodLook lookOfPasterPiece(const Good& good);
GoodLook lookOfPaster(const Good& good);
GoodLook lookOfMedal(const Good& good);
GoodLook lookOfCoupon(const Good& good);

}  // namespace club
