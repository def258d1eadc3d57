// Shows the card and sticker fragments that the player has collected.
#pragma once

#include "game/items/ItemBox.h"
#include "tessel/control/PickList.h"

namespace club::cardList {

std::string cardNameWithQuality(const GameItem& card);
std::string typeNameOf(const GameItem& piece);  // such as "Weekly"
std::string usageText(const GameItem& piece);

struct PieceRow : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"}, num{this, "num"}, typeName{this, "typeName"};
  Ui<Node> selectBorder{this, "selectBorder"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const GameItem& piece);
  void mark(bool chosen) { selectBorder->show(chosen); }
};

class PiecePanel : public View {
 public:
  PiecePanel();
  void refresh();

 private:
  Ui<PickList<PieceRow, GameItem>> pieces{this, "pieces", ListLayout{.view = {560, 420}, .cell = {180, 130}}};
  Ui<Node> info{this, "pieceInfo"};
  Ui<ItemBox> box{info, "box"};
  Ui<Text> name{info, "name"}, num{info, "num"}, content{info, "content"};
  Ui<VmButton> btnUse{info, "btnUse"};
  Ui<Text> useText{btnUse, "contentText"};
  Scope listeners_{this};

  void showInfo(const GameItem& piece);
};

}  // namespace club::cardList
