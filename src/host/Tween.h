// Moves values of an object from frame to frame.
//
//   tween(*box, 0.2).to(box->alpha, 0.5).to(box->scale.x, 0);              // both at once
//   tween(*box, 0.3, Ease::OutCubic).from(-100, box->position.y).then([this] { ready(); });
//   if (co_await tween(*box, 0.3).to(box->alpha, 0)) ...    // in a task: true if it came to its end
//
// A tween ends with its object, or when it is killed; then nothing is called.
#pragma once

#include <functional>
#include <memory>

#include "host/Node.h"
#include "host/Time.h"

namespace club {

enum class Ease {
  Linear,
  OutQuad,
  OutCubic,
  OutQuart,
  InOutQuad,
  InQuint,
  OutQuint,
  InBack,
  OutBack,
  OutElastic
};

double easedPart(Ease ease, double part);  // both from 0 to 1

class Tween {
 public:
  struct State;
  explicit Tween(std::shared_ptr<State> state) : state_(std::move(state)) {}

  // The values are members of the object.
  Tween& to(double& value, double end);
  Tween& from(double start, double& value);             // set at once, and moved to what it was
  Tween& change(std::function<void(double part)> set);  // for what is no plain number
  Tween& by(Clock clock);                               // game time unless told otherwise
  Tween& then(std::function<void()> done);

  bool running() const;
  void kill();
  Deferred<bool>::Awaiter operator co_await() const;

 private:
  std::shared_ptr<State> state_;
};

Tween tween(Node& object, double seconds, Ease ease = Ease::OutQuad);

}  // namespace club
