#include "tessel/ClickGate.h"

#include <limits>

#include "host/Session.h"
#include "host/Time.h"

namespace club {
namespace {

constexpr double doubleTap = 0.3;

}  // namespace

ClickGate& clickGate() { return service<ClickGate>(); }

bool ClickGate::isOpen() const {
  return !isLocked() && hostTime().frame > lastClosedFrame_ && hostTime().realTime >= opensAt_;
}
void ClickGate::openAfterNextFrame() { lastClosedFrame_ = hostTime().frame + 1; }
void ClickGate::close() { lastClosedFrame_ = std::numeric_limits<int64_t>::max(); }
void ClickGate::pause() { opensAt_ = hostTime().realTime + doubleTap; }

}  // namespace club
