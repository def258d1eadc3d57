#include "features/arena/BracketLayout.h"

#include <algorithm>
#include <cmath>

namespace club::arena::bracket {
namespace {

// Space above the first tie of rounds 2 and 3, for each position of the round's column on the screen
constexpr double margins[][inView] = {{0, boxHeight / 2, boxHeight / 2},
                                      {0, viewHeight / 4 - boxHeight / 2, boxHeight * 1.5}};
constexpr int firstThatSpreads = 2, lastThatSpreads = 3;

double boxesOf(int round) { return tiesInRound(round) * boxHeight; }
double heightWith(int round) { return std::max(boxesOf(round), viewHeight); }

template <class Entry>
double between(Entry entry, double place, int last) {
  const int whole = static_cast<int>(place);
  const double from = entry(std::min(whole, last)), to = entry(std::min(whole + 1, last));
  return from + (to - from) * (place - whole);
}

}  // namespace

double bracketHeight(double left) { return between(heightWith, left, rounds); }

BracketColumn layOutColumn(int round, double left) {
  const int ties = tiesInRound(round);
  BracketColumn column{.height = std::max(boxesOf(round), bracketHeight(left)), .gap = boxHeight};
  if (round == static_cast<int>(left)) column.lines = 1 - (left - std::floor(left));
  double margin = (column.height - boxesOf(round)) / 2;
  if (round >= firstThatSpreads && round <= lastThatSpreads) {
    const double place = std::max(1.0, round - left + 1);
    const auto marginAt = [&](int at) { return margins[round - firstThatSpreads][at - 1]; };
    margin = between(marginAt, place, inView);
    column.gap = (column.height - 2 * margin - boxesOf(round)) / (ties - 1) + boxHeight;
  }
  column.first = column.height / 2 - margin - boxHeight / 2;
  return column;
}

}  // namespace club::arena::bracket
