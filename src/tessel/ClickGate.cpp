#include "tessel/ClickGate.h"

#include <limits>

#include "host/Host.h"
#include "host/Session.h"
#include "host/Time.h"
#include "host/UnseenAnimations.h"
#include "tessel/PressTimes.h"

namespace club {

ClickGate& clickGate() { return service<ClickGate>(); }

bool ClickGate::isOpen() const {
  return !isLocked() && hostTime().frame > opensAfterFrame_ && hostTime().realTime >= opensAt_;
}
void ClickGate::changeLockCount(int change) {
  lockCount_ += change;
  service<UnseenAnimations>().mustEndAtOnce = isLocked() && !host().options().rendersGraphics;
}
void ClickGate::openAfterNextFrame() { opensAfterFrame_ = hostTime().frame + 1; }
void ClickGate::close() { opensAfterFrame_ = std::numeric_limits<int64_t>::max(); }
void ClickGate::closeBriefly() { opensAt_ = hostTime().realTime + doublePressTime; }

}  // namespace club
