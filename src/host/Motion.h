// Advances animations, sounds and tweens in each frame.
#pragma once

#include <memory>
#include <vector>

#include "host/Time.h"

namespace club {

struct TimedObject {
  virtual ~TimedObject() = default;
  virtual bool advance(const Time& time) = 0;  // returns false when the object has finished
};

class Motion {
 public:
  void add(std::shared_ptr<TimedObject> moving) { timedObjects_.push_back(std::move(moving)); }
  void advance(const Time& time);

 private:
  std::vector<std::shared_ptr<TimedObject>> timedObjects_;
};

Motion& motion();

}  // namespace club
