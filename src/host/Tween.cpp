#include "host/Tween.h"

#include <cmath>
#include <numbers>
#include <optional>
#include <vector>

#include "host/Motion.h"
#include "host/Session.h"
#include "host/UnseenAnimations.h"
#include "libs/Debug.h"

namespace club {
namespace {

constexpr double overshoot = 1.70158;  // gives an overshoot of 10%

double inBack(double progress) { return progress * progress * ((overshoot + 1) * progress - overshoot); }

double outElastic(double progress) {
  constexpr double period = 0.3;
  if (progress <= 0 || progress >= 1) return progress;
  return std::pow(2, -10 * progress) * std::sin((progress - period / 4) * 2 * std::numbers::pi / period) + 1;
}

}  // namespace

double easedProgress(Ease ease, double progress) {
  const double remaining = 1 - progress;
  switch (ease) {
    case Ease::Linear: return progress;
    case Ease::OutQuad: return 1 - remaining * remaining;
    case Ease::OutCubic: return 1 - std::pow(remaining, 3);
    case Ease::OutQuart: return 1 - std::pow(remaining, 4);
    case Ease::InOutQuad: return progress < 0.5 ? 2 * progress * progress : 1 - 2 * remaining * remaining;
    case Ease::InQuint: return std::pow(progress, 5);
    case Ease::OutQuint: return 1 - std::pow(remaining, 5);
    case Ease::InBack: return inBack(progress);
    case Ease::OutBack: return 1 - inBack(remaining);
    case Ease::OutElastic: return outElastic(progress);
  }
  return progress;
}

struct Tween::State : TimedObject {
  struct ValueChange {
    double* value;
    std::optional<double> start;
    double end;
  };
  std::weak_ptr<Node> object;  // weak, because the object may own this tween
  double length, elapsed = 0;
  Ease ease;
  Clock clock = Clock::Game;
  std::vector<ValueChange> changes;
  std::function<void(double)> onProgress;
  std::function<void()> onDone;
  Deferred<bool> finished;

  State(const std::shared_ptr<Node>& o, double seconds, Ease e) : object(o), length(seconds), ease(e) {}

  bool advance(const Time& time) override {
    if (finished.hasValue()) return false;
    const auto target = object.lock();
    if (!isAlive(target)) return end(false);
    elapsed += time.elapsed(clock);
    apply(elapsed < length ? easedProgress(ease, elapsed / length) : 1);
    return elapsed < length || end(true);
  }

  void apply(double progress) {
    for (ValueChange& change : changes) {
      if (!change.start) change.start = *change.value;
      *change.value = progress == 1 ? change.end : std::lerp(*change.start, change.end, progress);
    }
    if (auto callback = std::exchange(onProgress, {})) {
      runSafely("a tween", [&] { callback(progress); });
      if (!finished.hasValue()) onProgress = std::move(callback);  // the callback may have killed the tween
    }
  }

  bool end(bool isComplete) {
    // Keeps the callback's captures alive while it runs
    const auto callback = std::exchange(onDone, {});
    onProgress = {};
    if (isComplete && callback) runSafely("a tween", callback);
    finished.give(isComplete);
    return false;
  }
};

Tween tween(Node& object, double seconds, Ease ease) {
  auto state = std::make_shared<Tween::State>(object.sharedThis(), seconds, ease);
  if (service<UnseenAnimations>().mustEndAtOnce) state->elapsed = seconds;
  motion().add(state);
  return Tween(std::move(state));
}

Tween& Tween::to(double& value, double end) {
  state_->changes.push_back({&value, {}, end});
  return *this;
}

Tween& Tween::from(double start, double& value) {
  state_->changes.push_back({&value, start, value});
  value = start;
  return *this;
}

Tween& Tween::onProgress(std::function<void(double)> callback) {
  state_->onProgress = std::move(callback);
  return *this;
}

Tween& Tween::withClock(Clock clock) {
  state_->clock = clock;
  return *this;
}

Tween& Tween::then(std::function<void()> done) {
  state_->onDone = std::move(done);
  return *this;
}

bool Tween::isRunning() const { return !state_->finished.hasValue(); }
void Tween::kill() {
  if (isRunning()) state_->end(false);
}
Deferred<bool>::Awaiter Tween::operator co_await() const { return state_->finished.operator co_await(); }

}  // namespace club
