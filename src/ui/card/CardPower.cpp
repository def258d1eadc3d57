#include "ui/card/CardPower.h"

#include <algorithm>
#include <cmath>

#include "libs/Text.h"
#include "ui/common/addPart.h"

namespace club {
namespace {

constexpr int faces = 10;
constexpr int facesToLand = 5;         // that pass before a digit comes to rest
constexpr double spinningTime = 0.03;  // of each face until then
const std::string numbers = "Assets/MorvaneRes/Game/UI/Common/Card/Number/";

// The next face casts a shadow as it turns over the last one: from here on, and in full from there.
constexpr double shadowBegins = 0.3, shadowSlope = 2.25, shadowOffset = 0.575;
constexpr Size shadowSize{60, 40};

constexpr double changeMoves = 0.3, changeStays = 1.5, changeWay = 100;

int after(int face) { return (face + 1) % faces; }
std::string pictureOf(int face) { return numbers + std::to_string(face) + ".png"; }

}  // namespace

class PowerDigit : public View {
 public:
  void rest(int face) {
    turning_.stop();
    show(face);
  }
  void spin(int face) {
    turning_ = run([this, face]() -> Task<> {
      for (int now = face;; now = after(now)) co_await turn(now, spinningTime);
    });
  }
  // Slower and slower. The curve begins with a swing back, in which the first faces take no time.
  void land(int face, double time) {
    turning_ = run([this, face, time]() -> Task<> {
      double passed = 0;
      for (int step = 1; step <= facesToLand; ++step) {
        const double until = time * eased(Ease::InBack, static_cast<double>(step) / facesToLand);
        co_await turn((face - facesToLand + step - 1 + faces) % faces, until - passed);
        passed = until;
      }
    });
  }

 private:
  Ui<Image> midValue{this, "midValue"}, nextValue{this, "nextValue"}, topValue{this, "topValue"},
      shadow{this, "shadow", shadowSize};
  TaskHandle turning_;

  void show(int face) {
    midValue->sprite = pictureOf(face);
    nextValue->sprite = pictureOf(after(face));
    turnTo(0);
  }

  // From this face to the next. Every face shows for a frame at least.
  Task<> turn(int face, double time) {
    show(face);
    double passed = 0;
    do {
      co_await nextFrame();
      passed += gameClock().delta;
      turnTo(passed < time ? passed / time : 1);
    } while (passed < time);
  }

  void turnTo(double part) {
    topValue->fill = part;
    const double depth = part > shadowBegins ? std::min(shadowSlope * part - shadowOffset, 1.0) : 0;
    shadow->alpha = depth;
    shadow->size.y = depth * shadowSize.height;
  }
};

CardPower::CardPower(int digits, double totalTime) : time_(totalTime / digits) {
  for (int place = digits; place >= 1; --place)  // the first digit is the highest
    digits_.insert(digits_.begin(), addPart<PowerDigit>(*this, std::to_string(place)));
}

void CardPower::initPower(double power, bool atOnce) {
  const int64_t value = std::llround(power);
  const bool rolls = !atOnce && shown_ && *shown_ != value;
  shown_ = value;
  landing_.stop();

  std::vector<int> rolling;
  int64_t left = value;
  for (const auto& digit : digits_) {
    const int face = static_cast<int>(left % faces);
    if (rolls && left > 0) {
      digit->spin(face);
      rolling.push_back(face);
    } else {
      digit->rest(face);
    }
    left /= faces;
  }
  if (!rolling.empty()) landing_ = run(land(std::move(rolling)));
}

// The highest digit comes to rest first.
Task<> CardPower::land(std::vector<int> rolling) {
  co_await nextFrame();
  for (size_t place = rolling.size(); place-- > 0;) {
    digits_[place]->land(rolling[place], time_);
    co_await seconds(time_ / 2, Clock::Real);
  }
}

void PowerChangeValue::initPower(double power) {
  const double change = power - shown_.value_or(power);
  shown_ = power;
  if (change != 0)
    initView(format("%+.0f", change));
  else
    hide();
}

void PowerChangeValue::initView(const std::string& text) {
  valueText->set(text);
  show();
  if (moving_) moving_->kill();
  constexpr double whole = changeMoves + changeStays + changeMoves;
  moving_ = tween(*content, whole, Ease::Linear).change([this](double part) {
    const auto moved = [now = part * whole](double since) {
      return eased(Ease::OutCubic, std::clamp((now - since) / changeMoves, 0.0, 1.0));
    };
    const double in = moved(0), out = moved(changeMoves + changeStays);
    content->alpha = in - out;
    content->position.y = changeWay * (in - 1 + out);
  });
}

}  // namespace club
