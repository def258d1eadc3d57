// The league: schedule, next match and leaderboards, and a dialog that sells more matches
#include <optional>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/league/Boards.h"
#include "features/league/League.h"
#include "features/league/NextMatch.h"
#include "features/league/Play.h"
#include "features/league/Schedule.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuBar.h"
#include "game/pay/AttemptButton.h"
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ScreenTransitions.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"

namespace club::league {
namespace {

// Slots for the left, the middle and the right page
constexpr struct {
  Vec2 position;
  double alpha;
} slots[] = {{{-420, 0}, 0.5}, {{0, 0}, 1}, {{420, 0}, 0.5}};
constexpr int middleSlot = 1;
constexpr double turnTime = 0.3;

std::string remainingText(int remaining, int total) {
  return "<color=#7BFD11>" + std::to_string(remaining) + "</color>/" + std::to_string(total);
}

struct MainView : View {
  Ui<ScreenTransitions> clips{this, "animator", "MoveIn", "MoveOut"};
  Ui<Text> title{this, "title"}, titleInLatin{this, "title2"};
  Ui<Node> titleTip{this, "titleTip"};
  Ui<Text> freeTimes{this, "freeTimes"}, vipTimes{this, "vipTimes"}, needTime{this, "needTime"};
  Ui<Node> ring{this, "ring"};
  Ui<SchedulePage> schedule{ring, "schedule"};
  Ui<NextMatchPage> nextMatch{ring, "nextMatch"};
  Ui<LeaderboardsPage> boards{ring, "statistics"};
  Ui<VmButton> leftBtn{this, "leftBtn"}, rightBtn{this, "rightBtn"};
  Ui<VmButton> seasonInfoBtn{this, "seasonInfoBtn"}, rankBtn{this, "rankBtn"};
  Ui<AttemptButton> startBtn{this, "startBtn"};
  Ui<Text> startBtnText{startBtn, "startBtnText"};
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<MenuBar> menuBar{this, "menuBar"};

  MainView() {
    // The left button moves the pages to the left, so it brings the right page into the middle.
    leftBtn->onClick([this] { turn(1); });
    rightBtn->onClick([this] { turn(-1); });
  }

  void initView(const League& season) {
    const int level = season.level();
    title->set(trans("league_leagueLevel", level));
    titleInLatin->set("LEAGUE Lv." + std::to_string(level));
    titleTip->show(level < topLevel);
    startBtnText->set(trans(season.isRunning() ? "match" : "league_startNewSeason"));
    const bool hasNext = season.isRunning() && season.nextFixture().isRecord();
    if (nextMatch->isShown() != hasNext) middlePageIndex_ = middleSlot;
    nextMatch->show(hasNext);
    if (hasNext) nextMatch->initView(season);
    schedule->initView(season);
    boards->initView();
    showRing();
  }

  void showMatches(const League& season) {
    freeTimes->set(trans("league_leftTimes", remainingText(season.freeMatches().count, maxFreeMatches)));
    vipTimes->show(season.vipMatchLimit() > 0);
    vipTimes->set(
        trans("league_vipLeftTimes", remainingText(season.vipMatchesLeft(), season.vipMatchLimit())));
  }

 private:
  int middlePageIndex_ = middleSlot;  // at first, each page is in the slot with its own index
  std::optional<Tween> turning_;

  std::vector<View*> pages() const {
    if (nextMatch->isShown()) return {&*schedule, &*nextMatch, &*boards};
    return {&*schedule, &*boards};
  }
  // Calls `place` for each page and its slot, and moves the middle page in front of the others. If there are
  // only two pages, the right slot stays empty.
  template <class Place>
  void placePages(Place place) {
    const auto all = pages();
    const int count = static_cast<int>(all.size());
    for (int i = 0; i < count; ++i)
      place(*all[i], slots[(i - middlePageIndex_ + middleSlot + count) % count]);
    all[middlePageIndex_]->setSiblingIndex(ring->children().size() - 1);
  }
  void showRing() {
    placePages([](View& page, const auto& slot) {
      page.position = slot.position;
      page.alpha = slot.alpha;
    });
  }
  void turn(int step) {
    if (turning_ && turning_->isRunning()) return;
    const int count = static_cast<int>(pages().size());
    middlePageIndex_ = (middlePageIndex_ + step + count) % count;
    placePages([this](View& page, const auto& slot) {
      turning_ = tween(page, turnTime)
                     .to(page.position.x, slot.position.x)
                     .to(page.position.y, slot.position.y)
                     .to(page.alpha, slot.alpha);
    });
  }
};

struct MainCtrl : CtrlOf<MainView> {
  TaskHandle matches;

