// Beside a player on offer: why the manager may want him.
//
//   Ui<OfferSign> sign{this, "sign"};
//   sign->initView(offer);  // {cid}, with `activityLetter` 1 if an activity asks for him
#pragma once

#include "tessel/View.h"

namespace club {

class OfferSign : public View {
 public:
  void initView(const Value& offer);

 private:
  Ui<Text> cardIDTxt{this, "cardIDTxt"};  // which letter asks for him
  Ui<Node> bestPartner{this, "bestPartner"}, chemical{this, "chemical"};
};

}  // namespace club
