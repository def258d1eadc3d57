// Positions in the knockout bracket. Its five columns are the four rounds and the cup. Three are visible at a
// time.
#pragma once

namespace club::arena::bracket {

inline constexpr int columns = 5, inView = 3, rounds = columns - 1;
inline constexpr double columnWidth = 340, boxHeight = 110, viewHeight = 560;

constexpr int tiesInRound(int round) { return 1 << (rounds - round); }

struct BracketColumn {
  double height = 0;
  double first = 0, gap = 0;  // distance from the column's middle to the first tie, and between ties
  double lines = 1;
};

// Columns are numbered from 1. `leftmostColumn` is fractional while the bracket scrolls.
BracketColumn layOutColumn(int round, double leftmostColumn);
double bracketHeight(double leftmostColumn);

}  // namespace club::arena::bracket
