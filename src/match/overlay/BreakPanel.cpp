#include "match/overlay/BreakPanel.h"

#include <cmath>

#include "host/Labels.h"
#include "playback/GameSpeed.h"

namespace club::match {

BreakPanel::BreakPanel(MatchScene& scene, double slideSeconds)
    : MatchPanel(scene), animator(this, "animator", slides(slideSeconds)) {}

void BreakPanel::open() {
  match.playback.freeze();
  const Deferred<bool> over;
  continueBtn->onClick([over] { over.give(true); });
  show();
  countdown_ = run(countDown(over));
  run(closeAfter(over));
}

Task<> BreakPanel::countDown(Deferred<bool> over) {
  constexpr int showTime = 5;  // in seconds
  co_await animator->play("MoveIn");
  for (double secondsLeft = showTime; secondsLeft > 0;) {
    showCountdown(static_cast<int>(std::ceil(secondsLeft)));
    co_await nextFrame();
    const double step = playback::countdownTimeStep();
    secondsLeft = step > 0 ? secondsLeft - step : showTime;  // a pause restarts the countdown
  }
  showCountdown(0);
  over.give(true);
}

Task<> BreakPanel::closeAfter(Deferred<bool> over) {
  co_await over;
  countdown_.stop();
  co_await animator->play("MoveOut");
  hide();
  match.display->continueAfterBreak();
}

LABELS({"continueBtn", "continue"});
ROLES({"continueBtn", continueRole});

}  // namespace club::match
