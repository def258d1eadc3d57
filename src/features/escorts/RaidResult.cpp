// Shows the result of a raid, or of its first match if a second one follows.
#include "core/Lang.h"
#include "features/escorts/Raid.h"
#include "features/escorts/TourReward.h"
#include "game/club/CrestView.h"
#include "game/match/Score.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ExitWarning.h"
#include "tessel/Popups.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::escorts {
namespace {

struct MatchRow : View {
  Ui<Text> ourNameTxt{this, "ourNameTxt"}, enemyNameTxt{this, "enemyNameTxt"};
  Ui<Score> scoreTxt{this, "scoreTxt"};
  Ui<Text> order{this, "order"};
  Ui<CrestView> ourLogo{this, "ourLogo"}, enemyLogo{this, "enemyLogo"};

  void initView(const Value& match) {
    ourNameTxt->setUserText(match["robberyName"]);
    enemyNameTxt->setUserText(match["opponentName"]);
    ourLogo->initView(match["robberyLogo"]);
    enemyLogo->initView(match["opponentLogo"]);
    scoreTxt->set(match["robberyScore"], match["opponentScore"], " : ");
  }
};

Value totalOf(const std::vector<Value>& matches) {
  const Value total = matches.back().clone();
  for (const char* side : {"robberyScore", "opponentScore"})
    total.set(side, matches.front()[side].num() + matches.back()[side].num());
  return total;
}

struct ResultView : DialogView {
  Ui<VmButton> closeBtn{this, "closeBtn"}, comfirmBtn{this, "comfirmBtn"};
  Ui<Node> matches{this, "upScroll"};
  Ui<MatchRow> total{this, "downItemSpt"};
  Ui<Node> finshArea{this, "finshArea"}, continueArea{this, "continueArea"};
  Ui<Text> showResultTxt{finshArea, "showResultTxt"};
  Ui<Node> rewardArea{finshArea, "rewardArea"};
  struct Team : VmButton {
    Ui<Node> selected{this, "selected"};
  };
  Parts<Team> selectBtn = addParts<Team>(*continueArea, "selectBtn", savedLineUpCount);
  Ui<VmButton> handBtn{continueArea, "handBtn"}, autoBtn{continueArea, "autoBtn"};

  ResultView() { autoBtn->acceptTouches(false); }  // there are no automatic raids

  void initView(const Raid& raid, const Value& owner) {
    const std::vector<Value> played = raid.matches(owner);
    const bool isHalfway = raid.isHalfway();
    refill<MatchRow>(*matches, played, [&](MatchRow& row, const Value& match, size_t index) {
      row.initView(match);
      row.order->set(trans("peak_num_scene", index + 1));
    });
    total->show(played.size() > 1);
    if (played.size() > 1) total->initView(totalOf(played));
    finshArea->show(!isHalfway);
    continueArea->show(isHalfway);
    if (!isHalfway) showLoot(raid.loot());
  }
  void markTeam(int tid) {
    for (int team = 0; team < savedLineUpCount; ++team) selectBtn[team]->selected->show(team == tid);
  }

 private:
  void showLoot(const Pay& loot) {
    const Value baseReward = loot.base(), specialReward = loot.special();
    const bool isLootEmpty = baseReward.isRecord() && rewardAmount(baseReward) < 1;
    showResultTxt->set(trans(isLootEmpty ? "transport_win_challenge_nil_reward_2"
                             : baseReward.isRecord() || specialReward.isRecord()
                                 ? "transport_robbery_reward_title"
                                 : "transport_robbery_reward_nil_title"));
    rewardArea->clearChildren();
    if (isLootEmpty) return;
    for (const Value& reward : {baseReward, specialReward})
      appendRewards(*rewardArea, reward["contents"], {.box = {.opensDetails = false}});
  }
};

struct ResultCtrl : CtrlOf<ResultView> {
  int team = 0;
  bool canLeave = true;

  ResultCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    for (VmButton* button : {&*view->closeBtn, &*view->comfirmBtn})
      button->onClick([this] {
        if (canLeave) view->close();
      });
    for (int tid = 0; tid < savedLineUpCount; ++tid)
      view->selectBtn[tid]->onClick([this, tid] { choose(tid); });
    view->handBtn->onClick([this] { run(continueRaid()); });
  }
  void refresh() override {
    const auto [owner, lastRaid] = RaidResult.read(args);
    allowLeaving(lastRaid.exitWarning().empty());
    view->initView(lastRaid, owner);
    team = PlayerTeamsModel().getCurrentTeamId();
    view->markTeam(team);
  }
  bool onBack() override {
    if (!canLeave) run(confirmLeaving());
    return !canLeave;
  }

  Task<> confirmLeaving() {
    if (co_await askToConfirm("tips", "transport_leave_raid")) view->close();
  }

  void allowLeaving(bool isAllowed) {
    canLeave = isAllowed;
    for (VmButton* button : {&*view->closeBtn, &*view->comfirmBtn}) button->acceptTouches(isAllowed);
  }

  void choose(int tid) {
    if (PlayerTeamsModel().getTeam(tid)["captain"].num() <= 0) {
      showToast("transport_robbery_team_nil_title");
      return;
    }
    team = tid;
    view->markTeam(tid);
  }

  Task<> continueRaid() {
    const auto [owner, openRaid] = RaidResult.read(args);
    if (co_await raid(owner, {{"robberyId", openRaid.record["robberyId"]}, {"ptid", team}}))
      view->closeDialog();
    else
      allowLeaving(true);  // the second match may never start
  }
};
SCREEN(RaidResult, ResultCtrl, "Assets/MorvaneRes/Game/UI/Scene/Transfort/TransportMatchDetailBoard.prefab");

REGISTER(ExitWarning, {[]() -> std::string {
           const BaseCtrl* const board = findOpenDialog(RaidResult.path);
           return board ? std::get<1>(RaidResult.read(board->arguments())).exitWarning() : "";
         }});

LABELS({"finshArea", ""}, {"continueArea", ""}, {"downItemSpt", "total score"}, {"downItemSpt/scoreTxt", ""},
       {"downItemSpt/ourNameTxt", hiddenLabel}, {"downItemSpt/enemyNameTxt", hiddenLabel},
       {"upScroll", "matches"},
       {"TransportMatchDetailBoard/comfirmBtn", hiddenLabel},  // does the same as `closeBtn`
       {"TransportMatchDetailBoard/selectBtn1", "use team 1"},
       {"TransportMatchDetailBoard/selectBtn2", "use team 2"},
       {"TransportMatchDetailBoard/selectBtn3", "use team 3"}, {"TransportMatchDetailBoard", "raid"},
       {"TransportMatchDetailBoard/handBtn", "play the next match"});
ROLES({"TransportMatchDetailBoard/handBtn", mainActionRole});

}  // namespace
}  // namespace club::escorts
