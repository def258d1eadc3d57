// Shows the last rounds of a cup as a tree, with red lines for the winners. No screen uses this yet.
//
// The argument `draw` has two halves: `low` for the left side of the tree, and `up` for the right side. A
// half has a list of ties for each round: "16to8", "8to4", "semi" and "final". The first entry of a tie
// contains its two clubs, `t1` and `t2`: {tid, advance}. The `tid` of the player's club begins with "c".
#pragma once

#include "tessel/View.h"

namespace club {

// A tree for 16 or 8 clubs. Here, each half of `draw` has the rounds in its field `scores`.
struct KnockoutTree : View {
  void initView(const Value& draw);
};

struct MiniTree : View {
  void init(const Value& draw);
};

}  // namespace club
