// Lets the player find managers, and send or answer friend requests.
#include <algorithm>
#include <cctype>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/friends/Friendship.h"
#include "features/friends/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/club/ClubRow.h"
#include "game/redDot/RedDot.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::friends {
namespace {

constexpr Route<void()> Applications{"ui/scene/friends/FriendsApplications"};

// ---- Search ----

struct ManagerRow : ClubRow {
  Ui<TerminalLabel> requested{this, "(done)"};
  Ui<VmButton> btnAddFriend{this, "btnAddFriend"};

  void initView(const Value& manager) {
    ClubRow::initView(manager);
    requested->show(manager["isRequested"].isTruthy());
  }
};

struct FindingView : View {
  Ui<InputField> name{this, "searchKeyWord"}, server{this, "searchSidWord"};
  Ui<VmButton> btnSearch{this, "btnSearch"}, btnRefresh{this, "btnRefresh"}, btnAddAll{this, "btnAddAll"},
      btnApply{this, "btnApply"};
  Ui<RedDot> requestsDot{btnApply, "friendsApplyRedPoint", AnyWaiting{"friendReq"}};
  Ui<Text> friendsNumber{this, "friendsNumber"}, requestCount{requestsDot, "friendsApplyCount"};
  Ui<ListView<ManagerRow>> managers{this, "managers"};

  void showNumbers() {
    friendsNumber->set(friendCountText());
    requestCount->set(ReqEventModel::getInfo("friendReq"));
  }
};

struct FindingCtrl : CtrlOf<FindingView> {
  std::vector<Value> managers;
  std::string searchedName;
  Value searchedServer;

  Task<> requestData() override {
    co_await find(searchedName, searchedServer);
    const bool hasSearched = !searchedName.empty() || searchedServer.isTruthy();
    if (managers.empty() && hasSearched) co_await find("", {});  // the manager may have become a friend
  }
  void init() override {
    // Removes a character that isn't a digit as soon as the player has typed it.
    view->server->onChange = [this](const std::string& typed) {
      if (!typed.empty() && !std::isdigit(static_cast<unsigned char>(typed.back())))
        view->server->set(typed.substr(0, typed.size() - 1));
    };
    view->managers->fill = [this](ManagerRow& row, const Value& manager) {
      row.btnAddFriend->onClick([this, manager] { run(sendRequests(Value::list({manager}))); });
    };
    view->btnAddAll->onClick([this] { run(sendRequests(Value::list(managers))); });
    view->btnApply->onClick([] { go(Applications); });
    view->btnSearch->onClick([this] { run(search()); });
    view->btnRefresh->onClick([this] { run(reset()); });
  }
  void refresh() override {
    view->managers->refresh(managers);
    view->showNumbers();
  }
  void onEnterScene() override {
    whileShown.on(PlayerInfo, [this] { view->showNumbers(); });
    whileShown.on(ReqEventModel::allUpdated, [this] { view->showNumbers(); });
  }
  void onNewDay() override {}  // keeps the search results

  Task<Reply> find(std::string name, Value server) {
    const Reply found = co_await friendsFind(name, server.isTruthy() ? server : PlayerInfoModel().getSID());
    if (found.success) {
      searchedName = name, searchedServer = server;
      managers = toList(found.val["list"], "pid").elements();
      std::ranges::sort(managers, {}, numericField("l_t"));
    }
    co_return found;
  }
  Task<> search() {
    const Reply found = co_await find(view->name->text(), view->server->text());
    refresh();
    if (found.success && found.val["list"].size() == 0) showToast("friends_search_empty");
    if (found.val["count"].num() > maxSearchResults)
      showAlertPop("tips", trans("friends_add_search_hint", maxSearchResults));
  }
  Task<> reset() {
    view->name->set("");
    view->server->set("");
    co_await find("", {});
    refresh();
  }
  Task<> sendRequests(Value receivers) {
    if (!co_await sendFriendRequests(receivers)) co_return;
    for (const Value& manager : receivers.items()) manager.set("isRequested", true);
    view->managers->refillAll();
    // Some managers accept immediately.
    updateFriendsCount((co_await friendsIndex().asQuery()).val);
  }
};
SCREEN(FindFriendsPage, FindingCtrl, "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsAddBoard.prefab");

// ---- Requests from others ----

struct ApplicantRow : ClubRow {
  Ui<Text> loginTime{this, "loginTime"};
  Ui<VmButton> btnAgree{this, "btnAgree"}, btnRefuse{this, "btnRefuse"};

  void initView(const Value& applicant) {
    ClubRow::initView(applicant);
    loginTime->set(formatLoginTime(applicant["l_t"].num()));
  }
};

class ApplicationsView : public DialogView {
 public:
  void initView(const Value& requests) {
    list_ = toList(requests, "pid").elements();
    std::ranges::sort(list_, {}, numericField("c_t"));
    applicants->fill = [this](ApplicantRow& row, const Value& applicant) {
      row.btnAgree->onClick([this, applicant] { launch(accept(sharedThis<ApplicationsView>(), applicant)); });
      row.btnRefuse->onClick([this, applicant] { run(reject(applicant)); });
    };
    applicants->refresh(list_);
  }

 private:
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<ApplicantRow>> applicants{this, "applicants"};
  std::vector<Value> list_;

  // This task must finish even if the dialog closes.
  static Task<> accept(std::shared_ptr<ApplicationsView> view, Value applicant) {
    const Reply accepted = co_await friendsAccept(applicant["pid"], applicant["sid"]);
    if (!accepted.success) co_return;
    const PlayerInfoModel me;
    me.setFriendsCount(me.getFriendsCount() + 1);
    showToast("friends_add_success");
    if (isAlive(view))
      for (const auto& [pid, manager] : accepted.val.entries()) view->remove(pid);
  }
  Task<> reject(Value applicant) {
    const Reply rejected = co_await friendsReject(applicant["pid"], applicant["sid"]);
    if (rejected.success) remove(rejected.val[0]);
  }
  void remove(const Value& pid) {
    std::erase_if(list_, [&](const Value& each) { return each["pid"].text() == pid.text(); });
    applicants->refresh(list_, applicants->getScrollNormalizedPos());
  }
};
REGISTER_VIEW(ApplicationsView, "", "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsApplyBoard.prefab");

Task<> showApplications() {
  const Reply applicants = co_await friendsListRequest();
  if (!applicants.success) co_return;
  dialogs().showDialog<ApplicationsView>()->initView(applicants.val);
}
ROUTE(Applications, showApplications);

LABELS({"FriendsApplyBoard", "friend requests"}, {"FriendsApplyBoard/applicants", "requests"},
       {"btnAgree", "accept"}, {"btnRefuse", "reject"}, {"searchKeyWord", "name"},
       {"searchSidWord", "server number"}, {"FriendsAddBoard", ""},
       {"FriendsAddBoard/btnApply", "friend requests"});

}  // namespace
}  // namespace club::friends
