#include "rules/Assignment.h"

#include <utility>

namespace club::team {
namespace {

// Fills one position at a time. Footballers who already have a position may move to another one.
class Assignment {
 public:
  explicit Assignment(const Worth& worth)
      : worth_(worth), isFree_(worth.empty() ? 0 : worth[0].size(), true) {
    while (footballerAt.size() < worth.size()) fillNext();
  }

  std::vector<size_t> footballerAt;  // by position

 private:
  const Worth& worth_;
  std::vector<bool> isFree_;  // by footballer
  // While a new position is filled, a chain of moves can lead from any position to it. For each position, these
  // are the chain's total gain in worth, and where the position's footballer moves.
  std::vector<long> gainOfMoves_;
  std::vector<size_t> nextPosition_;

  long worth(size_t position, size_t footballer) const {
    return footballer == nobody ? 0 : worth_[position][footballer];
  }

  size_t bestFree(size_t position) const {
    size_t best = nobody;
    for (size_t footballer = 0; footballer < isFree_.size(); ++footballer)
      if (isFree_[footballer] && (best == nobody || worth_[position][footballer] > worth_[position][best]))
        best = footballer;
    return best;
  }

  void fillNext() {
    const size_t newPosition = footballerAt.size();
    footballerAt.push_back(nobody);
    findMoves(newPosition);
    const auto totalGain = [this](size_t position) {
      return gainOfMoves_[position] + worth(position, bestFree(position));
    };
    size_t last = newPosition;
    for (size_t position = newPosition; position-- > 0;)
      if (totalGain(position) > totalGain(last)) last = position;
    size_t footballer = bestFree(last);
    if (footballer != nobody) isFree_[footballer] = false;
    for (size_t position = last;; position = nextPosition_[position]) {
      std::swap(footballer, footballerAt[position]);
      if (position == newPosition) return;
    }
  }

  void findMoves(size_t newPosition) {
    const auto gain = [this](size_t position, size_t other) {
      return worth(position, footballerAt[other]) - worth(other, footballerAt[other]);
    };
    gainOfMoves_.assign(newPosition + 1, 0);
    nextPosition_.assign(newPosition + 1, newPosition);
    for (size_t other = 0; other < newPosition; ++other) gainOfMoves_[other] = gain(newPosition, other);
    for (bool hasChanged = true; hasChanged;) {
      hasChanged = false;
      for (size_t position = 0; position < newPosition; ++position)
        for (size_t other = 0; other < newPosition; ++other) {
          const long newGain = gainOfMoves_[position] + gain(position, other);
          if (newGain <= gainOfMoves_[other]) continue;
          gainOfMoves_[other] = newGain;
          nextPosition_[other] = position;
          hasChanged = true;
        }
    }
  }
};

}  // namespace

std::vector<size_t> bestAssignment(const Worth& worth) { return Assignment(worth).footballerAt; }

}  // namespace club::team
