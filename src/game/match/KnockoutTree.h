// Shows the last rounds of a cup as a tree, with red lines for the winners. A `draw` has the halves {low, up}.
// Each half contains lists of ties, by round ("16to8", "8to4", "semi"). A tie is a list of its matches {t1, t2}.
#pragma once

#include "tessel/View.h"

namespace club {

struct KnockoutTree : View {
  void initView(const Value& draw);  // the ties are in the `scores` of each half
};

// The player's match, and the match that decides the next opponent
struct MiniTree : View {
  void init(const Value& draw);  // `up` also contains the "final"
};

}  // namespace club
