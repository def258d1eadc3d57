// Animates an object's numbers, such as its position or transparency.
//
//   tween(*box, 0.2).to(box->alpha, 0.5).to(box->scale.x, 0);              // both at once
//   tween(*box, 0.3, Ease::OutCubic).from(-100, box->position.y).then([this] { ready(); });
//   if (co_await tween(*box, 0.3).to(box->alpha, 0)) ...    // in a task: true if the tween reached its end
//
// If the tween is killed or its object is destroyed, the function passed to `then` isn't called.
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

double easedProgress(Ease ease, double progress);

class Tween {
 public:
  struct State;
  explicit Tween(std::shared_ptr<State> state) : state_(std::move(state)) {}

  // `value` must belong to the object that was passed to `tween`.
  Tween& to(double& value, double end);
  Tween& from(double start, double& value);
  Tween& onProgress(std::function<void(double progress)> callback);
  Tween& withClock(Clock clock);
  Tween& then(std::function<void()> done);

  bool isRunning() const;
  void kill();
  Deferred<bool>::Awaiter operator co_await() const;

 private:
  std::shared_ptr<State> state_;
};

Tween tween(Node& object, double seconds, Ease ease = Ease::OutQuad);

}  // namespace club
