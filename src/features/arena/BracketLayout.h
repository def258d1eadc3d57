// Calculates the positions of the ties in the knockout bracket.
#pragma once

namespace club::arena::bracket {

// The last column shows the cup.
inline constexpr int columnCount = 5, visibleColumnCount = 3, roundCount = columnCount - 1;
inline constexpr double columnWidth = 340, boxHeight = 110, viewHeight = 560;

constexpr int tieCountInRound(int round) { return 1 << (roundCount - round); }

struct BracketColumn {
  double height = 0;
  double first = 0;  // the first tie's height above the middle of the column
  double gap = 0;    // between ties
  double lineAlpha = 1;
};

// Rounds and columns are numbered from 1.
BracketColumn columnLayout(int round, double leftmostColumn);
double bracketHeight(double leftmostColumn);

}  // namespace club::arena::bracket
