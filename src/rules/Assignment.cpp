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
  std::vector<long> gainIfFreed_;
  std::vector<size_t> nextPosition_;

  long worth(size_t index, size_t footballer) const {
    return footballer == nobody ? 0 : worth_[index][footballer];
  }

  size_t bestFree(size_t index) const {
    size_t best = nobody;
    for (size_t footballer = 0; footballer < isFree_.size(); ++footballer)
      if (isFree_[footballer] && (best == nobody || worth_[index][footballer] > worth_[index][best]))
        best = footballer;
    return best;
  }

  void fillNext() {
    const size_t next = footballerAt.size();
    footballerAt.push_back(nobody);
    findMoves(next);
    const auto totalGain = [this](size_t index) {
      return gainIfFreed_[index] + worth(index, bestFree(index));
    };
    size_t last = next;
    for (size_t index = next; index-- > 0;)
      if (totalGain(index) > totalGain(last)) last = index;
    size_t footballer = bestFree(last);
    if (footballer != nobody) isFree_[footballer] = false;
    for (size_t index = last;; index = nextPosition_[index]) {
      std::swap(footballer, footballerAt[index]);
      if (index == next) return;
    }
  }

  void findMoves(size_t next) {
    const auto gain = [this](size_t index, size_t other) {
      return worth(index, footballerAt[other]) - worth(other, footballerAt[other]);
    };
    gainIfFreed_.assign(next + 1, 0);
    nextPosition_.assign(next + 1, next);
    for (size_t other = 0; other < next; ++other) gainIfFreed_[other] = gain(next, other);
    for (bool hasChanged = true; hasChanged;) {
      hasChanged = false;
      for (size_t index = 0; index < next; ++index)
        for (size_t other = 0; other < next; ++other) {
          const long newGain = gainIfFreed_[index] + gain(index, other);
          if (newGain <= gainIfFreed_[other]) continue;
          gainIfFreed_[other] = newGain;
          nextPosition_[other] = index;
          hasChanged = true;
        }
    }
  }
};

}  // namespace

std::vector<size_t> bestAssignment(const Worth& worth) { return Assignment(worth).footballerAt; }

}  // namespace club::team
