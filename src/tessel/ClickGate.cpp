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
  return !isLocked() && hostTime().frame > closingFrame_ + 1 && hostTime().realTime >= opensAt_;
}
void ClickGate::openAfterNextFrame() { closingFrame_ = hostTime().frame; }
void ClickGate::close() { closingFrame_ = std::numeric_limits<int64_t>::max() - 1; }
void ClickGate::pause() { opensAt_ = hostTime().realTime + doubleTap; }

}  // namespace club
