// Sponsor tours: the player negotiates with sponsors, starts tours, and picks other clubs' tours to raid.
#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/escorts/TourPages.h"
#include "features/escorts/Tours.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/items/RewardRow.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "game/redDot/RedDot.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"

namespace club::escorts {
namespace {

constexpr double riseDelay = 0.5;  // seconds

// ---- The ladder of sponsors ----

std::string payOf(const Value& sponsor) {
  std::vector<std::string> rewards;
  for (const char* kind : {"baseReward", "specialReward"})
    for (const auto& [id, count] : sponsor[kind].entries())
      rewards.push_back(rewardText(tables()["SponsorBaseReward"][id]["contents"]));
  return join(rewards, ", ");
}

struct SponsorStep : View {
  Ui<Image> logoImg{this, "logoImg"};
  Ui<Text> nameTxt{this, "nameTxt"};
  Ui<Node> focus{this, "focus"}, upgrade{this, "upgrade"}, upgradeFinish{this, "upgradeFinish"};
  Ui<TerminalOnlyText> pay{this, "pay"};
  Ui<TerminalLabel> onOffer{this, "(on offer)"};

  void initView(int level, int currentLevel, int previousLevel, bool isOffered) {
    const Value row = sponsorRow(level);
    nameTxt->set(row["sponsorName"]);
    logoImg->sprite = getSponsorIcon(row["picIndex"]);
    pay->set(payOf(row));
    focus->show(level == currentLevel);
    onOffer->show(level == currentLevel && isOffered);
    upgrade->show(level == previousLevel);
    upgradeFinish->hide();
    if (previousLevel == 0 || level != currentLevel) return;
    run([this]() -> Task<> {
      co_await seconds(riseDelay);
      upgradeFinish->show();
    });
  }
};

// ---- Other clubs' tours ----

struct MapTour : VmButton {
  Ui<Node> tour{this, "tour"};
  Ui<Text> nameTxt{tour, "nameTxt"}, normalTxt{tour, "normalTxt"}, specialTxt{tour, "specialTxt"},
      timeTxt{tour, "timeTxt"}, sponsor{tour, "sponsor"};
  Ui<Image> logoImg{tour, "logoImg"};
  Ui<Node> isEnemy{tour, "isEnemy"};

  void initView(const Tour& shownTour) {
    tour->show(shownTour.record.isRecord());
    acceptTouches(shownTour.record.isRecord());
    countdown_.stop();
    if (!shownTour.record.isRecord()) return;
    nameTxt->setUserText(shownTour.record["name"]);
    logoImg->sprite = getSponsorIcon(shownTour.sponsorLevel(), true);
    sponsor->set(sponsorRow(shownTour.sponsorLevel())["sponsorName"]);
    normalTxt->setCount(shownTour.raidsLeftOnTour());
    specialTxt->setCount(shownTour.specialRewardsLeftOnTour());
    isEnemy->show(shownTour.record["markStatus"].isTruthy());
    countdown_ = run(countDown(shownTour.arrivesAt(), [this](double secondsLeft) {
      timeTxt->set(formatTimeWithDays(secondsLeft));
    }));
  }

 private:
  TaskHandle countdown_;
};

// ---- The screen ----

struct EscortsView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<TourPages> tours{this, "mySponsorScroll"};
  Ui<Node> sponsors{this, "sponsorListRect"}, sky{this, "skyRect"};
  Parts<SponsorStep> steps = addParts<SponsorStep>(*sponsors, "s", bestSponsorLevel);
  Parts<MapTour> map = addParts<MapTour>(*sky, "", maxToursOnMap);

  Ui<VmButton> bargainBtn{this, "bargainBtn"}, bestBtn{this, "bestBtn"}, refreshBtn{this, "refreshBtn"};
  Ui<TerminalLabel> betterOfferLabel{bargainBtn, "for a better offer"};
  Ui<Text> bargainFreeTimeTxt{bargainBtn, "bargainFreeTimeTxt"}, refreshTimeTxt{refreshBtn, "refreshTimeTxt"};
  Ui<Price> bargainPriceTxt{bargainBtn, "bargainPriceTxt"};
  Ui<AskedPrice> bestTxt{bestBtn, "bestTxt"}, refreshMapPriceTxt{refreshBtn, "refreshMapPriceTxt"};
  Ui<TerminalLabel> canBargainLater{bargainBtn, "(after this tour)"},
      canBuyBestLater{bestBtn, "(after this tour)"};
  Ui<Text> mapRefreshTimeTxt{this, "mapRefreshTimeTxt"}, challengeTimeTxt{this, "challengeTimeTxt"};

