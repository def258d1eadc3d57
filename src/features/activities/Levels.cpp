// An activity with a series of matches and rewards
#include <algorithm>

#include "features/activities/Page.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "game/match/PlayMatch.h"
#include "game/pay/AttemptButton.h"
#include "game/requests/Shared.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"

namespace club::activities {
namespace {

constexpr Endpoint activityHalverdCupFight{"activity/activityHalverdCupFight", "subId"};

std::string levelName(const std::string& number) {
  return trans("powerTarget_diff") + ' ' + trans("number_" + number);
}
std::string roundName(const std::string& number) { return trans("halverd_cup_" + number); }

struct Challenge {
  Endpoint<1> fight;
  std::string (*name)(const std::string& number);
  const char* tip;
  bool showsTimeLeft;
};
// The names of the requests mislead: `activityTimeLimitChallengeFight` is for the kind `PowerTarget`, and the
// kind `TimeLimitChallenge` is the cup.
constexpr Challenge powerTarget{req::activityTimeLimitChallengeFight, levelName, "activity_powerTargetTips",
                                true},
    cup{activityHalverdCupFight, roundName, "", false};

struct LevelTab : VmButton {
  Ui<Text> btnTxt{this, "btnTxt"};
};

struct LevelsView : PageView {
  Ui<Text> alertText{this, "alertText"}, powerTxt{this, "powerTxt"};
  Ui<TerminalOnlyText> yourPower{this, "your team's power"};
  Ui<ButtonGroup> levels{this, "levels"};
  Ui<RewardStrip> reward{this, "reward"};
  Ui<ClaimButton> claim{this, "claim"};
  Ui<AttemptButton> challengeBtn{this, "challengeBtn"};
  Ui<Node> notYet{challengeBtn, "notYet"};
  Ui<TerminalLabel> needsMorePower{challengeBtn, "(more power needed)"};
  Ui<Text> recovery{this, "recovery"};
};

Task<> fight(Request request) {
  const Reply reply = co_await std::move(request);
  if (reply.success) co_await match::playMatch(reply.val);
}

class LevelsCtrl : public PageOf<LevelsView> {
  size_t selectedIndex_ = 0;
  TaskHandle recoveryCountdown_;

  Value recoveredAt() const { return activity().endTimeFrom("cd"); }
  const Challenge& challenge() const { return activity().kind() == "PowerTarget" ? powerTarget : cup; }

  void refresh() override {
    if (challenge().showsTimeLeft)
      showDescriptionAndTimeLeft();
    else
      showDescriptionAndPeriod();
    view->alertText->set(trans(challenge().tip));
    view->levels->createMenuItems<LevelTab>(
        activity().rows(),
        [this](LevelTab& tab, const Value&, size_t index) {
          tab.btnTxt->set(challenge().name(std::to_string(index + 1)));
        },
        [this](const Value&, size_t index) { choose(index); });
    choose(selectedIndex_);
    recoveryCountdown_ = whileShown.run(countDown(recoveredAt(), [this](double secondsLeft) {
      view->recovery->set(secondsLeft > 0 ? trans("powerTarget_recovers", formatTimeWithDays(secondsLeft))
                                          : "");
      if (secondsLeft <= 0) choose(selectedIndex_);
    }));
  }
  void onEnterScene() override {
    const std::vector<Value> levels = activity().rows();
    const auto next = std::ranges::find_if(
        levels, [](const Value& level) { return level["status"] != RewardStatus::Received; });
    if (!levels.empty()) choose(std::min(static_cast<size_t>(next - levels.begin()), levels.size() - 1));
  }

  void choose(size_t index) {
    const std::vector<Value> levels = activity().rows();
    if (index >= levels.size()) return;
    selectedIndex_ = index;
    view->levels->selectMenuItem(index);
    const Value level = levels[index];
    const bool isOpen = level["status"] == RewardStatus::NotEarned;
    view->reward->initView(level["contents"]);
    view->powerTxt->set(trans("powerTarget_powerCondition") + ": " + level["value"].text());
    view->yourPower->set(PlayerTeamsModel().getTotalPower());
    view->challengeBtn->show(isOpen && secondsUntil(recoveredAt()) <= 0);
    view->notYet->show(!isNext(level));
    view->needsMorePower->show(isNext(level) && !hasPowerFor(level));
    view->challengeBtn->onClick([this, level] { clickFight(level); });
    view->claim->show(!isOpen);
    view->claim->initView(level["status"], [current = activity(), id = level["subID"]] {
      claim(current, id, req::activityTimeLimitChallengeReceiveReward(current.kind(), id));
    });
  }

  bool isNext(const Value& level) const {
    const std::vector<Value> levels = activity().rows();
    const auto next = std::ranges::find(levels, Value(RewardStatus::NotEarned),
                                        [](const Value& each) { return each["status"]; });
    return next != levels.end() && (*next)["subID"] == level["subID"];
  }

  static bool hasPowerFor(const Value& level) {
    return PlayerTeamsModel().getTotalPower() >= level["value"].num();
  }

  void clickFight(const Value& level) {
    if (!isNext(level))
      showToast("powerTarget_tip_2");
    else if (!hasPowerFor(level))
      showToast("powerTarget_tip_1");
    else
      launch(fight(challenge().fight(level["subID"])));
  }
};
SCREEN(pages::Levels, LevelsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/PowerTargetBoard.prefab");

LABELS({"PowerTargetBoard", ""});

}  // namespace
}  // namespace club::activities
