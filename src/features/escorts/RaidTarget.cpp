// Another club's sponsor tour, with its guard, its rewards and the button to raid it
#include "core/Format.h"
#include "core/Lang.h"
#include "features/escorts/Raid.h"
#include "features/escorts/TourReward.h"
#include "game/AssetFinder.h"
#include "game/club/ClubRow.h"
#include "game/pay/AttemptButton.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::escorts {
namespace {

struct RaidRow : View {
  Ui<Text> text{this, "text"};
  Ui<Node> win{this, "win"}, lose{this, "lose"};
  Ui<TourReward> base{this, "normal"}, special{this, "special"};

  void initView(const Value& raid) {
    const bool isWon = raid["win"].isTruthy();
    const Value baseReward = Raid{raid}.loot().base(), specialReward = Raid{raid}.loot().special();
    const bool hasLoot = isWon && rewardAmount(baseReward) >= 1;
    text->set(trans(!isWon    ? "transport_lose_challenge"
                    : hasLoot ? "transport_win_challenge"
                              : "transport_win_challenge_nil_reward",
                    formatTimestampNoYear(raid["robbery_t"]), sanitizedUserText(raid["name"].text())));
    win->show(isWon);
    lose->show(!isWon);
    base->show(hasLoot);
    special->show(hasLoot && specialReward.isRecord());
    if (hasLoot) base->initView(baseReward);
    if (special->isShown()) special->initView(specialReward);
  }
};

struct TargetView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ClubRow> owner{this, "owner"};
  Ui<Text> vipLvlTxt{this, "vipLvlTxt"};
  Ui<Image> sponsorImg{this, "sponsorImg"};
  Ui<Text> sponsor{this, "sponsor"};
  Ui<Text> normalRobberyTimeTxt{this, "normalRobberyTimeTxt"},
      specialRobberyTimeTxt{this, "specialRobberyTimeTxt"}, specialTip{this, "specialTip"};
  Ui<TourReward> base{this, "normal"}, special{this, "special"};
  Ui<Node> tip{this, "tip"};
  Ui<TourReward> tipBase{tip, "tipNormal"}, tipSpecial{tip, "tipSpecial"};
  Ui<ListView<RaidRow>> raids{this, "resultScroll", ListLayout{.view = {640, 240}, .cell = {640, 80}}};
  Ui<ClubRow> guard{this, "haveProtection"};
  Ui<Node> notHaveProtection{this, "notHaveProtection"};
  Ui<AttemptButton> robberyBtn{this, "robberyBtn"};
  Ui<Text> robberyText{robberyBtn, "robberyText"};

  void initView(const Value& reply) {
    const Tour tour{reply["express"]};
    owner->initView(tour.record);
    vipLvlTxt->set("VIP\n" + tour.record["vip"].text());
    sponsorImg->sprite = getSponsorIcon(tour.sponsorLevel());
    sponsor->set(sponsorRow(tour.sponsorLevel())["sponsorName"]);
    raids->refresh(valuesInKeyOrder(tour.record["matchData"]));
    guard->show(tour.guard().isRecord());
    notHaveProtection->show(!tour.guard().isRecord());
    if (tour.guard().isRecord()) guard->initView(tour.guard());
    robberyText->set(trans(reply["hasOpenRaid"].isTruthy() ? "transport_continue_raid" : "transport_raid"));
    showBase(tour, reply["robberyReward"]);
    showSpecial(tour, reply["robberyReward"]);
  }

 private:
  void showBase(const Tour& tour, const Value& raid) {
    const Value reward = tour.pay().base();
    normalRobberyTimeTxt->set(
        trans("transport_robbery_time", tour.raidsLeftOnTour(), tour.record["maxBaseRewardRobberyTimes"]));
    base->initView(reward, shortAmountText(reward, tour.lostRewardAmount()));
    tipBase->initView(reward,
                      "x" + formatNumWithUnit(rewardAmount(reward) * raid["baseRewardRobberyPercent"].num()));
  }
  void showSpecial(const Tour& tour, const Value& raid) {
    const Value reward = tour.pay().special(), lootCount = raid["specialRewardRobberyCount"];
    const bool hasReward = reward.isRecord(), hasPossibleLoot = hasReward && !lootCount.isAbsent();
    specialRobberyTimeTxt->set(hasReward ? trans("transport_robbery_time", tour.specialRewardsLeftOnTour(),
                                                 tour.record["maxSpecialRewardRobberyTimes"])
                                         : "");
    specialTip->set(hasPossibleLoot ? trans("transport_history_tip_1",
                                            sponsorRow(tour.sponsorLevel())["specialRewardStealprobability"])
                                    : "");
    special->showNoReward();
    tipSpecial->showNoReward();
    if (hasReward) special->initView(reward, exactAmountText(reward, tour.lostSpecialRewardAmount()));
    if (hasPossibleLoot) tipSpecial->initView(reward, "x" + lootCount.text());
  }
};

struct TargetCtrl : CtrlOf<TargetView> {
  Value reply;

  TargetCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override {
    const auto [pid, canRaid] = RaidTarget.read(args);
    reply = (co_await transportExpress(pid)).val;
  }
  void init() override {
    view->robberyBtn->onClick([this] { run(clickRaid()); });
  }
  void refresh() override { view->initView(reply); }

  Task<> clickRaid() {
    const auto [pid, canRaid] = RaidTarget.read(args);
    if (!canRaid && !reply["hasOpenRaid"].isTruthy())
      showToast("transport_robbery_nil_challenge_tip");
    else if (co_await raid({{"pid", reply["express"]["pid"]}, {"sid", reply["express"]["sid"]}}))
      view->closeDialog();
  }
};
SCREEN(RaidTarget, TargetCtrl, "Assets/MorvaneRes/Game/UI/Scene/Transfort/TransportDetailResult.prefab");

LABELS({"robberyBtn", ""}, {"TransportDetailResult/vipLvlTxt", "owner: #"},
       {"TransportDetailResult/sponsor", "sponsor #"}, {"normalRobberyTimeTxt", "raids left on this tour"},
       {"specialRobberyTimeTxt", "special rewards left"}, {"TransportDetailResult", "another club's tour"},
       {"TransportDetailResult/normal", "this tour's reward"},
       {"TransportDetailResult/special", "this tour's special reward"}, {"TransportDetailResult/tip", ""},
       {"tipNormal", "your share if you win"}, {"tipSpecial", "your possible bonus"},
       {"haveProtection", "guard: you play them first, and the goals of both matches count"},
       {"TransportDetailResult/count", ""});

ICON_LABELS({"notHaveProtection", "no guard: one match decides"});

ROLES({"TransportDetailResult/robberyBtn", mainActionRole});

}  // namespace
}  // namespace club::escorts
