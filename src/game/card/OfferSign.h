// The mark on an offered card with the reason why the card is interesting.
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
