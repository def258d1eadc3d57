#pragma once

#include "tessel/View.h"

namespace club {

class OfferView : public View {
 public:
  // What the prefab holds
  Ui<Node> offer{this, "offer"};
  Ui<Text> price{this, "price"};
  Ui<Text> timeLeft{this, "timeLeft"};
  Ui<VmButton> btnHaggle{this, "btnHaggle"};

  // What the controller does about it
  Callback<> clickHaggle;

  void start() override;
  void EnterScene();
  void ExitScene() { shown.clear(); }

 private:
  Scope shown{this};  // listeners and tasks of this showing

  void showPrice();
  Task<> countDown();
};

}  // namespace club
