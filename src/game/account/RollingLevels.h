// Animates a level-up: the numbers roll from the old level to the new one. Each number that passes the needle in
// the middle kicks the needle aside, and then the needle swings back.
//
//   content->begin(4, 6);
//   shadow->onClick([this] { content->finish(); });  // needed in the terminal, where nothing rolls
//   co_await content->finished;
#pragma once

#include <vector>

#include "tessel/View.h"

namespace club {

class RollingLevels : public View {
 public:
  void begin(int oldLevel, int newLevel);
  void finish();
  const Deferred<bool> finished;

 private:
  struct NeedleSwing {
    double from = 0, to = 0;  // angles in degrees
    double time = 0;
    std::ptrdiff_t passedCount = 0;  // how many numbers have passed the needle
  };

  Ui<Node> pointer{this, "pointer"};
  std::vector<std::shared_ptr<Text>> levelTexts_;
  double centerIndex_ = 0;
  NeedleSwing needleSwing_;

  double indexOfNewLevel() const { return static_cast<double>(levelTexts_.size()) - 2; }
  Task<> roll(double distance);
  Task<> settle();
  void place();  // also kicks the needle if a number has passed it
  void kickNeedle();
  void swingNeedle();
};

}  // namespace club
