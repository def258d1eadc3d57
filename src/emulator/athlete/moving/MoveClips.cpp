// Selects the clip for a movement. This runs for every moving athlete in every frame, so the sets of matching
// table rows are precomputed, with one bit per row.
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

using Rows = std::uint32_t;

struct Range {
  double min, max;
  double distanceTo(double value) const { return std::min(std::abs(min - value), std::abs(max - value)); }
};
Range turnsOf(const MoveRow& row) { return {row.move.min, row.move.max}; }
Range speedsOf(const MoveRow& row) { return {row.speedMin - num::eps, row.speedMax + num::eps}; }

// Finds the rows whose range contains a value. `changes_` lists the values where ranges begin or end, each
// with the rows that apply from there on. `before_` contains starting points that shorten the search.
class RowsAt {
 public:
  RowsAt(std::span<const MoveRow> rows, Range (*rangeOf)(const MoveRow&)) {
    for (const MoveRow& row : rows) {
      changes_.push_back({rangeOf(row).min});
      changes_.push_back({rangeOf(row).max});
    }
    changes_.push_back({std::numeric_limits<double>::infinity()});
    std::ranges::sort(changes_, {}, &Change::from);
    for (Change& change : changes_) {
      for (std::size_t i = 0; i < rows.size(); ++i) {
        const auto [min, max] = rangeOf(rows[i]);
        if (min <= change.from && change.from < max) change.rows |= Rows{1} << i;
      }
    }
    for (std::size_t cell = 0; cell < cells; ++cell) {
      while (changes_[before_[cell] + 1].from < valueAt(cell)) ++before_[cell];
    }
  }

  Rows operator()(double value) const {
    const Change* change = &changes_[before_[cellOf(value)]];
    while (change[1].from < value) ++change;
    return change->rows;
  }

 private:
  static constexpr std::size_t cells = 256;
  static constexpr double least = -2, cellsEach = 20;  // turns range from -2 to 2, speeds from 0 to 10

  static double valueAt(std::size_t cell) { return least + static_cast<double>(cell) / cellsEach; }
  static std::size_t cellOf(double value) {
    return static_cast<std::size_t>(num::clamp((value - least) * cellsEach, 0, cells - 1));
  }

  struct Change {
    double from;
    Rows rows = 0;
  };
  std::vector<Change> changes_;
  std::array<std::uint8_t, cells> before_{};
};

struct Index {
  std::vector<MoveRow> rows;
  Rows defence;
  RowsAt atTurns{rows, turnsOf}, atSpeed{rows, speedsOf};
};

Index makeIndex() {
  const auto defence = defenseAnimationConfig(), anybody = nonTurnAnimationConfig();
  std::vector<MoveRow> rows(defence.begin(), defence.end());
  rows.insert(rows.end(), anybody.begin(), anybody.end());
  return {std::move(rows), (Rows{1} << defence.size()) - 1};
}

std::size_t first(Rows rows) { return static_cast<std::size_t>(std::countr_zero(rows)); }

const MoveRow& nearest(const Index& index, Rows rows, Range (*rangeOf)(const MoveRow&), double value) {
  Best<std::size_t> best;
  for (; rows; rows &= rows - 1) best.offer(first(rows), -rangeOf(index.rows[first(rows)]).distanceTo(value));
  return index.rows[*best.chosen];
}

}  // namespace

const MoveRow& chooseMoveRow(Athlete& athlete, double turns, double speed, MovePriority priority) {
  static const Index index = makeIndex();
  const Rows atTurns = index.atTurns(turns), atSpeed = index.atSpeed(speed), others = ~index.defence;
  Rows fitting = atTurns & atSpeed;
  fitting &= athlete.team->isDefendRole() && (fitting & index.defence) ? index.defence : others;
  if (fitting) {
    for (int skipped = rng(athlete).integer(0, std::popcount(fitting) - 1); skipped > 0; --skipped)
      fitting &= fitting - 1;
    return index.rows[first(fitting)];
  }
  if (priority == MovePriority::speed && (atSpeed & others))
    return nearest(index, atSpeed & others, turnsOf, turns);
  return nearest(index, atTurns & others, speedsOf, speed);
}

}  // namespace emulator
