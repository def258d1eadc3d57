// How a card looks. A screen declares one of these, and fills it as often as it likes:
//
//   Ui<PlayersCardItem> card{this, "card"};
//   view->card->initView(CardModel::own(pcid));
//
// What shows a card in its own way takes pictures and colours from the card's face.
#pragma once

#include <string>

#include "game/card/CardModel.h"
#include "host/Graphics.h"
#include "host/ToldText.h"
#include "host/Ui.h"

namespace club {

class PlayersCardItem : public View {  // the full card
 public:
  void initView(const CardModel& card);
  void initViewOnlyBack(const CardModel& card);  // it lies face down
  void isShowName(bool shows);                   // beside screens that tell the name themselves

 private:
  Ui<Image> backside{this, "backside"}, ribbon{this, "ribbon"}, playerIcon{this, "playerIcon"},
      nation{this, "nation"}, decorate{this, "decorate"};
  Ui<Text> playerName{this, "playerName"}, cname{this, "cname"}, playerLevel{this, "playerLevel"},
      pos{this, "pos"};
  Ui<Node> starArea{this, "starArea"};
  Ui<Node> stars[3]{{starArea, "s1"}, {starArea, "s2"}, {starArea, "s3"}};
  Ui<Text> upgradeLevel{starArea, "upgradeLevel"};
  Ui<Node> ascendArea{this, "ascendArea"};
  Ui<Image> ascendIcon{ascendArea, "ascendIcon"};
  Ui<Image> backImg{this, "backImg"};  // over all of it

  void showUpgrade(int upgrades);
};

class CircleCardItem : public View {  // a round one, for where there is little room
 public:
  void initView(const CardModel& card);

 private:
  Ui<Node> shadow{this, "shadow"};
  Ui<Image> backside{this, "backside"}, ribbon{this, "ribbon"}, signIcon{this, "signIcon"},
      playerIcon{this, "playerIcon"}, decorate{this, "decorate"};
  Ui<Text> playerName{this, "playerName"}, playerLevel{this, "playerLevel"};
  Ui<Node> ascendArea{this, "ascendArea"};
  Ui<Image> ascend{ascendArea, "ascend"};
};

class SmallCardItem : public View {  // the portrait in its frame
 public:
  void initView(const CardModel& card);

 private:
  Ui<Image> quality{this, "quality"}, playerIcon{this, "playerIcon"};
  Ui<ToldText> grade{this, "grade"};  // several qualities share a small frame
};

struct CardFace {
  std::string portrait, frame, ribbon;  // pictures
  std::string sign;                     // of its quality, on a round card
  std::string ascend, decoration;       // of its ascends and its stickers; "" without
  Gradient name, level;
  Color figures;  // level and power in line-ups
};
std::string getQualitySign(const std::string& tag);  // S+ for "5_Plus"; "" for what is no quality
CardFace faceOf(const CardModel& card);              // of a full card
CardFace circleFaceOf(const CardModel& card);

}  // namespace club
