// Asks the player to rate the game in the store. `{true}` as its argument shows it as the store's, else as a
// letter.
#pragma once

#include "tessel/dialog/DialogView.h"

namespace club {

class GoodGuideView : public DialogView {
 public:
  Ui<VmButton> confirmBtn{this, "confirmBtn"}, cancleBtn{this, "cancleBtn"}, closeBtn{this, "closeBtn"};
  Ui<Node> leftStoreGO{this, "leftStoreGO"}, rightStoreGO{this, "rightStoreGO"};
  Ui<Node> leftEmailGO{this, "leftEmailGO"}, rightEmailGO{this, "rightEmailGO"};

  void start() override;
  void initView(bool showStore);
};

}  // namespace club