  Ui<VmButton> descBtn{this, "descBtn"}, matchRecordBtn{this, "matchRecordBtn"},
      inviteRecordBtn{this, "inviteRecordBtn"}, settingBtn{this, "settingBtn"};
  Ui<RedDot> matchRedPoint{matchRecordBtn, "matchRedPoint", AnyWaiting{"transportLog"}},
      inviteRedPoint{inviteRecordBtn, "inviteRedPoint", AnyWaiting{"transportApply"}};

  // After an improvement, `previousLevel` is the sponsor's old level.
  void showLadder(const Tours& allTours, int previousLevel = 0) {
    const bool isOffered = allTours.offer().state() == Tour::Offered;
    for (int level = 1; level <= bestSponsorLevel; ++level)
      steps[level - 1]->initView(level, allTours.sponsorLevel(), previousLevel, isOffered);
  }
  void showMap(const Tours& allTours) {
    for (size_t slot = 0; slot < map.size(); ++slot) map[slot]->initView(allTours.tourOnMap(slot));
  }
  void showNumbers(const Tours& allTours) {
    showPrice(*bargainFreeTimeTxt, *bargainPriceTxt, allTours.ownData("cs_times"), prices()["talkFreeNum"],
              allTours.bargainingCost());
    showPrice(*refreshTimeTxt, *refreshMapPriceTxt, allTours.ownData("map_times"), prices()["mapFreeNum"],
              prices()["mapPrice"]);
    bestTxt->setCount(prices()["oneButtonPrice"]);
    betterOfferLabel->show(allTours.offer().state() == Tour::Offered &&
                           allTours.sponsorLevel() < bestSponsorLevel);
    canBargainLater->show(!allTours.canBargain());
    canBuyBestLater->show(allTours.hasActiveTour());
    challengeTimeTxt->set(trans("transfort_challenge_time", allTours.ownData("robbery_times").num()));
  }

 private:
  static void showPrice(Text& freeText, Text& paidText, const Value& freeCount, const Value& limit,
                        const Value& price) {
    freeText.show(freeCount.num() > 0);
    paidText.show(freeCount.num() <= 0);
    freeText.set(trans("transfort_free_time", freeCount, limit));
    paidText.setCount(price);
  }
};

struct EscortsCtrl : CtrlOf<EscortsView> {
  Tours allTours;
  bool hasConfirmedPrice = false;
  TaskHandle mapCountdown;

  Task<> requestData() override { allTours = Tours::of((co_await transportIndex()).val); }

  void init() override {
    view->bargainBtn->onClick([this] { run(clickBargain()); });
    view->bestBtn->onClick([this] { run(clickBest()); });
    view->refreshBtn->onClick([this] { run(clickRefresh()); });
    view->descBtn->onClick([] { go(Rules); });
    view->matchRecordBtn->onClick([] { go(Journal); });
    view->inviteRecordBtn->onClick([] { go(GuardRequests); });
    view->settingBtn->onClick([] { go(MatchSettings, "Transport"); });
    for (size_t slot = 0; slot < view->map.size(); ++slot)
      view->map[slot]->onClick([this, slot] { clickMap(allTours.tourOnMap(slot)); });
    view->tours->sign = [this] { run(changeTours(transportSign())); };
    view->tours->start = [this] { run(changeTours(transportStart())); };
    view->tours->collect = [this] { run(collect()); };
  }
  void refresh() override { show(); }
  void onEnterScene() override { whileShown.run(pollForChanges()); }

  void show() {
    view->showLadder(allTours);
    view->showMap(allTours);
    view->showNumbers(allTours);
    view->tours->initView(allTours);
    const Value mapEndsAt = allTours.data["mapEndsAt"];
    view->mapRefreshTimeTxt->show(!mapEndsAt.isAbsent());
    mapCountdown = whileShown.run(countDown(mapEndsAt, [this](double secondsLeft) {
      view->mapRefreshTimeTxt->set(trans("transport_next_refresh_time", formatTimeWithDays(secondsLeft)));
    }));
  }

  Task<> pollForChanges() {
    for (PollDelay pause(minRetryDelay);; co_await nextFrame()) {
      const bool hasArrived = allTours.hasNewArrival();
      if (!hasArrived && !allTours.hasMapExpired()) continue;
      const Reply reply = co_await (hasArrived ? transportOver() : transportIndex()).asQuery();
      if (hasArrived)
        applyTours(reply);
      else
        applyIndex(reply);
      co_await seconds(pause.nextAfter(reply), Clock::Real);
    }
  }
  void applyIndex(const Reply& index) {
    if (!index.success) return;
    allTours = Tours::of(index.val);
    show();
  }
  void applyTours(const Reply& reply) {
    if (!reply.success) return;
    allTours.updateOwnTours(reply.val);
    view->showLadder(allTours);
    view->showNumbers(allTours);
    view->tours->initView(allTours);
  }

