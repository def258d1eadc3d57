#pragma once

#include "tessel/View.h"

namespace club::match {

inline constexpr Event<> Match_DestroyGoal{"Match_DestroyGoal"};

class GoalEffect : public View {
 public:
  Ui<Animator> body{this, "body", Clips{{.state = "Goal", .length = 3, .atEnd = [this] { destroy(); }}}};

  void start() override;

 private:
  Scope scope_{this};
};

}  // namespace club::match
