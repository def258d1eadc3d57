// Shows the last rounds of a cup as a tree, with red lines for the winners.
#pragma once

#include "tessel/View.h"

namespace club {

struct KnockoutTree : View {
  void initView(const Value& draw);
};

struct MiniTree : View {
  void init(const Value& draw);
};

}  // namespace club
