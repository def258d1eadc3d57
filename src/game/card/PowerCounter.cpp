#include "game/card/PowerCounter.h"

#include <algorithm>
#include <cmath>

#include "libs/Text.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr int faces = 10;
constexpr int turnsToLand = 5;
constexpr double spinningTime = 0.03;
const std::string numbers = "Assets/MorvaneRes/Game/UI/Common/Card/Number/";

// A digit's shadow appears after 30% of the turn, and is complete after 70%.
constexpr double shadowStart = 0.3, shadowSlope = 2.25, shadowOffset = 0.575;
constexpr Size shadowSize{60, 40};

constexpr double changeMoveTime = 0.3, changeStayTime = 1.5, changeDistance = 100;

}  // namespace

class PowerDigit : public View {
 public:
  void rest(int face) {
    turning_.stop();
    show(face, 0);
  }
  void spin(int face) {
    turning_ = run([this, face]() -> Task<> {
      for (double turns = 0;; turns += hostTime().gameDelta / spinningTime) {
        show(face + static_cast<int>(turns), std::fmod(turns, 1));
        co_await nextFrame();
      }
    });
  }
  void land(int face, double time) {
    turning_ = run([this, face, time]() -> Task<> {
      const auto curve = [](int turn) { return easedProgress(Ease::InBack, turn / double{turnsToLand}); };
      const int start = face + faces - turnsToLand;
      double elapsed = 0;
      for (int turn = 0; turn < turnsToLand; ++turn) {
        const double length = std::max(time * (curve(turn + 1) - curve(turn)), 0.0);
        for (; elapsed < length; elapsed += hostTime().gameDelta) {
          show(start + turn, elapsed / length);
          co_await nextFrame();
        }
        elapsed -= length;
      }
      show(start + turnsToLand - 1, 1);
    });
  }

 private:
  Ui<Image> midValue{this, "midValue"}, nextValue{this, "nextValue"}, topValue{this, "topValue"},
      shadow{this, "shadow", shadowSize};
  TaskHandle turning_;

  void show(int face, double part) {
    midValue->sprite = numbers + std::to_string(face % faces) + ".png";
    nextValue->sprite = numbers + std::to_string((face + 1) % faces) + ".png";
    topValue->fill = part;
    const double depth = part > shadowStart ? std::min(shadowSlope * part - shadowOffset, 1.0) : 0;
    shadow->alpha = depth;
    shadow->size.y = depth * shadowSize.height;
  }
};

PowerCounter::PowerCounter(int digitCount, double combinedRollSeconds)
    : secondsPerDigit_(combinedRollSeconds / digitCount) {
  // The highest digit comes first on the page.
  for (int index = digitCount; index >= 1; --index)
    digits_.insert(digits_.begin(), addPart<PowerDigit>(*this, std::to_string(index)));
}

void PowerCounter::initPower(double power, bool atOnce) {
  const int64_t value = std::llround(power);
  const bool isRolling = !atOnce && displayedPower_ && *displayedPower_ != value;
  displayedPower_ = value;
  rollAnimation_.stop();

  std::vector<int> rolling;
  int64_t left = value;
  for (const auto& digit : digits_) {
    const int face = static_cast<int>(left % faces);
    if (isRolling && left > 0) {
      digit->spin(face);
      rolling.push_back(face);
    } else {
      digit->rest(face);
    }
    left /= faces;
  }
  if (!rolling.empty()) rollAnimation_ = run(land(std::move(rolling)));
}

Task<> PowerCounter::land(std::vector<int> newFaces) {
  co_await nextFrame();
  for (size_t index = newFaces.size(); index-- > 0;) {
    digits_[index]->land(newFaces[index], secondsPerDigit_);
    co_await seconds(secondsPerDigit_ / 2, Clock::Real);
  }
}

void PowerChangeValue::initPower(double power) {
  const double change = power - lastPower_.value_or(power);
  lastPower_ = power;
  if (change != 0)
    initView(format("%+.0f", change));
  else
    hide();
}

void PowerChangeValue::initView(const std::string& text) {
  valueText->set(text);
  show();
  if (animation_) animation_->kill();
  constexpr double duration = changeMoveTime + changeStayTime + changeMoveTime;
  animation_ = tween(*content, duration, Ease::Linear).onProgress([this](double part) {
    const auto progressSince = [now = part * duration](double startedAt) {
      return easedProgress(Ease::OutCubic, std::clamp((now - startedAt) / changeMoveTime, 0.0, 1.0));
    };
    const double slideIn = progressSince(0), slideOut = progressSince(changeMoveTime + changeStayTime);
    content->alpha = slideIn - slideOut;
    content->position.y = changeDistance * (slideIn - 1 + slideOut);
    if (part == 1) hide();
  });
}

}  // namespace club
