#include "tessel/ClickGate.h"

#include <limits>

#include "host/Session.h"
#include "host/Time.h"

namespace club {
namespace {

constexpr double doubleTapTime = 0.3;  // in seconds

}  // namespace

ClickGate& clickGate() { return service<ClickGate>(); }

bool ClickGate::isOpen() const {
  return !isLocked() && hostTime().frame > opensAfterFrame_ && hostTime().realTime >= opensAt_;
}
void ClickGate::openAfterNextFrame() { opensAfterFrame_ = hostTime().frame + 1; }
void ClickGate::close() { opensAfterFrame_ = std::numeric_limits<int64_t>::max(); }
void ClickGate::closeBriefly() { opensAt_ = hostTime().realTime + doubleTapTime; }

}  // namespace club
