#pragma once

#include "tessel/View.h"

namespace club::match {

inline constexpr Event<> Match_DestroyGoal{"Match_DestroyGoal"};

class GoalEffect : public View {
 public:
  Ui<Animator> body{this, "body", Clips{{.name = "Goal", .length = 3, .onEnd = [this] { destroy(); }}}};

  void start() override;

 private:
  Scope listeners_{this};
};

}  // namespace club::match
