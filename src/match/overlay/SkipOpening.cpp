#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"

namespace club::match {
namespace {

constexpr Color pressedColor, releasedColor{0.44, 0.3, 0};

struct SkipOpening final : MatchPanel {
  Ui<VmButton> skipOpening{this, "skipOpening"};
  Ui<Text> title{skipOpening, "title"};

  explicit SkipOpening(MatchScene& scene) : MatchPanel(scene) {
    title->color = releasedColor;
    skipOpening->onDown([this] { title->color = pressedColor; });
    skipOpening->onUp([this] { title->color = releasedColor; });
    skipOpening->onClick([this] { match.deadBallTime.tryToSkipDeadBallTimeScene(0); });
  }

  void onDisablePreMatch() override { show(!match.info->isDemoMatch); }
  void onMatchStart() override { hide(); }
};

PANEL(SkipOpening, "skipOpeningPanel", Layer::Notice);

LABELS({"skipOpeningPanel", hiddenLabel});

}  // namespace
}  // namespace club::match
