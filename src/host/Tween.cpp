#include "host/Tween.h"

#include <cmath>
#include <numbers>
#include <optional>
#include <vector>

#include "host/Motion.h"
#include "libs/Debug.h"

namespace club {
namespace {

constexpr double overshoot = 1.70158;  // overshoots by 10%

double inBack(double part) { return part * part * ((overshoot + 1) * part - overshoot); }

double outElastic(double part) {
  constexpr double period = 0.3;
  if (part <= 0 || part >= 1) return part;
  return std::pow(2, -10 * part) * std::sin((part - period / 4) * 2 * std::numbers::pi / period) + 1;
}

}  // namespace

double easedProgress(Ease ease, double progress) {
  const double left = 1 - progress;
  switch (ease) {
    case Ease::Linear: return progress;
    case Ease::OutQuad: return 1 - left * left;
    case Ease::OutCubic: return 1 - std::pow(left, 3);
    case Ease::OutQuart: return 1 - std::pow(left, 4);
    case Ease::InOutQuad: return progress < 0.5 ? 2 * progress * progress : 1 - 2 * left * left;
    case Ease::InQuint: return std::pow(progress, 5);
    case Ease::OutQuint: return 1 - std::pow(left, 5);
    case Ease::InBack: return inBack(progress);
    case Ease::OutBack: return 1 - inBack(left);
    case Ease::OutElastic: return outElastic(progress);
  }
  return progress;
}

struct Tween::State : Moving {
  struct Path {
    double* value;
    std::optional<double> start;
    double end;
  };
  std::weak_ptr<Node> object;  // weak, because the object may own this tween
  double length, passed = 0;
  Ease ease;
  Clock clock = Clock::Game;
  std::vector<Path> paths;
  std::function<void(double)> change;
  std::function<void()> done;
  Deferred<bool> over;

  State(const std::shared_ptr<Node>& o, double seconds, Ease e) : object(o), length(seconds), ease(e) {}

  bool advance(const Time& time) override {
    if (over.given()) return false;
    const auto moved = object.lock();
    if (!alive(moved)) return end(false);
    passed += time.passed(clock);
    move(passed < length ? easedProgress(ease, passed / length) : 1);
    return passed < length || end(true);
  }

  void move(double part) {
    for (Path& path : paths) {
      if (!path.start) path.start = *path.value;
      *path.value = part == 1 ? path.end : std::lerp(*path.start, path.end, part);
    }
    if (auto now = std::exchange(change, {})) {
      guarded("a tween", [&] { now(part); });
      if (!over.given()) change = std::move(now);  // the function may have killed the tween
    }
  }

  bool end(bool isComplete) {
    // Keeps the callback's captures alive while it runs
    const auto last = std::exchange(done, {});
    change = {};
    if (isComplete && last) guarded("a tween", last);
    over.give(isComplete);
    return false;
  }
};

Tween tween(Node& object, double seconds, Ease ease) {
  auto state = std::make_shared<Tween::State>(object.held(), seconds, ease);
  motion().add(state);
  return Tween(std::move(state));
}

Tween& Tween::to(double& value, double end) {
  state_->paths.push_back({&value, {}, end});
  return *this;
}

Tween& Tween::from(double start, double& value) {
  state_->paths.push_back({&value, start, value});
  value = start;
  return *this;
}

Tween& Tween::change(std::function<void(double)> set) {
  state_->change = std::move(set);
  return *this;
}

Tween& Tween::by(Clock clock) {
  state_->clock = clock;
  return *this;
}

Tween& Tween::then(std::function<void()> done) {
  state_->done = std::move(done);
  return *this;
}

bool Tween::running() const { return !state_->over.given(); }
void Tween::kill() {
  if (running()) state_->end(false);
}
Deferred<bool>::Awaiter Tween::operator co_await() const { return state_->over.operator co_await(); }

}  // namespace club
