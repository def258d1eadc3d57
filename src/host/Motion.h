// What goes on by itself from frame to frame: clips, sounds, tweens.
#pragma once

#include <memory>
#include <vector>

namespace club {

struct Moving {
  virtual ~Moving() = default;
  virtual bool advance(double gameTime, double realTime) = 0;  // the seconds since last time; false ends it
};

class Motion {
 public:
  void add(std::shared_ptr<Moving> moving) { moving_.push_back(std::move(moving)); }
  void advance(double gameTime, double realTime);

 private:
  std::vector<std::shared_ptr<Moving>> moving_;
};

Motion& motion();

}  // namespace club
