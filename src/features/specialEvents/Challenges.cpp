// The challenges of a special event, with their conditions, rewards and attempts
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/specialEvents/SpecialEvents.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/items/RewardRow.h"
#include "game/pay/AttemptButton.h"
#include "game/pay/Price.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"

namespace club::specialEvents {
namespace {

const std::string pictures = "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/Image/Difficulty/";
constexpr RewardOptions rewardRow{.groupsPiecesWithCards = true};

struct ChallengeTab : VmButton {
  Ui<Text> label{this, "label"};
  Ui<Node> finished{this, "finished"};
};

struct ChallengeButton : AttemptButton {
  Ui<Text> label{this, "label"};
  Ui<Price> energy{this, "energy", "sp"};
};

struct ChallengesView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Image> background{this, "background"}, glow{this, "glow"};
  Ui<ButtonGroup> tabs{this, "tabs"};
  Ui<Text> title{this, "title"}, titleEnglish{this, "titleEnglish"}, coachPage{this, "coachPage"};
  Ui<Text> leftCount{this, "leftCount"}, openAbility{this, "openAbility"}, teamPower{this, "teamPower"};
  Ui<Text> vipSweep{this, "vipSweep"}, commonSweep{this, "commonSweep"};
  Ui<Node> firstReward{this, "firstReward"}, clearRewards{this, "clearRewards"};
  Ui<ChallengeButton> challengeBtn{this, "challengeBtn"};
  Ui<Text> whyNot{this, "whyNot"};
  Ui<VmButton> editBtn{this, "editBtn"}, recordBtn{this, "recordBtn"};

  void initView(const Challenge& challenge, std::optional<double> power) {
    const SpecialEvent event = challenge.event();
    const Value row = challenge.row();
    background->sprite = pictures + "Bg" + std::to_string(event.id) + ".png";
    glow->sprite = pictures + "BG" + event.picture() + "Glow.png";
    title->set(row["title"]);
    titleEnglish->set(row["titleEnglish"]);
    coachPage->set(trans(row["coachPage"].text(), row["attenuation"]));
    leftCount->set(trans("special_events_leftCount", event.attemptsLeft()));
    const Value cost = row["energyCost"];
    // The blank keeps the button's layout.
    challengeBtn->energy->set(
        trans("special_events_needStrength", (cost.num() < 10 ? " " : "") + cost.text()));
    challengeBtn->energy->hasQuestion = challenge.sweepAccess() != Challenge::SweepAccess::None;
    openAbility->set(trans("special_events_open_ability", row["openAbility"]));
    teamPower->set(power ? trans("special_events_team_power", std::floor(*power)) : "");
    vipSweep->set(trans("special_events_vipSweep", minVipLevelForSweep()));
    commonSweep->set(trans("special_events_commonSweep", challenge.wins(), minWinsForSweep()));
    showPrizes(row);
    showButton(challenge, power);
  }
  void showButton(const Challenge& challenge, std::optional<double> power) {
    const std::string reason = challenge.cannotPlayReason(power);
    whyNot->set(reason);
    challengeBtn->label->set(reason.empty() ? trans("special_events_open_challenge") : "");
    challengeBtn->acceptTouches(reason.empty());
  }

 private:
  void showPrizes(const Value& row) {
    const Value rewards = tables()["SpecificMatchReward"];
    showRewards(*firstReward, rewards[row["firstReward"]]["contents"], rewardRow);
    clearRewards->clearChildren();
    for (const Value& reward : row["cleanReward"].items()) {  // "Money1=100"
      const std::string name = reward.text();
      appendRewards(*clearRewards, rewards[name.substr(0, name.find('='))]["contents"], rewardRow);
    }
  }
};

struct ChallengesCtrl : CtrlOf<ChallengesView> {
  Challenge shownChallenge;
  std::optional<double> power;

  void init() override {
    view->challengeBtn->onClick([] { start(selected()); });
    view->editBtn->onClick([] { launch(openLineUpEditor(selected())); });
    view->recordBtn->onClick([] {
      if (selected().records()["latest"].size() > 0)
        go(Records, selected().id);
      else
        showToast("special_events_no_video");
    });
  }
  void refresh() override {
    const SpecialEvent event{Challenges.read(args)};
    if (selected().event().id != event.id || getLoadType() == LoadType::Push) select(event.next());
  }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { update(); });
    whileShown.on(PlayerInfo, [this] { view->showButton(shownChallenge, power); });
    whileShown.run([]() -> Task<> { co_await req::spRecover().asQuery(); });
    showTabs();
    turnTo(selected());
  }
  void onNewDay() override {
    whileShown.run([]() -> Task<> { co_await specificIndex(); });
  }

  void update() {
    showTabs();
    if (selected() == shownChallenge)
      view->initView(shownChallenge, power);
    else
      turnTo(selected());
  }

  void showTabs() {
    view->tabs->createMenuItems<ChallengeTab>(
        selected().event().challenges(),
        [](ChallengeTab& tab, const Challenge& challenge, size_t index) {
          tab.label->set(
              trans("special_events_difficulty_label", trans("number_" + std::to_string(index + 1))));
          tab.finished->show(challenge.isCleared());
        },
        [this](const Challenge& challenge) { turnTo(challenge); });
    view->tabs->selectMenuItem(selected().index());
  }

  void turnTo(const Challenge& challenge) {
    select(challenge);
    shownChallenge = challenge;
    power = std::nullopt;
    view->initView(challenge, power);
    if (!challenge.id.empty()) whileShown.run(askForPower(challenge));
  }
  Task<> askForPower(Challenge challenge) {
    const Reply team = co_await specificUpdateMatch(challenge.id);
    if (!team.success || shownChallenge != challenge) co_return;
    power = team.val["power"].num();
    view->initView(challenge, power);
  }

  static void start(const Challenge& challenge) {
    if (challenge.sweepAccess() == Challenge::SweepAccess::None) {
      launch(play(challenge));
      return;
    }
    const bool isVip = challenge.sweepAccess() == Challenge::SweepAccess::Vip;
    showBox({.title = isVip ? "special_events_VIP_Sweep_title" : "special_events_Common_Sweep_title",
             .content = "special_events_VIP_Sweep_Content",
             .button1Text = "powerTarget_challenge",
             .button2Text = "special_events_open_sweep",
             .onButton1Clicked = [challenge] { launch(play(challenge)); },
             .onButton2Clicked = [challenge] { launch(sweepChallenge(challenge)); },
             .type = DialogType::GeneralBox},
            {.closesOnOutsideTouch = false});
  }
};
SCREEN(Challenges, ChallengesCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/SpecialEventsDifficulty.prefab");

LABELS({"challengeBtn/energy", "(#)"}, {"clearRewards", "rewards for every win"}, {"commonSweep", ""},
       {"editBtn", "line-up"}, {"firstReward", "extra reward for your first win"}, {"recordBtn", "winners"},
       {"SpecialEventsDifficultyCtrl", "special event"}, {"vipSweep", ""});

ROLES({"SpecialEventsDifficulty/challengeBtn", mainActionRole},
      {"SpecialEventsDifficulty/leftCount", mainActionDetailRole});

ICON_LABELS({"SpecialEventsDifficulty/finished", "(won)"});

}  // namespace
}  // namespace club::specialEvents
