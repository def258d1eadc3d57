#include "features/arena/BracketLayout.h"

#include <algorithm>
#include <cmath>

namespace club::arena::bracket {
namespace {

// The space above the ties of rounds 2 and 3, while the round is in the first, second or third visible column
constexpr double margins[][visibleColumnCount] = {{0, boxHeight / 2, boxHeight / 2},
                                                  {0, viewHeight / 4 - boxHeight / 2, boxHeight * 1.5}};
constexpr int firstSpreadRound = 2, lastSpreadRound = 3;

double totalBoxHeight(int round) { return tieCountInRound(round) * boxHeight; }
double columnHeight(int round) { return std::max(totalBoxHeight(round), viewHeight); }

template <class ValueAt>
double interpolate(ValueAt valueAt, double position, int lastIndex) {
  const int index = static_cast<int>(position);
  const double from = valueAt(std::min(index, lastIndex)), to = valueAt(std::min(index + 1, lastIndex));
  return from + (to - from) * (position - index);
}

}  // namespace

double bracketHeight(double leftmostColumn) { return interpolate(columnHeight, leftmostColumn, roundCount); }

BracketColumn columnLayout(int round, double leftmostColumn) {
  const int ties = tieCountInRound(round);
  BracketColumn column{.height = std::max(totalBoxHeight(round), bracketHeight(leftmostColumn)),
                       .gap = boxHeight};
  if (round == static_cast<int>(leftmostColumn))
    column.lineAlpha = 1 - (leftmostColumn - std::floor(leftmostColumn));
  double margin = (column.height - totalBoxHeight(round)) / 2;
  if (round >= firstSpreadRound && round <= lastSpreadRound) {
    const double screenPosition = std::max(1.0, round - leftmostColumn + 1);
    const auto marginAt = [&](int index) { return margins[round - firstSpreadRound][index - 1]; };
    margin = interpolate(marginAt, screenPosition, visibleColumnCount);
    // Spreads the ties evenly between the margins.
    column.gap = (column.height - 2 * margin - totalBoxHeight(round)) / (ties - 1) + boxHeight;
  }
  column.first = column.height / 2 - margin - boxHeight / 2;
  return column;
}

}  // namespace club::arena::bracket
