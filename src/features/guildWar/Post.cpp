// A post in the war: its guard and history, and buttons to attack the post or change the guard
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guildWar/Posts.h"
#include "game/Screens.h"
#include "game/match/PlayMatch.h"
#include "game/pay/AttemptButton.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

constexpr int attacksToSeeProfile = 2;

// Start this task with `launch`, because the post's dialog closes before the match.
Task<> attack(int post) {
  const Reply reply = co_await startWar(post);
  if (!reply.success) co_return;
  if (reply.val["matchData"].isRecord()) {
    co_await match::playMatch(reply.val["matchData"]);
  } else {
    sendSafely(MapChanged);
    showToast("guild_has_capture");
  }
}

// Requests the full profile, because a guard's record lacks most of it.
Task<> showProfile(Value pid, Value sid) {
  const Reply profile = co_await viewPlayer(pid, sid);
  if (profile.success) go(Profile, profile.val, pid, sid);
}

// ---- The history of a post ----

constexpr int Match = 1, NewGuard = 2, GuardLeft = 3, Seized = 4;  // values of `genre`

struct EventTexts {
  const char *attackKey, *defenceKey;
};
constexpr EventTexts winTexts{"guild_detail_win_1", "guild_detail_win"},
    lossTexts{"guild_detail_failure_1", "guild_detail_failure"},
    newGuardTexts{"guild_detail_change", "guild_detail_change_2"},
    guardLeftTexts{"guild_detail_change_1", "guild_detail_change_3"},
    seizureTexts{"guild_resize", "guild_resize_1"};

std::string clockOf(const Value& moment) {
  const DateTime date = dateTimeOf(moment);
  return format("%d:%02d", date.hour, date.minute);
}

std::string describe(const Value& event, bool isAttacking) {
  const auto key = [isAttacking](const EventTexts& texts) {
    return isAttacking ? texts.attackKey : texts.defenceKey;
  };
  const std::string time = clockOf(event["c_t"]), attacker = sanitizedUserText(event["atkName"].text()),
                    guard = sanitizedUserText(event["defName"].text());
  switch (event["genre"].toint()) {
    case Match:
      return trans(key(event["atkScore"].num() > event["defScore"].num() ? winTexts : lossTexts), time,
                   attacker, guard, event["atkScore"], event["defScore"]);
    case NewGuard: return trans(key(newGuardTexts), time, guard);
    case GuardLeft: return trans(key(guardLeftTexts), time, guard);
    case Seized: return trans(key(seizureTexts), time, attacker);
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
  Ui<VmButton> btnDetail{this, "btnDetail"};
  Ui<AttemptButton> btnChallenge{this, "btnChallenge"};
  Ui<VmButton> btnChange{this, "btnChange"};
  Ui<Node> disabled{this, "disabled"};
  Ui<Text> disabledText{disabled, "disabledText"};
  Ui<ListView<EventRow>> history{this, "history", ListLayout{.view = {640, 260}, .cell = {640, 52}}};

  void showGuard(const Guard& shownGuard) {
    finished->show(shownGuard.isCaptured());
    empty->show(!shownGuard.exists());
    guard->initView(shownGuard, "LV");
  }
  void offer(VmButton& button, bool isPossible, const char* textKey) {
    button.show(isPossible);
    disabled->show(!isPossible);
    disabledText->set(trans(textKey));
  }
};

struct PostDetailCtrl : CtrlOf<PostDetailView> {
  int post = 0;
  BattleMap map;
  Value details;
  bool isAttacking = false;

  PostDetailCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  Guard guard() const { return guardAt(map.guards(), post); }

  Task<> requestData() override {
    std::tie(post, map, isAttacking) = PostDetail.read(args);
    details = (co_await (isAttacking ? getTargetGuardDetail : getSelfGuardDetail)(post)).val;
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
      row.text->set(describe(event, isAttacking));
      row.btnReplay->show(event["genre"] == Match);
      row.btnReplay->onClick([id = event["v_id"]] { launch(match::replay(viewGuildWarVideo(id), {})); });
    };
  }
  void refresh() override {
    view->title->set(trans("guild_tile"));
    view->showGuard(guard());
    view->history->refresh(valuesInKeyOrder(details["record"]));
    if (isAttacking)
      showAttack();
    else
      showDefence();
  }

  void showAttack() {
    const auto attackCount = std::ranges::count_if(
        valuesInKeyOrder(details["record"]),
        [](const Value& event) { return event["genre"] == Match || event["genre"] == Seized; });
    const bool canSeeProfile = attackCount >= attacksToSeeProfile;
    view->state->set(trans("guild_seats_1", Guard{details["detail"]}.lostDefenceCount()));
    view->count->show();
    view->count->set(trans("guild_seats_2", map.attacksLeft(), map.attackLimit()));
    view->btnChange->hide();
    view->offer(*view->btnChallenge, map.attacksLeft() > 0, "guild_challenge");
    view->btnDetail->show(canSeeProfile);
    view->tip->show(!canSeeProfile);
    view->tip->set(trans("guild_seats_tip"));
    showProfileOf(details["detail"]);
  }
  void showDefence() {
    const double changesLeft = details["deployLimit"].num() - details["deployCnt"].num();
    const bool canDeploy = guild::ownGuild().isLeaderOrViceLeader();
    view->state->set(trans("guild_seats_1", guard().lostDefenceCount()));
    view->count->show(canDeploy);
    view->count->set(trans("guild_seats_changes", changesLeft, details["deployLimit"]));
    view->btnChallenge->hide();
    view->offer(*view->btnChange, canDeploy && changesLeft > 0, "guild_change");
    view->disabled->show(canDeploy && changesLeft <= 0);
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
       {"OurPartSeatsDetail/disabledText", "# (none left)"}, {"OurPartSeatsDetail/title", hiddenLabel},
       {"OurPartSeatsDetail/btnChallenge", "attack"});

ROLES({"OurPartSeatsDetail/btnChallenge", mainActionRole});

ICON_LABELS({"OurPartSeatsDetail/empty", "nobody"}, {"OurPartSeatsDetail/finished", "(captured)"});

}  // namespace
}  // namespace club::guildWar
