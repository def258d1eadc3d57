// The manager's level rolls like a counter from the old one to the new, past a needle that every number
// kicks. Who reads finds the new one, and all the time he needs.
//
//   content->begin(4, 6);
//   co_await content->over;
#pragma once

#include <vector>

#include "tessel/View.h"

namespace club {

class RollingLevels : public View {
 public:
  void begin(int before, int now);
  void finish();  // at once, if it still rolls
  const Deferred<bool> over;

 private:
  struct Needle {
    double from = 0, to = 0, time = 0;  // of the swing under way, in degrees
    std::ptrdiff_t passed = 0;          // numbers
  };

  Ui<Node> pointer{this, "pointer"};
  std::vector<std::shared_ptr<Text>> numbers_;
  double centerLevel_ = 0;  // the place of the number in the middle, from 0
  Needle needle_;

  double last() const { return static_cast<double>(numbers_.size()) - 2; }
  Task<> roll(double way);
  Task<> settle();
  void place();
  void pushNeedle();
  void swingNeedle();
};

}  // namespace club
