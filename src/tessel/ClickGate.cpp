#include "tessel/ClickGate.h"

#include <limits>

#include "host/Session.h"
#include "host/Time.h"

namespace club {
namespace {

constexpr double doubleTap = 0.3;

}  // namespace

ClickGate& clickGate() { return service<ClickGate>(); }

bool ClickGate::open() const {
  return !locked() && hostTime().frame > lastClickFrame_ + 1 && hostTime().unscaled >= opensAt_;
}
void ClickGate::passed() { lastClickFrame_ = hostTime().frame; }
void ClickGate::shut() { lastClickFrame_ = std::numeric_limits<int64_t>::max() - 1; }
void ClickGate::pause() { opensAt_ = hostTime().unscaled + doubleTap; }

}  // namespace club
