// Friends and guild members can guard each other's tours.
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "features/escorts/TourReward.h"
#include "features/escorts/Tours.h"
#include "game/AssetFinder.h"
#include "game/club/ClubRow.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::escorts {
namespace {

// ---- Asking for a guard ----

struct Group {
  const char *name, *nobodyKey, *nobodyStrongerKey;
};
constexpr Group groups[] = {{"friends", "transport_invitation_tip", "transport_invitation_tip_2"},
                            {"guildMembers", "transport_invitation_tip_1", "transport_invitation_tip_3"}};

bool canGuard(const Value& candidate) { return candidate["gd_times"].num() != 0; }
bool isInvited(const Value& candidate) { return candidate["applyGuardStatus"].isTruthy(); }

auto filterFor(bool onlyStronger) {
  const double ownPower = onlyStronger ? PlayerTeamsModel().getTotalPower() : 0;
  return [=](const Value& candidate) { return !onlyStronger || candidate["power"].num() > ownPower; };
}

struct CandidateRow : ClubRow {
  Ui<ClarifiedText> timesTxt{this, "timesTxt"};
  Ui<VmButton> inviteBtn{this, "inviteBtn"};
  Ui<Text> inviteText{inviteBtn, "inviteText"};

  void initView(const Value& candidate) {
    ClubRow::initView(candidate);
    const bool hasInvitation = isInvited(candidate), isFree = canGuard(candidate);
    const Value dutiesLeft = candidate["gd_times"].num();
    timesTxt->set(trans("transfort_remain_protect_time", dutiesLeft), dutiesLeft.text());
    inviteText->set(trans(!isFree         ? "transport_no_protection_time"
                          : hasInvitation ? "transport_have_invitation"
                                          : "transfort_invite_protect"));
    inviteBtn->acceptTouches(isFree && !hasInvitation);
    ButtonColorConfig::setGradientColor(*inviteText, !hasInvitation);  // only invitations turn the text grey
  }
};

struct InvitationView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ButtonGroup> menuGroup{this, "menuGroup", ButtonGroup::Names{groups[0].name, groups[1].name}};
  Ui<ListView<CandidateRow>> candidates{this, "candidates",
                                        ListLayout{.view = {760, 400}, .cell = {760, 100}}};
  Ui<VmButton> inviteAllBtn{this, "inviteAllBtn"}, inviteBestBtn{this, "inviteBestBtn"};

  void initView(const std::vector<Value>& list) {
    candidates->refresh(list);
    // If nobody is free, the buttons still work and tell the player why.
    const auto hasUninvited = [&](bool onlyStronger) {
      return std::ranges::any_of(list, [isIncluded = filterFor(onlyStronger)](const Value& candidate) {
        return !isInvited(candidate) && isIncluded(candidate);
      });
    };
    inviteAllBtn->acceptTouches(hasUninvited(false));
    inviteBestBtn->acceptTouches(hasUninvited(true));
  }
};

struct InvitationCtrl : CtrlOf<InvitationView> {
  Value lists;
  const Group* group = &groups[0];

  InvitationCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override { co_await load(); }
  void init() override {
    for (const Group& each : groups) view->menuGroup->bindMenuItem(each.name, [this, &each] { show(each); });
    view->candidates->fill = [this](CandidateRow& row, const Value& candidate) {
      row.inviteBtn->onClick([this, candidate] { run(invite({candidate}, "tramsport_invite_finish")); });
    };
    view->inviteAllBtn->onClick([this] { inviteAll(false); });
    view->inviteBestBtn->onClick([this] { inviteAll(true); });
  }
  void refresh() override { show(groups[0]); }

  Task<> load() {
    const Reply reply = co_await transportGuardList();
    if (reply.success) lists = reply.val;
  }
  std::vector<Value> candidates() const {
    std::vector<Value> all = lists[group->name].elements();
    std::ranges::stable_sort(all, std::greater(), [](const Value& candidate) {
      return std::tuple(canGuard(candidate), candidate["power"].num());
    });
    return all;
  }
  void show(const Group& chosen) {
    group = &chosen;
    view->menuGroup->selectMenuItem(chosen.name);
    view->initView(candidates());
  }

  // Managers who haven't answered yet are asked again.
  void inviteAll(bool onlyStronger) {
    std::vector<Value> all = candidates();
    std::erase_if(all, [isIncluded = filterFor(onlyStronger)](const Value& candidate) {
      return !canGuard(candidate) || !isIncluded(candidate);
    });
    if (all.empty())
      showToast(onlyStronger ? group->nobodyStrongerKey : group->nobodyKey);
    else
      run(invite(std::move(all), "transport_key_invite_finish"));
  }
  Task<> invite(std::vector<Value> managers, const char* toast) {
    const Value servers = Value::record();
    for (const Value& each : managers) servers.set(each["pid"], each["sid"]);
    if (!(co_await transportGuardApply(servers)).success) co_return;
    showToast(toast);
    co_await load();
    show(*group);
  }
};
SCREEN(Invitation, InvitationCtrl, "Assets/MorvaneRes/Game/UI/Scene/Transfort/TransportInvitation.prefab");

// ---- Requests from other managers ----

struct RequestRow : ClubRow {
  Ui<Image> sponsorImg{this, "sponsorImg"};
  Ui<Text> sponsor{this, "sponsor"};
  Ui<TourReward> base{this, "normal"}, special{this, "special"};
  Ui<VmButton> acceptBtn{this, "acceptBtn"};

  void initView(const Value& request) {
    ClubRow::initView(request);
    const Tour tour{request};
    sponsorImg->sprite = getSponsorIcon(tour.sponsorLevel());
    sponsor->set(sponsorRow(tour.sponsorLevel())["sponsorName"]);
    base->initView(tour.pay().base());
    if (const Value specialReward = tour.pay().special(); specialReward.isRecord())
      special->initView(specialReward);
    else
      special->showNoReward();
  }
};

struct RequestsView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ListView<RequestRow>> requests{this, "requests", ListLayout{.view = {760, 400}, .cell = {760, 120}}};
};

struct RequestsCtrl : CtrlOf<RequestsView> {
  Value requests;

  RequestsCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override { co_await load(); }
  void init() override {
    view->requests->fill = [this](RequestRow& row, const Value& request) {
      row.acceptBtn->onClick([this, request] { run(guard(request)); });
    };
  }
  void refresh() override { view->requests->refresh(requests); }

  Task<> load() {
    const Reply reply = co_await transportRequestGuardList();
    if (reply.success) requests = reply.val["requestGuards"];
  }
  Task<> guard(Value request) {
    if (!(co_await transportAcceptGuard(request["pid"], request["sid"])).success) co_return;
    showToast("transfort_assept_invite_finish");
    co_await load();
    refresh();
  }
};
SCREEN(GuardRequests, RequestsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Transfort/TransportInviteHistory.prefab");

LABELS({"acceptBtn", "guard this tour"}, {"inviteAllBtn", "ask everyone"},
       {"inviteBestBtn", "ask stronger managers"}, {"TransportInvitation", "ask for a guard"},
       {"TransportInvitation/candidates", "candidates"}, {"candidates/timesTxt", "guard duties left"},
       {"TransportInviteHistory", "guard requests"},
       {"TransportInviteHistory/requests", "tours to guard (you earn a tenth of the money)"});

}  // namespace
}  // namespace club::escorts
