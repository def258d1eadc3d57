#include "features/home/ModePanel.h"

#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/Unlock.h"
#include "game/bars/ScreenLinks.h"
#include "game/redDot/RedDot.h"
#include "host/Labels.h"
#include "tessel/Popups.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"

namespace club::home {
namespace {

constexpr struct {
  const char* button;
  int limitId;  // `ID` in `LevelLimit`; 0 if the mode is always unlocked
} options[] = {{"btnStroy", 0}, {"btnLeague", 2}, {"btnTrain", 3}, {"btnGuild", 9}, {"btnCourt", 6}};

// The guild and grounds buttons don't open a screen yet.
const ScreenLinks modeLinks = {{"btnStroy", StoryMap}, {"btnLeague", EnterLeague}, {"btnTrain", Training}};

constexpr double turnTime = 3, changeTime = 0.5;

struct OptionButton : VmButton {
  Ui<Node> lock{this, "lock"}, sweep{this, "sweep"}, effect{this, "effect"};
  Ui<Text> lockText{this, "lockText"};

  void showLock(int limitId) {
    const bool isOpen = isUnlocked(limitId);
    lock->show(!isOpen);
    sweep->show(isOpen);
    lockText->set(isOpen ? "" : "Level " + levelLimitRow(limitId)["playerLevel"].text());
  }
};

}  // namespace

ModePanel::ModePanel() {
  for (const auto& option : options)
    addPart<OptionButton>(*this, option.button)->onClick([this, option] {
      choose(option.button, option.limitId);
    });
  timeLimitChallenge->onClick([] { go(PowerTarget); });
  addPart<RedDot>(*timeLimitChallenge, "questLimitRedPoint", AnyWaiting{"questLimit"});
}

void ModePanel::showModes(const ModeCountdowns& secondsLeft) {
  for (const auto& [button, limitId] : options)
    std::static_pointer_cast<OptionButton>(find(button))->showLock(limitId);
  leagueLevelObj->show(isUnlocked("league"));
  leagueLevelText->set("CLASS\n<size=23>" + Value(PlayerGenericModel().getLeagueLevel()).text() + "</size>");

  showTimeLeft(*timeLimitChallenge, *questLimitLeftTime, challengeTimer_, secondsLeft.challenge);
  showTimeLeft(*crusade, *crusadeLeftTime, crusadeTimer_, secondsLeft.crusade);
  buttonAlternation_.stop();
  if (timeLimitChallenge->isShown() && crusade->isShown())
    buttonAlternation_ = run(alternateModeButtons({&*timeLimitChallenge, &*crusade}));
}

void ModePanel::showTimeLeft(Node& entry, Text& label, Timer& timer, double seconds) {
  timer.destroy();
  entry.show(seconds > 0);
  if (seconds <= 0) return;
  timer = Timer(*this, seconds, [&label](double secondsLeft) {
    const Duration time = convertSecondToTimeTable(std::round(secondsLeft));
    label.set(trans("gacha_left_time", time.day, time.hour, time.minute));
  });
}

Task<> ModePanel::alternateModeButtons(std::vector<Node*> entries) {
  for (size_t index = 0;; ++index) {
    for (Node* entry : entries) entry->show(entry == entries[index % entries.size()]);
    otherBtnsAnimator->play("HomeCanvasOterhParentAnimation");
    co_await seconds(turnTime);
    otherBtnsAnimator->play("HomeCanvasOterhParentLeaveAnimation");
    co_await seconds(changeTime);
  }
}

void ModePanel::choose(const std::string& button, int limitId) {
  if (button == "btnGuild") showAlertPop("tips", "functionNotOpen");
  if (!modeLinks.find(button)) return;
  if (requireUnlocked(limitId))
    run(openMode(button));
  else
    UISoundManager::play("limitSound", 1);
}

Task<> ModePanel::openMode(std::string button) {
  if (moveOut) co_await moveOut();
  go(*modeLinks.find(button));
}

void ModePanel::showEffects(bool visible) {
  for (const auto& option : options)
    std::static_pointer_cast<OptionButton>(find(option.button))->effect->show(visible);
}

ICON_LABELS({"effect", ""});

}  // namespace club::home
