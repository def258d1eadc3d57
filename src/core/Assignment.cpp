#include "core/Assignment.h"

#include <utility>

namespace club::team {
namespace {

// Fills the positions one after another. Each new position may take a footballer from another position, which
// then takes a footballer from a third position, and so on. The last position takes a free footballer. The
// total stays optimal, because each new position uses the best of these chains.
class Assignment {
 public:
  explicit Assignment(const Worth& worth)
      : worth_(worth), isFree_(worth.empty() ? 0 : worth[0].size(), true) {
    while (manAt.size() < worth.size()) fillNext();
  }

  std::vector<size_t> manAt;  // by position

 private:
  const Worth& worth_;
  std::vector<bool> isFree_;          // by footballer
  std::vector<long> gainOfFreeing_;   // by position: total gain if its footballer moves to `nextPosition_`
  std::vector<size_t> nextPosition_;  // by position: the new position of its footballer

  long worth(size_t index, size_t man) const { return man == nobody ? 0 : worth_[index][man]; }

  size_t bestFree(size_t index) const {
    size_t best = nobody;
    for (size_t man = 0; man < isFree_.size(); ++man)
      if (isFree_[man] && (best == nobody || worth_[index][man] > worth_[index][best])) best = man;
    return best;
  }

  void fillNext() {
    const size_t next = manAt.size();
    manAt.push_back(nobody);
    findMoves(next);
    const auto all = [this](size_t index) { return gainOfFreeing_[index] + worth(index, bestFree(index)); };
    size_t last = next;
    for (size_t index = next; index-- > 0;)
      if (all(index) > all(last)) last = index;
    size_t man = bestFree(last);
    if (man != nobody) isFree_[man] = false;
    for (size_t index = last;; index = nextPosition_[index]) {
      std::swap(man, manAt[index]);
      if (index == next) return;
    }
  }

  void findMoves(size_t next) {
    const auto gain = [this](size_t index, size_t other) {
      return worth(index, manAt[other]) - worth(other, manAt[other]);
    };
    gainOfFreeing_.assign(next + 1, 0);
    nextPosition_.assign(next + 1, next);
    for (size_t other = 0; other < next; ++other) gainOfFreeing_[other] = gain(next, other);
    for (bool finds = true; finds;) {
      finds = false;
      for (size_t index = 0; index < next; ++index)
        for (size_t other = 0; other < next; ++other) {
          const long won = gainOfFreeing_[index] + gain(index, other);
          if (won <= gainOfFreeing_[other]) continue;
          gainOfFreeing_[other] = won;
          nextPosition_[other] = index;
          finds = true;
        }
    }
  }
};

}  // namespace

std::vector<size_t> bestAssignment(const Worth& worth) { return Assignment(worth).manAt; }

}  // namespace club::team
