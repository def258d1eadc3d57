// Tells new players that they can skip a match.
#include <algorithm>

#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"
#include "tessel/Resources.h"

namespace club::match {
namespace {

using namespace playback;

constexpr std::string_view firstStages[] = {"Q101", "Q102"};
constexpr int lead = 2;

struct SkipTip final : MatchPanel {
  using MatchPanel::MatchPanel;

  void onMatchEvent(const KeyFrame& frame, MatchState) override {
    if (hasBeenShown_ || frame.playerScore - frame.opponentScore != lead ||
        !std::ranges::count(firstStages, match.info->context.stage))
      return;
    hasBeenShown_ = true;
    resources().addChild(*this, "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/SkipMatch.prefab");
    show();
  }
  void onShootStart(const Action&) override { hide(); }
  void onManualOperateActivated() override { hide(); }
  void onHalfTime() override { hide(); }
  void onPenaltyShootOut() override { hide(); }

 private:
  bool hasBeenShown_ = false;
};

PANEL(SkipTip, "skipTip", Layer::Prompt);

// The button says "close" instead of "continue", because the match hasn't stopped for the tip.
LABELS({"skipTip", ""}, {"SkipMatch", ""}, {"SkipMatch/btnContinue", "close"});

}  // namespace
}  // namespace club::match
