// Shows why the player may want a card that is for sale.
//
//   Ui<ReasonToBuySign> sign{this, "sign"};
//   sign->initView(offer);  // {cid, activityLetter}
#pragma once

#include "tessel/View.h"

namespace club {

class ReasonToBuySign : public View {
 public:
  void initView(const Value& offer);

 private:
  Ui<Text> cardIDTxt{this, "cardIDTxt"};
  Ui<Node> bestPartner{this, "bestPartner"}, chemical{this, "chemical"};
};

}  // namespace club
