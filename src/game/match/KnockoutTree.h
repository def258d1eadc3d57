// The last rounds of a cup as a tree, with clubs on both sides and red lines for the winners.
//
// The draw has two halves: `low` is on the left, `up` on the right. Each half has a list of ties for each
// round ("16to8", "8to4", "semi", "final"). A tie is a list of matches, of which only the first is used. A
// match has `t1` and `t2`: {tid, advance}. The player's club has a `tid` that begins with "c".
//
// No screen uses these trees yet.
#pragma once

#include "tessel/View.h"

namespace club {

// A tree for 16 or 8 clubs. Each half has its rounds under `scores`.
struct KnockoutTree : View {
  void initView(const Value& draw);
};

struct MiniTree : View {
  void init(const Value& draw);
};

}  // namespace club
