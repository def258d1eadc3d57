// A square box for an item: its picture in a frame, the quantity, and optionally the name.
//
//   Ui<ItemBox> price{this, "price"};
//   price->initView(GameItem::owned("item", id), {.showsName = true});
//
// `showRewards` (RewardRow.h) shows all items of a reward in boxes.
#pragma once

#include <optional>

#include "game/items/GameItem.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"

namespace club {

struct ItemBoxOptions {
  bool showsName = false;
  bool isNamedBeside = false;    // a text beside the box already shows the name
  bool isFragmentNamed = false;  // the text beside the box already says "Fragment"
  bool showsCount = true;
  bool opensDetails = true;
  bool isFromBag = false;
  bool showsLevel = true;  // shows the level, if the item is a card
  std::optional<Color> nameColor = {}, nameShadowColor = {};
  double countFontSize = 0;
};

struct ItemKind;
struct ItemLook;

class ItemBox : public View {
 public:
  Ui<Text> name{this, "name"};
  Ui<TerminalLabel> fragmentLabel{this, "(fragment)"};  // the picture shows this with its frame or a sign
  Ui<Node> pieceSign{this, "pieceSign"};
  Ui<Image> border{this, "border"};
  Ui<Image> qualityBorder{this, "qualityBorder"}, icon{this, "icon"};
  Ui<Image> sign{this, "sign"}, nameBox{this, "nameBox"};
  Ui<Text> playerName{this, "playerName"};  // the footballer on a sticker
  Ui<Node> symbol{this, "symbol"};
  Ui<Node> equipUseSymbol{this, "equipUseSymbol"};
  Ui<Text> playerLevel{this, "playerLevel"};
  Ui<TerminalOnlyText> positions{this, "positions"};  // of a footballer
  Ui<Node> addNum{this, "addNum", Size{82, 20}};
  Ui<Text> addNumText{addNum, "addNumText"};
  Ui<VmButton> btnClick{this, "btnClick"};

  ItemBox();
  void initView(const GameItem& item, const ItemBoxOptions& options = {});
  void start() override;

 private:
  double fixedCountFontSize_ = 0;  // 0 if the text grows with the box
  void showPictures(const ItemLook& look);
  void showName(const GameItem& item, const ItemLook& look, const ItemBoxOptions& options);
  void showCount(const GameItem& item, const ItemKind& kind, const ItemBoxOptions& options);
  void scaleCountText();
};

}  // namespace club
