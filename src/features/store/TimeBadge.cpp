#include "features/store/TimeBadge.h"

#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "tessel/control/Timer.h"

namespace club::store {

void TimeBadge::initView(const Value& end) {
  const double seconds = std::round(secondsUntil(end));
  const auto [day, hour, minute, second] = toDuration(seconds);
  const bool isFullHour = day == 0 && hour > 0 && minute == 0;  // intended: no badge at a full hour
  show(seconds > 0 && !isFullHour);
  timeLimitText->set(day > 0    ? trans(textKeyPrefix_ + "_day", day, hour, minute)
                     : hour > 0 ? trans(textKeyPrefix_ + "_hour", hour, minute)
                                : trans(textKeyPrefix_ + "_minute", minute));
}

}  // namespace club::store
