// The last rounds of a cup as a tree: clubs on both sides, and red lines for those who went through.
//
// The draw has two halves: `low` is on the left, `up` on the right. A half has a list of ties for each round
// ("16to8", "8to4", "semi", "final"), a tie its matches, of which the first counts, and a match `t1` and
// `t2`: {tid, advance}. A `tid` that begins with "c" is the player's own club.
//
// Nothing shows it yet.
#pragma once

#include "tessel/View.h"

namespace club {

// All of it, for 16 or 8 clubs. The rounds stand in `scores` of each half.
struct KnockoutTree : View {
  void initView(const Value& draw);
};

// The ties of the player's club and of its next opponents, and the final
struct MiniTree : View {
  void init(const Value& draw);
};

}  // namespace club
