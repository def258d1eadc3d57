// The small square box that shows one good: its picture in a frame, how many, and perhaps its name.
//
//   Ui<ItemBox> price{this, "price"};
//   price->initView(Good::owned("item", id), {.name = true});
//
// For all that a reward holds there is `showRewards` (RewardRow.h).
#pragma once

#include <optional>

#include "game/items/GameItem.h"
#include "tessel/View.h"

namespace club {

struct ItemBoxOptions {
  bool name = false, count = true;
  bool detail = true;  // a tap tells more about the good
  bool inBag = false;  // with all that can be done to it there
  bool level = true;   // of a card
  // Only both together
  std::optional<Color> nameColor = {}, nameShadowColor = {};
  double numFont = 0;  // the count's; 0 follows the size of the box
};

struct ItemLook;

class ItemBox : public View {
 public:
  Ui<Image> border{this, "border"};  // of pieces, around their frame
  Ui<Image> qualityBorder{this, "qualityBorder"}, icon{this, "icon"};
  Ui<Image> sign{this, "sign"}, nameBox{this, "nameBox"};
  Ui<Node> pieceSign{this, "pieceSign"};
  Ui<Text> playerName{this, "playerName"};          // on a sticker
  Ui<Node> symbol{this, "symbol"};                  // of a sticker that the manager has already
  Ui<Node> equipUseSymbol{this, "equipUseSymbol"};  // for whoever shows what is worn
  Ui<Text> name{this, "name"}, playerLevel{this, "playerLevel"};
  Ui<Node> addNum{this, "addNum", Size{82, 20}};
  Ui<Text> addNumText{addNum, "addNumText"};
  Ui<VmButton> btnClick{this, "btnClick"};

  ItemBox();
  void initView(const GameItem& good, const ItemBoxOptions& options = {});
  void start() override;

 private:
  double initialFontSize_ = 0;  // 0: it follows the size of the box
  void showPictures(const ItemLook& look);
  void showName(const GameItem& good, const ItemLook& look, const ItemBoxOptions& options);
  void showCount(const GameItem& good, const ItemBoxOptions& options);
  void fitCountText();
};

}  // namespace club
