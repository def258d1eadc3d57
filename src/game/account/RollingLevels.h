// Rolls the player's level from the old to the new number, like a counter. Each passing number pushes a
// needle. Without pictures, the new level appears immediately.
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
  void finish();  // ends the animation immediately
  const Deferred<bool> over;

 private:
  struct Needle {
    double from = 0, to = 0, time = 0;  // the current swing: angles in degrees, and time in seconds
    std::ptrdiff_t passed = 0;          // count of passed numbers
  };

  Ui<Node> pointer{this, "pointer"};
  std::vector<std::shared_ptr<Text>> levelTexts_;
  double centerIndex_ = 0;  // index of the number in the centre
  Needle needle_;

  double last() const { return static_cast<double>(levelTexts_.size()) - 2; }
  Task<> roll(double way);
  Task<> settle();
  void place();
  void pushNeedle();
  void swingNeedle();
};

}  // namespace club
