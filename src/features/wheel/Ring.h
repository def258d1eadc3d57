// A ring of prizes. A light circles, and then stops on each prize that the player has won:
//
//   const Deferred<PrizeSlots> prizeSlots;
//   spin_ = whileShown.run(view->ring->spin(prizeSlots));
//   const Reply reply = co_await luckWheelDial();
//   prizeSlots.give(...);                  // empty if the request failed
#pragma once

#include <vector>

#include "host/Labels.h"
#include "host/Task.h"
#include "rules/GameRules.h"
#include "tessel/View.h"
#include "tessel/control/addPart.h"

namespace club::wheel {

using PrizeSlots = std::vector<size_t>;

struct Slot : View {
  Ui<Node> iconReward{this, "iconReward"};
  Ui<Animator> animator{this, "animator",
                        Clips{{"LuckWheelDefaultAnimation", 0.1},
                              {"LuckWheelRunAnimation", 0.3},
                              {"LuckWheelShiningAnimation", 1}}};
};

class Ring : public View {
 public:
  void initView(const std::vector<Value>& prizes);
  Task<> spin(Deferred<PrizeSlots> prizeSlots);

 private:
  Parts<Slot> slots_ = addParts<Slot>(*this, "w", prizeCount);
  Ui<TerminalLabel> spinningLabel{this, "spinning..."};

  void light(size_t step) { slots_[step % slots_.size()]->animator->play("LuckWheelRunAnimation"); }
};

}  // namespace club::wheel
