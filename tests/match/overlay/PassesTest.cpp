// All passes that a real match offers must be reachable by a finger, wherever the receivers run.
#include <set>

#include "match/coregame/OnScreen.h"
#include "match/coregame/SimulatedMatch.h"
#include "match/overlay/OptionButton.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct Passes : MatchStage {
  int offered = 0;
  std::set<const OptionButton*> beside;  // buttons outside the screen

  Passes() {
    info->initFrom(sides::makeStoryMatchSetup(tables(), "Q105", 1, 20));
    runner = std::make_shared<SimulatedMatch>(info);
  }

  std::vector<std::shared_ptr<OptionButton>> passes() {
    std::vector<std::shared_ptr<OptionButton>> all;
    const auto panel = scene().display->find("manualOperatePanel");
    if (panel && panel->isShown())
      for (const auto& option : panel->find("options")->children())
        if (const auto button = std::dynamic_pointer_cast<OptionButton>(option);
            button && button->isVisible() && button->choice.type == ManualOperateType::Pass)
          all.push_back(button);
    return all;
  }

  void turnAround() {
    constexpr double swipe = 350;  // in pixels; slightly less than the camera's view
    for (int turn = 0; turn < 18 && !beside.empty(); ++turn) {
      c.drag("manualOperatePanel", {turn < 6 ? -swipe : swipe, 0}, 1);
      std::erase_if(beside, [](const OptionButton* pass) { return isOnScreen(pass->position); });
    }
  }
};

TEST_F(Passes, TurningTheCameraBringsNearlyAllReceiversIntoView) {
  int unseen = 0;
  while (scene().playback.live.keyFrame.matchEvent != MatchState::GameOver) {
    c.seconds(0.5);
    if (passes().empty()) continue;
    c.seconds(0.8);  // the camera has moved behind him
    const auto now = passes();
    if (now.empty()) continue;
    for (const auto& pass : now) {
      ++offered;
      if (isOnScreen(pass->position)) continue;
      beside.insert(pass.get());
      EXPECT_TRUE(pass->edgeMarker->isVisible() && isOnScreen(pass->edgeMarker->toScreen()));
    }
    turnAround();
    unseen += static_cast<int>(beside.size());
    beside.clear();
    c.tapNow(now.front()->objectName);
    c.seconds(2);
  }
  EXPECT_GT(offered, 10);
  EXPECT_LE(unseen, offered / 10) << "only receivers right behind the passer may be out of view";
}

}  // namespace
}  // namespace club::match
