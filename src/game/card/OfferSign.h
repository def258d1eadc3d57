// A mark on an offered card. It shows why the card is interesting for the player.
//
//   Ui<OfferSign> sign{this, "sign"};
//   sign->initView(offer);  // {cid}, with `activityLetter` 1 if an activity asks for the card
#pragma once

#include "tessel/View.h"

namespace club {

class OfferSign : public View {
 public:
  void initView(const Value& offer);

 private:
  Ui<Text> cardIDTxt{this, "cardIDTxt"};  // the letter that asks for the card
  Ui<Node> bestPartner{this, "bestPartner"}, chemical{this, "chemical"};
};

}  // namespace club
