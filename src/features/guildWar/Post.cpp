// A post in the war: its guard and history, and buttons to attack the post or change the guard
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guildWar/Posts.h"
#include "game/Screens.h"
#include "game/match/PlayMatch.h"
#include "game/requests/GuildWar.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

constexpr int attacksToKnowHim = 2;

// Start this task with `launch`, because the post's dialog closes before the match.
Task<> attack(int post) {
  const Reply begun = co_await req::startWar(post);
  if (!begun.success) co_return;
  if (begun.val["matchData"].isRecord()) {
    co_await match::playMatch(begun.val["matchData"]);
  } else {
    announce(MapChanged);
    showToast("guild_has_capture");
  }
}

// Requests the full profile, because a guard's record lacks most of it.
Task<> showProfile(Value pid, Value sid) {
  const Reply profile = co_await req::viewPlayer(pid, sid);
  if (profile.success) go(Profile, profile.val, pid, sid);
}

// ---- The history of a post ----

constexpr int Match = 1, NewGuard = 2, GuardLeft = 3, Seized = 4;  // values of `genre`

struct EventText {
  const char *attack, *defence;
};
constexpr EventText won{"guild_detail_win_1", "guild_detail_win"},
    lost{"guild_detail_failure_1", "guild_detail_failure"},
    newGuard{"guild_detail_change", "guild_detail_change_2"},
    guardLeft{"guild_detail_change_1", "guild_detail_change_3"}, seized{"guild_resize", "guild_resize_1"};

std::string clockOf(const Value& moment) {
  const Date date = dateOf(moment);
  return format("%d:%02d", date.hour, date.minute);
}

std::string describe(const Value& event, bool attacks) {
  const auto key = [attacks](const EventText& told) { return attacks ? told.attack : told.defence; };
  const std::string time = clockOf(event["c_t"]), attacker = sanitizedUserText(event["atkName"].text()),
                    guard = sanitizedUserText(event["defName"].text());
  switch (event["genre"].toint()) {
    case Match:
      return trans(key(event["atkScore"].num() > event["defScore"].num() ? won : lost), time, attacker, guard,
                   event["atkScore"], event["defScore"]);
    case NewGuard: return trans(key(newGuard), time, guard);
    case GuardLeft: return trans(key(guardLeft), time, guard);
    case Seized: return trans(key(seized), time, attacker);
    default: return "";
  }
}

struct EventRow : View {
  Ui<Text> text{this, "text"};
  Ui<VmButton> btnReplay{this, "btnReplay"};
};

// ---- The post ----

struct PostDetailView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, state{this, "state"}, count{this, "count"}, tip{this, "tip"};
  Ui<Node> empty{this, "empty"}, finished{this, "finished"};
  Ui<GuardView> guard{this, "guard"};
  Ui<VmButton> btnDetail{this, "btnDetail"}, btnChallenge{this, "btnChallenge"}, btnChange{this, "btnChange"};
  Ui<Node> disabled{this, "disabled"};
  Ui<Text> disabledText{disabled, "disabledText"};
  Ui<ListView<EventRow>> history{this, "history", Cells{.view = {640, 260}, .cell = {640, 52}}};

  void showGuard(const Guard& who) {
    finished->show(who.isCaptured());
    empty->show(!who.exists());
    guard->initView(who, "LV");
  }
  void offer(VmButton& button, bool isPossible, const char* text) {
    button.show(isPossible);
    disabled->show(!isPossible);
    disabledText->set(trans(text));
  }
};

struct PostDetailCtrl : CtrlOf<PostDetailView> {
  int post = 0;
  BattleMap map;
  Value told;
  bool attacks = false;

  PostDetailCtrl() { dialogStatus.touchClose = false; }

  Guard guard() const { return guardAt(map.guards(), post); }

  Task<> aheadRequest() override {
    std::tie(post, map, attacks) = PostDetail.read(args);
    told = (co_await (attacks ? req::getTargetGuardDetail : req::getSelfGuardDetail)(post)).val;
  }
  void init() override {
    view->btnChallenge->onClick([this] {
      launch(attack(post));
      view->closeDialog();  // closes immediately, so that the dialog doesn't reappear after the match
    });
    view->btnChange->onClick([this] {
      go(Deployment, post);
      view->closeDialog();
    });
    view->history->fill = [this](EventRow& row, const Value& event) {
      row.text->set(describe(event, attacks));
      row.btnReplay->show(event["genre"] == Match);
      row.btnReplay->onClick([id = event["v_id"]] { launch(match::replay(req::viewGuildWarVideo(id), {})); });
    };
  }
  void refresh() override {
    view->title->set(trans("guild_tile"));
    view->showGuard(guard());
    view->history->refresh(sortedByKey(told["record"]));
    attacks ? showAttack() : showDefence();
  }

  void showAttack() {
    const auto attacksOn = std::ranges::count_if(sortedByKey(told["record"]), [](const Value& event) {
      return event["genre"] == Match || event["genre"] == Seized;
    });
    const bool isKnown = attacksOn >= attacksToKnowHim;
    view->state->set(trans("guild_seats_1", Guard{told["detail"]}.seizures()));
    view->count->show();
    view->count->set(trans("guild_seats_2", map.attacksLeft(), map.attacks()));
    view->btnChange->hide();
    view->offer(*view->btnChallenge, map.attacksLeft() > 0, "guild_challenge");
    view->btnDetail->show(isKnown);
    view->tip->show(!isKnown);
    view->tip->set(trans("guild_seats_tip"));
    showProfileOf(told["detail"]);
  }
  void showDefence() {
    const double left = told["deployLimit"].num() - told["deployCnt"].num();
    const bool mayDeploy = guild::own().isLeaderOrViceLeader();
    view->state->set(trans("guild_seats_1", guard().seizures()));
    view->count->show(mayDeploy);
    view->count->set(trans("guild_seats_changes", left, told["deployLimit"]));
    view->btnChallenge->hide();
    view->offer(*view->btnChange, mayDeploy && left > 0, "guild_change");
    view->disabled->show(mayDeploy && left <= 0);
    view->btnDetail->show(guard().exists());
    view->tip->hide();
    showProfileOf(guard().record);
  }
  void showProfileOf(const Value& manager) {
    view->btnDetail->onClickIf([manager] { return manager.has("sid"); },
                               [this, manager] { run(showProfile(manager["pid"], manager["sid"])); });
  }
};
SCREEN(PostDetail, PostDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/OurPartSeatsDetail.prefab");

LABELS({"OurPartSeatsDetail", "post"}, {"OurPartSeatsDetail/disabled", ""},
       {"OurPartSeatsDetail/disabledText", "# (none left)"});

ICON_LABELS({"OurPartSeatsDetail/empty", "nobody"}, {"OurPartSeatsDetail/finished", "(captured)"});

}  // namespace
}  // namespace club::guildWar
