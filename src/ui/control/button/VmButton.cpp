/*
 * Lets a click through by a frame number that all buttons share, and runs its function at the
 * frame's end.
 */
#include "ui/control/button/VmButton.h"

#include "host/Session.h"
#include "host/Time.h"

namespace club {
namespace {

struct ClickGate {
  int64_t frameCount = -1;  // of the last accepted click
};

}  // namespace

void VmButton::onPointerClick(const PointerEvent&) {
  int64_t& last = service<ClickGate>().frameCount;
  // After a click in frame 10, frames 10 and 11 are refused and 12 is accepted.
  if (gameClock().frame <= last + 1) return;
  last = gameClock().frame;
  run([this]() -> Task<> {
    co_await waitForEndOfFrame();
    if (onClick_) onClick_();
  });
}

}  // namespace club
