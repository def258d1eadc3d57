#include "emulator/athlete/moving/MoveClips.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <limits>
#include <vector>

#include "emulator/state/Match.h"

namespace emulator {
namespace {

using RowSet = std::uint32_t;

struct Range {
  double min, max;
  double distanceTo(double value) const { return std::min(std::abs(min - value), std::abs(max - value)); }
};
Range pseudoAnglesOf(const MoveRow& row) { return {row.move.min, row.move.max}; }
Range speedsOf(const MoveRow& row) { return {row.speedMin - num::eps, row.speedMax + num::eps}; }

// Finds the rows whose range contains a value. Precomputed cells make this fast.
class RowLookup {
 public:
  RowLookup(std::span<const MoveRow> rows, Range (*rangeOf)(const MoveRow&)) {
    for (const MoveRow& row : rows) {
      changes_.push_back({rangeOf(row).min});
      changes_.push_back({rangeOf(row).max});
    }
    changes_.push_back({std::numeric_limits<double>::infinity()});
    std::ranges::sort(changes_, {}, &Change::from);
    for (Change& change : changes_) {
      for (std::size_t i = 0; i < rows.size(); ++i) {
        const auto [min, max] = rangeOf(rows[i]);
        if (min <= change.from && change.from < max) change.rows |= RowSet{1} << i;
      }
    }
    for (std::size_t cell = 0; cell < cellCount; ++cell) {
      while (changes_[searchStart_[cell] + 1].from < valueAt(cell)) ++searchStart_[cell];
    }
  }

  RowSet operator()(double value) const {
    const Change* change = &changes_[searchStart_[cellOf(value)]];
    while (change[1].from < value) ++change;
    return change->rows;
  }

 private:
  static constexpr std::size_t cellCount = 256;
  static constexpr double minValue = -2, cellsPerUnit = 20;

  static double valueAt(std::size_t cell) { return minValue + static_cast<double>(cell) / cellsPerUnit; }
  static std::size_t cellOf(double value) {
    return static_cast<std::size_t>(num::clamp((value - minValue) * cellsPerUnit, 0, cellCount - 1));
  }

  struct Change {
    double from;
    RowSet rows = 0;
  };
  std::vector<Change> changes_;
  std::array<std::uint8_t, cellCount> searchStart_{};
};

struct Index {
  std::vector<MoveRow> rows;
  RowSet defenceRows;
  RowLookup rowsForPseudoAngle{rows, pseudoAnglesOf}, rowsForSpeed{rows, speedsOf};
};

Index makeIndex() {
  const auto defence = defenseAnimationConfig(), common = nonTurnAnimationConfig();
  std::vector<MoveRow> rows(defence.begin(), defence.end());
  rows.insert(rows.end(), common.begin(), common.end());
  return {std::move(rows), (RowSet{1} << defence.size()) - 1};
}

std::size_t firstRow(RowSet rows) { return static_cast<std::size_t>(std::countr_zero(rows)); }
RowSet withoutFirstRow(RowSet rows) { return rows & (rows - 1); }

const MoveRow& nearest(const Index& index, RowSet rows, Range (*rangeOf)(const MoveRow&), double value) {
  Best<std::size_t> best;
  for (; rows; rows = withoutFirstRow(rows))
    best.offer(firstRow(rows), -rangeOf(index.rows[firstRow(rows)]).distanceTo(value));
  return index.rows[*best.chosen];
}

}  // namespace

const MoveRow& chooseMoveRow(Athlete& athlete, double movePseudoAngle, double speed, MovePriority priority) {
  static const Index index = makeIndex();
  const RowSet atAngle = index.rowsForPseudoAngle(movePseudoAngle), atSpeed = index.rowsForSpeed(speed),
               commonRows = ~index.defenceRows;
  RowSet fitting = atAngle & atSpeed;
  fitting &= athlete.team->isDefendRole() && (fitting & index.defenceRows) ? index.defenceRows : commonRows;
  if (fitting) {
    for (int skipped = rng(athlete).integer(0, std::popcount(fitting) - 1); skipped > 0; --skipped)
      fitting = withoutFirstRow(fitting);
    return index.rows[firstRow(fitting)];
  }
  if (priority == MovePriority::speed && (atSpeed & commonRows))
    return nearest(index, atSpeed & commonRows, pseudoAnglesOf, movePseudoAngle);
  return nearest(index, atAngle & commonRows, speedsOf, speed);
}

}  // namespace emulator
