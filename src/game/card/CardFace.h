// Views that show a card:
//
//   Ui<PlayersCardItem> card{this, "card"};
//   view->card->initView(CardModel::owned(pcid));
#pragma once

#include <string>

#include "game/card/CardModel.h"
#include "host/ClarifiedText.h"
#include "host/Graphics.h"
#include "host/TerminalOnlyText.h"
#include "host/Ui.h"

namespace club {

// A name beside a card. The terminal leaves it out, because the card has the whole name.
struct CardName : ClarifiedText {
  void set(const Value& name) { ClarifiedText::set(name, ""); }
};

class PlayersCardItem : public View {  // a large card, with its name, level and positions
 public:
  void initView(const CardModel& card);
  void showCardBack(const CardModel& card);
  void showName(bool isVisible);

 private:
  Ui<Image> backside{this, "backside"}, ribbon{this, "ribbon"}, playerIcon{this, "playerIcon"},
      nation{this, "nation"}, decorate{this, "decorate"};
  Ui<Text> playerName{this, "playerName"};
  Ui<CardName> cname{this, "cname"};
  Ui<Text> playerLevel{this, "playerLevel"}, pos{this, "pos"};
  Ui<Node> starArea{this, "starArea"};
  Ui<Node> stars[3]{{starArea, "s1"}, {starArea, "s2"}, {starArea, "s3"}};
  Ui<Text> upgradeLevel{starArea, "upgradeLevel"};
  Ui<TerminalOnlyText> upgradeInWords{starArea, "upgradeInWords"};
  Ui<Node> ascendArea{this, "ascendArea"};
  Ui<Image> ascendIcon{ascendArea, "ascendIcon"};
  Ui<Image> backImg{this, "backImg"};

  void showUpgrade(int upgrades);
};

class CircleCardItem : public View {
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

struct QualityText : TerminalOnlyText {};  // such as "S+"; on phones, a picture shows the quality

class SmallCardItem : public View {
 public:
  void initView(const CardModel& card);

 private:
  Ui<Image> quality{this, "quality"}, playerIcon{this, "playerIcon"};
  Ui<QualityText> grade{this, "grade"};
};

struct CardFace {
  std::string portrait, frame, ribbon;
  std::string sign;
  std::string ascend, decoration;
  Gradient name, level;
  Color figures;
};
std::string getQualitySign(const std::string& tag);  // "S+" for "5_Plus"; "" for an unknown quality
CardFace faceOf(const CardModel& card);
CardFace circleFaceOf(const CardModel& card);

}  // namespace club
