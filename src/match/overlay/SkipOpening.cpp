// A button that skips the scenes before kick-off
#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"

namespace club::match {
namespace {

constexpr Color pressedColor, releasedColor{0.44, 0.3, 0};

struct SkipButton : VmButton {
  Ui<Text> title{this, "title"};

  SkipButton() { title->color = releasedColor; }
  void touchDown(bool pressed) override { title->color = pressed ? pressedColor : releasedColor; }
};

struct SkipOpening final : MatchPanel {
  Ui<SkipButton> skipOpening{this, "skipOpening"};

  explicit SkipOpening(MatchScene& scene) : MatchPanel(scene) {
    skipOpening->onClick([this] { match.deadBallScenes.tryToSkipDeadBallTimeScene(0); });
  }

  void onDisablePreMatch() override { show(!match.info->isDemoMatch); }
  void onMatchStart() override { hide(); }
};

PANEL(SkipOpening, "skipOpeningPanel", Layer::Notice);

LABELS({"skipOpeningPanel", hiddenLabel});

}  // namespace
}  // namespace club::match
