// Lets the player select a server. The player's clubs are at the top of the list.
#include "core/Lang.h"
#include "features/login/Login.h"
#include "features/login/LoginModel.h"
#include "features/login/ProfileReporter.h"
#include "features/login/ServerItemView.h"
#include "game/club/CrestView.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::login {
namespace {

constexpr int recommendedState = 4;

struct AccountItemView : VmButton {
  Ui<ServerItemView> serverItem{this, "serverItem"};
  Ui<Text> name{this, "name"};
  Ui<LevelText> level{this, "level"};
  Ui<CrestView> logo{this, "logo"};

  void initView(const Value& server) {
    const Value club = server["player"];
    const std::string clubName = club["name"].text();
    serverItem->initView(server);
    serverItem->hasRole->hide();
    serverItem->acceptTouches(false);
    name->setUserText(clubName.empty() ? trans("team_info_not_set") : clubName);
    level->set("LV ", club["lvl"]);
    logo->initView(club["logo"]);
  }
};

struct ServerListView : DialogView {
  Ui<Node> accountList{this, "accountList"}, recommendList{this, "recommendList"};
  Ui<Node> otherList{this, "otherList"};
};

struct ServerListCtrl : CtrlOf<ServerListView> {
  ServerListCtrl() { dialogStatus.withShadow = false; }

  void refresh() override {
    std::vector<Value> recommendedServers, otherServers;
    for (const Value& server : LoginModel::getServers().items())
      (server["state"].toint() == recommendedState ? recommendedServers : otherServers).push_back(server);
    refill<AccountItemView>(*view->accountList, LoginModel::getServersWithClub(),
                            [this](AccountItemView& row, const Value& server) {
                              row.initView(server);
                              selectOnClick(row, server);
                            });
    for (const auto& [list, servers] :
         {std::pair{&*view->recommendList, recommendedServers}, {&*view->otherList, otherServers}})
      refill<ServerItemView>(*list, servers, [this](ServerItemView& row, const Value& server) {
        row.initView(server);
        selectOnClick(row, server);
      });
  }

  void selectOnClick(VmButton& row, const Value& server) {
    row.onClick([this, server] {
      LoginModel::setCurrentServer(server);
      profileReporter().reportServerChange(server);
      view->close();
    });
  }
};

SCREEN(ServerList, ServerListCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/ServerList.prefab");

}  // namespace
}  // namespace club::login
