// The result of the Talmira League's draw: the clubs in the player's group
#include "core/Lang.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Fixture.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"

namespace club::arena {
namespace {

struct DrawnClub : View {
  Ui<CrestView> logo{this, "teamLogo"};
  Ui<Text> name{this, "teamName"};

  void initView(const Value& club) {
    logo->initView(club["logo"]);
    name->setUserText(club["name"]);
    name->color = clubNameColor(club["_id"]);
  }
};

struct GroupDrawView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<Animator> displayArea{this, "displayArea", Clips{{"AllotTeamLeaveAnimation", 0.5}}};
  Ui<ZoneSign> zone{displayArea, "zone"};
  Ui<Text> arenaAllot{displayArea, "arenaAllot"};
  Ui<Node> clubs{displayArea, "clubs"};
  Ui<VmButton> btnConfirm{displayArea, "btnConfirm"};
};

struct GroupDrawCtrl : CtrlOf<GroupDrawView> {
  Value group;

  GroupDrawCtrl() { opensIfRequestFails = true; }
  Task<> requestData() override { group = (co_await arenaGroupInfo()).val["group"]; }
  void init() override {
    view->btnConfirm->onClick([this] { run(continueToRewards()); });
  }
  void refresh() override {
    const std::string zone = GroupDraw.read(args);
    view->displayArea->show(group.isRecord());
    view->infoBar->btnBack->show(!group.isRecord());
    view->zone->initView(findZone(zone));
    view->arenaAllot->set(trans("arena_team_allot", group["group"]));
    refill<DrawnClub>(*view->clubs, group["list"]);
  }

  Task<> continueToRewards() {
    const ClickLock leaving{this};
    co_await view->displayArea->play("AllotTeamLeaveAnimation");
    change(SeasonRewards, GroupDraw.read(args));
  }
};
SCREEN(GroupDraw, GroupDrawCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/AllotTeam.prefab");

LABELS({"ArenaAllotTeamCtrl", "the draw"}, {"AllotTeam/displayArea", ""},
       {"AllotTeam/clubs", "clubs in your group"});
ROLES({"AllotTeam/btnConfirm", continueRole});

}  // namespace
}  // namespace club::arena
