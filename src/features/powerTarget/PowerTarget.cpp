// The power-target challenge: matches that require a minimum team power. After a defeat, the player must
// wait before the next attempt.
#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/items/RewardRow.h"
#include "game/match/PlayMatch.h"
#include "game/pay/AttemptButton.h"
#include "game/pay/Purchase.h"
#include "game/requests/Shared.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"

namespace club::powerTarget {
namespace {

constexpr Endpoint activityTimeLimitChallenge{"activity/activityTimeLimitChallengeInfo"};

constexpr const char* kind = "PowerTarget";

struct Level {
  Value record;
  int status() const { return record["status"].toint(); }
  double power() const { return record["value"].num(); }
  // Needs more than the target, although the page already marks an equal power as reached.
  bool canPlay() const { return PlayerTeamsModel().getTotalPower() > power(); }
};

struct LevelTab : VmButton {
  Ui<Text> label{this, "label"};
  Ui<Node> redPoint{this, "RedPoint"}, finish{this, "Finish"};

  void initView(const Level& level) {
    redPoint->show(level.status() == RewardStatus::Earned);
    finish->show(level.status() == RewardStatus::Received);
  }
};

struct PowerTargetView : DialogView {
  Ui<ButtonGroup> tabs{this, "tabs"};
  Ui<Node> rewards{this, "rewards"};
  Ui<Text> powerLimit{this, "powerLimit"};
  Ui<TerminalOnlyText> yourPower{this, "your team's power"};
  Ui<Node> check{this, "check"};
  Ui<Text> leftTime{this, "leftTime"};
  Ui<AttemptButton> challengeBtn{this, "challengeBtn"};
  Ui<VmButton> receiveBtn{this, "receiveBtn"};
  Ui<Node> challengeDisabled{this, "challengeDisabled"}, finished{this, "finished"}, failed{this, "failed"};
  Ui<Text> cooldown{failed, "cooldown"};
  Ui<BackButton> closeBtn{this, "closeBtn"};

  void initView(const Level& level) {
    showRewards(*rewards, level.record["contents"], {.box = {.opensDetails = false}});
    powerLimit->set(trans("time_limit_challenge_powerLimit", level.record["value"]));
    const double power = PlayerTeamsModel().getTotalPower();
    yourPower->set(power);
    check->show(power >= level.power());
  }
  void showButtons(const Level& level, bool isCoolingDown) {
    const bool isOpen = level.status() == RewardStatus::NotEarned, canFight = level.canPlay();
    challengeBtn->show(isOpen && !isCoolingDown && canFight);
    challengeDisabled->show(isOpen && !isCoolingDown && !canFight);
    failed->show(isOpen && isCoolingDown);
    receiveBtn->show(level.status() == RewardStatus::Earned);
    finished->show(level.status() == RewardStatus::Received);
  }
};

// After the match, the dialog reopens and requests the result.
Task<> fight(Value subID) {
  const Reply reply = co_await req::activityTimeLimitChallengeFight(subID);
  if (reply.success) co_await match::playMatch(reply.val);
}

struct PowerTargetCtrl : CtrlOf<PowerTargetView> {
  std::vector<Level> levels;
  size_t levelIndex = 0;
  Value recoveredAt;

  void init() override {
    view->challengeBtn->onClick([this] { clickFight(); });
    view->receiveBtn->onClick([this] { run(collect(levels[levelIndex])); });
    for (Node* node :
         std::initializer_list<Node*>{&*view->check, &*view->challengeBtn, &*view->challengeDisabled,
                                      &*view->failed, &*view->receiveBtn, &*view->finished})
      node->hide();
  }
  void onEnterScene() override { whileShown.run(load()); }

  Task<> load() {
    const Reply challenge = co_await activityTimeLimitChallenge();
    if (!challenge.success) co_return;
    const Value info = challenge.val["list"];
    if (info["list"].size() == 0) {
      showToast("time_limit_challenge_end");
      co_return;
    }
    levels.clear();
    for (const Value& level : info["list"].items()) levels.push_back({level});
    recoveredAt = endTimeAfter(info["cd"]);
    const auto nextLevel = std::ranges::find(levels, RewardStatus::NotEarned, &Level::status);
    levelIndex =
        nextLevel == levels.end() ? levels.size() - 1 : static_cast<size_t>(nextLevel - levels.begin());
    showLevels();
    whileShown.run(countDown(endTimeAfter(info["remainTime"]),
                             [this](double secondsLeft) { showTimeLeft(secondsLeft); }));
    whileShown.run(countDown(recoveredAt, [this](double secondsLeft) {
      view->cooldown->set(formatTimeClock(secondsLeft, secondsPerHour));
      if (secondsLeft <= 0) view->showButtons(levels[levelIndex], false);
    }));
  }

  void showLevels() {
    view->tabs->createMenuItems<LevelTab>(
        levels,
        [](LevelTab& tab, const Level& level, size_t index) {
          tab.label->set(trans("powerTarget_diff") + ' ' + std::to_string(index + 1));
          tab.initView(level);
        },
        [this](const Level&, size_t index) { showLevel(index); });
    view->tabs->selectMenuItem(levelIndex);
    showLevel(levelIndex);
  }
  void showLevel(size_t index) {
    levelIndex = index;
    view->initView(levels[index]);
    view->showButtons(levels[index], secondsUntil(recoveredAt) > 0);
  }
  void showTimeLeft(double seconds) {
    const Duration timeLeft = toDuration(std::ceil(seconds / 60) * 60);
    view->leftTime->set(trans("gacha_left_time", timeLeft.day, format("%02.0f", timeLeft.hour),
                              format("%02.0f", timeLeft.minute)));
  }

  // Checks the power again, because it may have changed since the button appeared.
  void clickFight() {
    const Level& level = levels[levelIndex];
    if (level.canPlay())
      launch(fight(level.record["subID"]));
    else
      showToast("time_limit_challenge_fail");
  }
  Task<> collect(Level level) {
    const Reply reply =
        co_await buy(req::activityTimeLimitChallengeReceiveReward(kind, level.record["subID"]));
    if (!reply.success || reply.val.size() == 0) co_return;
    level.record.set("status", RewardStatus::Received);
    showLevels();
  }
};
SCREEN(PowerTarget, PowerTargetCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/TimeLimitChallenge/TimeLimitChallenge.prefab");

LABELS({"TimeLimitChallenge/check", ""}, {"TimeLimitChallengeCtrl", "power target"},
       {"TimeLimitChallenge/cooldown", "your team will be ready again in"},
       {"TimeLimitChallenge/challengeBtn", "play for the reward"});

ROLES({"TimeLimitChallenge/challengeBtn", mainActionRole});

ICON_LABELS({"TimeLimitChallenge/check", "(reached)"}, {"TimeLimitChallenge/Finish", "(collected)"},
            {"TimeLimitChallenge/finished", "(collected)"}, {"challengeDisabled", "(more power needed)"},
            {"TimeLimitChallenge/playerName", "Sticker"});  // stickers for all cards show no name

}  // namespace
}  // namespace club::powerTarget