  // ---- Sponsors ----

  // Tells the player why no better sponsor is available.
  bool requireBetterSponsor(bool isTourActive) const {
    if (allTours.hasRewardToCollect())
      showAlertPop("tips", "transport_collect_first");
    else if (isTourActive)
      showAlertPop("tips", "transport_being_tip");
    else if (allTours.sponsorLevel() == bestSponsorLevel)
      showToast("transport_max_lvl_tip");
    else
      return true;
    return false;
  }

  Task<> clickBargain() {
    if (!requireBetterSponsor(!allTours.canBargain())) co_return;
    if (allTours.ownData("cs_times").num() <= 0) {
      if (!co_await requireBalance(allTours.bargainingCost())) co_return;
      if (!hasConfirmedPrice && !co_await askToConfirm("tips", "transport_refresh_bargain_tip")) co_return;
      hasConfirmedPrice = true;
    }
    const Reply reply = co_await transportChangeRandSponsor();
    if (!reply.success) co_return;
    const int previousLevel = allTours.sponsorLevel(),
              newLevel = Tour{reply.val["contents"]["preSponsor"]}.sponsorLevel().toint();
    co_await showAlert("transfort_bargain_solution", newLevel > previousLevel ? "transfort_sponsor_upgrade"
                                                     : newLevel == previousLevel
                                                         ? "transfort_sponsor_same"
                                                         : "transfort_sponsor_downgrading");
    applyOffer(reply);
  }

  // The server checks the balance here, and when the player refreshes the map.
  Task<> clickBest() {
    if (!requireBetterSponsor(allTours.hasActiveTour())) co_return;
    const std::string question = trans("transfort_best_tip", prices()["oneButtonPrice"]);
    if (!co_await askToConfirm("transfort_best_title", question)) co_return;
    const Reply reply = co_await transportChangeMaxSponsor();
    if (reply.success) applyOffer(reply);
  }

  void applyOffer(const Reply& reply) {
    const int previousLevel = allTours.sponsorLevel();
    allTours.updateOffer(reply.val);
    view->showLadder(allTours, allTours.sponsorLevel() > previousLevel ? previousLevel : 0);
    view->showNumbers(allTours);
    view->tours->initView(allTours);
  }

  // ---- Own tours ----

  Task<> changeTours(Request request) { applyTours(co_await std::move(request)); }

  Task<> collect() {
    const Reply collected = co_await buy(transportReceive());
    if (collected.success) applyIndex(co_await transportIndex());
  }

  // ---- The map ----

  void clickMap(const Tour& tour) {
    if (!tour.record.isRecord()) return;
    if (tour.raidsLeftOnTour() == 0)
      showToast("transport_no_time_challenge");
    else
      go(RaidTarget, tour.record["pid"], allTours.ownData("robbery_times").num() > 0);
  }

  Task<> clickRefresh() {
    const std::string question = trans("transport_refresh_tip", prices()["mapPrice"]);
    if (allTours.ownData("map_times").num() <= 0 && !co_await askToConfirm("friends_add_refresh", question))
      co_return;
    applyIndex(co_await transportIndex(true));
  }
};
SCREEN(Escorts, EscortsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Transfort/Transport.prefab");

LABELS({"bargainFreeTimeTxt", "(#)"}, {"refreshTimeTxt", "(#)"}, {"tour/specialTxt", "special rewards left"},
       {"tour/timeTxt", "arrives in"}, {"bargainBtn", "negotiate"}, {"bestBtn", "get the best sponsor"},
       {"challengeTimeTxt", ""}, {"descBtn", "rules"}, {"inviteRecordBtn", "guard requests"},
       {"matchRecordBtn", "journal"}, {"mySponsorScroll", "your tours (one at a time)"},
       {"normalTxt", "raids left"}, {"Transport/refreshBtn", "refresh the map"},
       {"settingBtn", "pitch and weather"}, {"skyRect", "other clubs' tours (select one to raid)"},
       {"sponsorListRect", "sponsors"}, {"TransportMainCtrl", "sponsor tours"}, {"Transport/count", ""});

ROLES({"for a better offer", mainActionRole}, {"Transport/signBtn", mainActionRole},
      {"Transport/startBtn", mainActionRole}, {"Transport/receiveBtn", mainActionRole});

ICON_LABELS({"focus", ""}, {"isEnemy", "(marked)"}, {"Transport/upgrade", ""}, {"upgradeFinish", ""});

}  // namespace
}  // namespace club::escorts
