#include "features/home/ModePanel.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/Unlock.h"
#include "game/redDot/RedDot.h"
#include "tessel/Popups.h"
#include "tessel/Sounds.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"

namespace club::home {
namespace {

constexpr double turnTime = 3, changeTime = 0.5;  // in seconds

}  // namespace

void ModeButton::showLock() {
  const bool isOpen = isUnlocked(feature);
  lock->show(!isOpen);
  sweep->show(isOpen);
  lockText->set(isOpen ? "" : trans("level_to_unlock", tables()["LevelLimit"][feature]["playerLevel"]));
}

// The guild's and the grounds' buttons open no screen here.
ModePanel::ModePanel() {
  openOnClick(*story, StoryMap);
  openOnClick(*league, EnterLeague);
  openOnClick(*training, Training);
  guild->onClick([] { showAlertPop("tips", "functionNotOpen"); });
  timeLimitChallenge->onClick([] { go(PowerTarget); });
  addPart<RedDot>(*timeLimitChallenge, "questLimitRedPoint", AnyWaiting{"questLimit"});
}

void ModePanel::openOnClick(ModeButton& mode, ScreenCall screen) {
  mode.onClick([this, &mode, screen] {
    if (requireUnlocked(mode.feature))
      run(open(screen));
    else
      UISoundManager::play("limitSound", 1);
  });
}

Task<> ModePanel::open(ScreenCall screen) {
  if (moveOut) co_await moveOut();
  go(screen);
}

void ModePanel::showModes(const ModeCountdowns& secondsLeft) {
  for (ModeButton* mode : modes()) mode->showLock();
  leagueLevelObj->show(isUnlocked("league"));
  leagueLevelText->set("CLASS\n<size=23>" + Value(PlayerGenericModel().getLeagueLevel()).text() + "</size>");

  showTimeLeft(*timeLimitChallenge, *questLimitLeftTime, challengeCountdown_, secondsLeft.challenge);
  showTimeLeft(*crusade, *crusadeLeftTime, crusadeCountdown_, secondsLeft.crusade);
  buttonAlternation_.stop();
  if (timeLimitChallenge->isShown() && crusade->isShown()) buttonAlternation_ = run(alternateModeButtons());
}

void ModePanel::showTimeLeft(Node& entry, Text& label, TaskHandle& countdown, double seconds) {
  countdown.stop();
  entry.show(seconds > 0);
  if (seconds <= 0) return;
  countdown = run(countDown(endTimeAfter(seconds), [&label](double secondsLeft) {
    const Duration time = toDuration(secondsLeft);
    label.set(trans("gacha_left_time", time.day, time.hour, time.minute));
  }));
}

Task<> ModePanel::alternateModeButtons() {
  for (bool showsChallenge = true;; showsChallenge = !showsChallenge) {
    timeLimitChallenge->show(showsChallenge);
    crusade->show(!showsChallenge);
    otherBtnsAnimator->play("HomeCanvasOterhParentAnimation");
    co_await seconds(turnTime);
    otherBtnsAnimator->play("HomeCanvasOterhParentLeaveAnimation");
    co_await seconds(changeTime);
  }
}

void ModePanel::showEffects(bool isVisible) {
  for (ModeButton* mode : modes()) mode->effect->show(isVisible);
}

}  // namespace club::home
