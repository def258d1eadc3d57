#include "tessel/ClickGate.h"

#include <limits>

#include "host/Session.h"
#include "host/Time.h"

namespace club {
namespace {

constexpr double doubleTap = 0.3;  // in seconds; a double tap is faster than this

}  // namespace

ClickGate& clickGate() { return service<ClickGate>(); }

bool ClickGate::open() const {
  return !locked() && gameClock().frame > lastClickFrame_ + 1 && gameClock().unscaled >= opensAt_;
}
void ClickGate::passed() { lastClickFrame_ = gameClock().frame; }
void ClickGate::shut() { lastClickFrame_ = std::numeric_limits<int64_t>::max() - 1; }
void ClickGate::pause() { opensAt_ = gameClock().unscaled + doubleTap; }

}  // namespace club