  void init() override {
    view->startBtn->onClick([this] { run(clickStart()); });
    view->seasonInfoBtn->onClick([] { go(SeasonInfo); });
    view->rankBtn->onClick([] { go(Ranks); });
  }
  void refresh() override { view->menuBar->enter(getLoadType()); }
  void onEnterScene() override {
    showAll();
    whileShown.on(Changed, [this] { showAll(); });
    // A higher VIP level allows more matches
    whileShown.on(VIPLevelUpInVIPPage, [](int) { launch(reload()); });
  }
  void onNewDay() override { launch(reload()); }

  static Task<> reload() {
    if ((co_await leagueIndex()).success) sendSafely(Changed);
  }

  void showAll() {
    view->initView(League());
    matches = whileShown.run(showMatches());
  }

  Task<> showMatches() {
    while (true) {
      const League season;
      const Value nextGainedAt = season.freeMatches().nextGainedAt;
      view->showMatches(season);
      view->needTime->show(!nextGainedAt.isAbsent());
      if (nextGainedAt.isAbsent()) co_return;
      co_await countDown(nextGainedAt, [this](double secondsLeft) {
        view->needTime->set(trans("league_leftTimeShow", formatTimeWithDays(secondsLeft)));
      });
    }
  }

  Task<> clickStart() {
    const League season;
    if (season.hasEnded() && !season.hasPrizeToCollect()) {
      launch(startNewSeason());
    } else if (!season.isRunning()) {
      go(EnterLeague);
    } else if (season.freeMatches().count > 0 || season.vipMatchesLeft() > 0) {
      launch(play());
    } else if (season.purchasableMatchesLeft() > 0) {
      co_await ask(MoreMatches);
      matches = whileShown.run(showMatches());
    } else if (!co_await offerVipUpgradeIfAny("leagueBuys", "league_tip")) {
      showToast("match_time_is_zero");
    }
  }
};
SCREEN(Main, MainCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueMain.prefab");

// ---- More matches ----

struct MoreMatchesView : DialogView {
  Ui<Text> title{this, "title"}, tip{this, "tip"};
  Ui<Price> price{this, "price"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<Price> confirmBtnText{confirmBtn, "confirmBtnText"};
  Ui<BackButton> closeBtn{this, "closeBtn"};

  void initView(const League& season) {
    title->set(trans("league_buyChallengeTimes"));
    for (Price* text : {&*price, &*confirmBtnText}) text->setCount(season.matchPrice());
    tip->set(trans("canBuyTimesToday") + "<color=#A2FF11>" + std::to_string(season.purchasableMatchesLeft()) +
             "/</color>" + std::to_string(season.boughtMatchCount() + season.purchasableMatchesLeft()));
  }
};

struct MoreMatchesCtrl : CtrlOf<MoreMatchesView> {
  void init() override {
    view->confirmBtn->onClick([this] { run(confirm()); });
  }
  void refresh() override { view->initView(League()); }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { refresh(); });
  }

  Task<> confirm() {
    if (!co_await requireBalance(League().matchPrice())) co_return;
    if (!(co_await leagueBuyChallengeTimes()).success) co_return;
    showToast("buy_item_success");
    close();
  }
};
SCREEN(MoreMatches, MoreMatchesCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueBuyChallengeTimes.prefab");

ROLES({"LeagueMain/startBtn", mainActionRole}, {"LeagueMain/nextMatch", mainActionSubjectRole});

LABELS({"LeagueBuyChallengeTimesCtrl", "more matches"}, {"LeagueBuyChallengeTimes/title", hiddenLabel},
       {"LeagueBuyChallengeTimes/price", hiddenLabel}, {"LeagueBuyChallengeTimes/confirmBtn", "buy a match"},
       {"LeagueMainPageCtrl", "league"}, {"needTime", ""}, {"LeagueMain/ring", ""},
       {"LeagueMain/title2", hiddenLabel}, {"leftBtn", hiddenLabel}, {"rightBtn", hiddenLabel},
       {"LeagueMain/rankBtn", "club ranking"}, {"seasonInfoBtn", "season"});

}  // namespace
}  // namespace club::league
