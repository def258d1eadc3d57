// Where everything stands in the tree of the knockout. Its five columns are the four rounds and the cup, and
// three of them are in view. As a column comes to the left edge, its ties spread from between those that feed
// them over the whole height.
#pragma once

namespace club::arena::bracket {

inline constexpr int columns = 5, inView = 3, rounds = columns - 1;
inline constexpr double columnWidth = 340, boxHeight = 110, viewHeight = 560;

constexpr int tieCountIn(int round) { return 1 << (rounds - round); }  // rounds from 1: 8, 4, 2, 1

struct Column {
  double height = 0;
  double first = 0, gap = 0;  // above its middle: the first tie, and from there to the next ones
  double lines = 1;           // how clearly it is joined to the next column
};

// `left` is the column at the left edge, from 1; between two whole ones it is a fraction.
Column layOut(int round, double left);
double heightAt(double left);  // of all

}  // namespace club::arena::bracket
