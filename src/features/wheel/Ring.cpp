#include "features/wheel/Ring.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/items/RewardRow.h"
#include "host/Time.h"

namespace club::wheel {
namespace {

constexpr size_t laps = 3;
// The light's speeds are in steps per second, and `accelerationTime` is in seconds.
constexpr double minSpeed = 10, maxSpeed = 30, accelerationTime = 0.5;
constexpr double timeOnPrize = 1;  // seconds

double pauseAfter(double seconds) {
  const double progress = std::min(1.0, seconds / accelerationTime);
  return 1 / (minSpeed + (maxSpeed - minSpeed) * std::sin(progress * std::numbers::pi / 2));
}

}  // namespace

void Ring::initView(const std::vector<Value>& prizes) {
  spinningLabel->hide();
  for (size_t i = 0; i < slots_.size(); ++i) {
    slots_[i]->show(i < prizes.size());
    if (i < prizes.size()) showRewards(*slots_[i]->iconReward, prizes[i], {.box = {.showsName = true}});
  }
}

Task<> Ring::spin(Deferred<PrizeSlots> prizeSlots) {
  spinningLabel->show();
  for (const auto& slot : slots_) slot->animator->play("LuckWheelDefaultAnimation");
  const double startedAt = hostTime().gameTime;
  double pause = 0;
  size_t step = 0;
  for (; !prizeSlots.hasValue() || step < laps * slots_.size(); ++step) {
    pause = pauseAfter(hostTime().gameTime - startedAt);
    co_await seconds(pause);
    light(step);
  }
  for (const size_t slot : co_await prizeSlots) {
    if (slot >= slots_.size() || !slots_[slot]->isShown()) continue;
    for (bool isOnPrize = false; !isOnPrize; ++step) {
      co_await seconds(pause);
      light(step);
      isOnPrize = step % slots_.size() == slot;
    }
    slots_[slot]->animator->play("LuckWheelShiningAnimation");
    co_await seconds(timeOnPrize);
  }
  spinningLabel->hide();
}

}  // namespace club::wheel
