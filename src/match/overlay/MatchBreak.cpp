// A banner that crosses the screen before and after a replay
#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"

namespace club::match {
namespace {

using namespace playback;

struct MatchBreak final : MatchPanel {
  Ui<Animator> animator{this, "animator", Clips{{"MatchBreak", 1}}, Clock::Real};

  explicit MatchBreak(MatchScene& scene) : MatchPanel(scene) {
    match.playbackManager.showMatchBreak = [this] { run(play()); };
  }

  void initPlaybackClip(const ReplaySummary&) override { playUnlessHighlights(); }
  void onPlaybackEnds() override { playUnlessHighlights(); }

  void playUnlessHighlights() {
    if (!match.playbackManager.isPlaybackMatchHighlights() && !match.info->isDemoMatch) run(play());
  }
  Task<> play() {
    show();
    if (!co_await animator->play("MatchBreak")) co_return;
    hide();
    match.playbackManager.onMatchBreakAnimEnd();
  }
};

PANEL(MatchBreak, "matchBreak", Layer::Notice);

LABELS({"matchBreak", ""});

}  // namespace
}  // namespace club::match
