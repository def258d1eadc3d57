#pragma once

#include "tessel/View.h"
#include "ui/control/ListView.h"

namespace club {

class OfferRow : public View {
 public:
  Ui<Text> name{this, "name"}, price{this, "price"};
  Ui<Node> sold{this, "sold"};
  Ui<VmButton> btnBuy{this, "btnBuy"};
};

class OfferView : public View {
 public:
  // What the prefab holds
  Ui<VmButton> btnBack{this, "btnBack"};
  Ui<Text> timeLeft{this, "timeLeft"};
  Ui<ListView<OfferRow>> offers{this, "offers"};

  // What the controller does about it
  Callback<> clickBack;
  Callback<Value> clickBuy;

  void start() override;
  void initView(const Value& place);
  void showTime(double left);
};

}  // namespace club
