// The journal of sponsor tours and raids
#include "core/Format.h"
#include "core/Lang.h"
#include "features/escorts/Raid.h"
#include "features/escorts/TourReward.h"
#include "game/club/ClubRow.h"
#include "game/items/ShowReward.h"
#include "game/match/Score.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::escorts {
namespace {

constexpr const char *raidsTab = "match", *markedTab = "sign", *guardedTab = "protect";
constexpr ListLayout rows{.view = {860, 440}, .cell = {860, 110}};

void enable(VmButton& button, Text& label, bool isEnabled) {
  button.acceptTouches(isEnabled);
  ButtonColorConfig::setGradientColor(label, isEnabled);
}

struct RewardedRow : ClubRow {
  Ui<Text> date{this, "date"};
  Ui<TourReward> base{this, "normal"}, special{this, "special"};
  Ui<TerminalOnlyText> rewards{this, "rewards"};

  void showDate(const Value& time) { date->set(time.isAbsent() ? "" : formatTimestampNoYear(time)); }
  void showReward(const Pay& reward) {
    const Value baseReward = reward.base(), specialReward = reward.special();
    base->showNoReward(trans("none"));
    special->showNoReward(trans("none"));
    if (baseReward.isRecord()) base->initView(baseReward, shortAmountText(baseReward));
    if (specialReward.isRecord()) special->initView(specialReward);
    const std::string text =
        rewardText(merged(Value::list({baseReward["contents"], specialReward["contents"]})));
    rewards->set(text.empty() ? trans("transport_no_reward") : text);
  }
};

// ---- Rows ----

struct RaidRow : RewardedRow {
  Ui<Score> scoreTxt{this, "scoreTxt"}, totalTxt{this, "totalTxt"};
  Ui<VmButton> markBtn{this, "markBtn"};
  Ui<Text> markText{markBtn, "markText"};

  void initView(const Value& raid) {
    ClubRow::initView(raid);
    showDate(raid["robbery_t"]);
    showScores(raid);
    enable(*markBtn, *markText, !raid["markStatus"].isTruthy());
    showReward(Raid{raid}.loot());
  }

  // The raider plays against the guard first, if there is one.
  void showScores(const Value& raid) {
    const bool isGuarded = !raid["expressGuardScore"].isAbsent();
    scoreTxt->set("");
    totalTxt->set("");
    if (!isGuarded && raid["expressScore"].isAbsent()) return;
    const double guardGoals = raid["expressGuardScore"].num(), ownGoals = raid["expressScore"].num(),
                 goalsAgainstGuard = raid["robberyGuardScore"].num(),
                 goalsAgainstOwner = raid["robberyScore"].num();
    const auto scores = [&](const char* separator) {
      const std::string last = Value(ownGoals).text() + separator + Value(goalsAgainstOwner).text();
      if (!isGuarded) return last;
      return Value(guardGoals).text() + separator + Value(goalsAgainstGuard).text() + "/" + last;
    };
    scoreTxt->set(scores(":"), scores("-"));
    totalTxt->set(guardGoals + ownGoals, goalsAgainstGuard + goalsAgainstOwner, ":");
  }
};

struct MarkedRow : ClubRow {
  Ui<VmButton> deleteBtn{this, "deleteBtn"};
};

struct GuardedRow : RewardedRow {
  Ui<VmButton> receiveBtn{this, "receiveBtn"};
  Ui<Text> receiveText{receiveBtn, "receiveText"};

  void initView(const Value& tour) {
    ClubRow::initView(tour);
    showDate(tour["guard_t"]);
    const bool isCollected = tour["status"].isTruthy();
    receiveText->set(trans(isCollected ? "have_received" : "mail_collectRewards"));
    enable(*receiveBtn, *receiveText, !isCollected);
    showReward({tour["reward"]});
  }
};

// ---- The dialog ----

struct JournalView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ButtonGroup> menuGroup{this, "menuGroup", ButtonGroup::Names{raidsTab, markedTab, guardedTab}};
  Ui<ListView<RaidRow>> raids{this, "matchRecordscrollView", rows};
  Ui<ListView<MarkedRow>> marked{this, "matchSignScrollView", rows};
  Ui<ListView<GuardedRow>> guarded{this, "protectScrollView", rows};
  Ui<Node> warn{this, "warn"};

  void initView(const Value& journal) {
    raids->replace(journal["battle"]);
    marked->replace(journal["markPlayers"]);
    guarded->replace(journal["guardPlayer"]);
  }
  void showPage(const std::string& tab) {
    menuGroup->selectMenuItem(tab);
    raids->show(tab == raidsTab);
    marked->show(tab == markedTab);
    guarded->show(tab == guardedTab);
    warn->show(tab != guardedTab);
  }
};

struct JournalCtrl : CtrlOf<JournalView> {
  Value journal;

  JournalCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override { co_await load(); }
  void init() override {
    for (const char* tab : {raidsTab, markedTab, guardedTab})
      view->menuGroup->bindMenuItem(tab, [this, tab] { view->showPage(tab); });
    view->raids->fill = [this](RaidRow& row, const Value& raid) {
      row.markBtn->onClick([this, raid] { run(change(transportMark(raid["pid"], raid["sid"]))); });
    };
    view->marked->fill = [this](MarkedRow& row, const Value& manager) {
      row.deleteBtn->onClick(
          [this, manager] { run(change(transportRemoveMark(manager["pid"]), "transport_delete_finish")); });
    };
    view->guarded->fill = [this](GuardedRow& row, const Value& tour) {
      row.receiveBtn->onClick([this, tour] { run(collect(tour["_id"])); });
    };
  }
  void refresh() override {
    view->initView(journal);
    view->showPage(raidsTab);
  }

  Task<> load() {
    const Reply reply = co_await transportBattleLog();
    if (reply.success) journal = reply.val;
  }
  Task<> reload() {
    co_await load();
    view->initView(journal);
  }
  Task<> change(Request request, const char* toast = "") {
    if (!(co_await std::move(request)).success) co_return;
    if (*toast) showToast(toast);
    co_await reload();
  }
  Task<> collect(Value id) {
    if ((co_await buy(transportGuardReceive(id))).success) co_await reload();
  }
};
SCREEN(Journal, JournalCtrl, "Assets/MorvaneRes/Game/UI/Scene/Transfort/TransportJournal.prefab");

ICON_LABELS({"TransportJournal/warn", ""});

LABELS({"TransportJournal/normal", hiddenLabel}, {"TransportJournal/special", hiddenLabel},
       {"matchRecordscrollView/rewards", "took #"}, {"protectScrollView/rewards", "reward #"},
       {"matchRecordscrollView", "raids on your tours (your goals first)"},
       {"matchSignScrollView", "marked clubs"}, {"protectScrollView", "guarded tours"},
       {"TransportJournal", "journal"}, {"menuGroup/match", "raids"}, {"menuGroup/protect", "guarded tours"},
       {"menuGroup/sign", "marked clubs"});

}  // namespace
}  // namespace club::escorts
