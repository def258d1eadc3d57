// Shows a footballer's partners and groups of partners.
#pragma once

#include "game/card/CardPartners.h"
#include "tessel/View.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {

class PartnerCard : public VmButton {
 public:
  void initView(const CardModel& card, bool isOwned);
  void showBonus(double value);

 private:
  Ui<Image> backside{this, "backside"}, ribbon{this, "ribbon"}, signIcon{this, "signIcon"},
      playerIcon{this, "playerIcon"};
  Ui<Text> name{this, "playerName"};
  Ui<Node> shadow{this, "shadow"}, mask{this, "mask"}, add{this, "add"};
  Ui<Text> addValue{add, "addValue"};
};

class GroupRow : public View {
 public:
  void initView(const Value& group, const ChemistryGroup& chemistry);
  std::function<void(const ChemistryGroup::Partner&)> clickPartner;

 private:
  static constexpr int maxPartners = 4;
  Ui<Image> bg{this, "bg"}, leftBg{this, "leftBg"}, rightBg{this, "rightBg"};
  Ui<Text> chemicalName{this, "chemicalName"}, plusValue{this, "plusValue"};
  Ui<Node> add{this, "add"};
  Ui<Text> addValue{add, "addValue"};
  Ui<Node> cards{this, "cards"};
  Parts<PartnerCard> partnerCards_ = addParts<PartnerCard>(*cards, "c", maxPartners);
};

}  // namespace club::cardDetail
