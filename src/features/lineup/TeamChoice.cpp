// Shows the formation and power of each saved line-up.
#include "game/Screens.h"
#include "game/team/LineUps.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/addPart.h"

namespace club::lineup {
using namespace team;

namespace {

struct TeamRow : View {
  Ui<Text> formation{this, "formation"}, power{this, "power"};
  Ui<Node> icon{this, "icon"};
};

struct TeamChoiceView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<VmButton> btnEdit{this, "btnEdit"};
  std::vector<std::shared_ptr<TeamRow>> teams;
  TeamChoiceView() {
    for (int teamId = 0; teamId < savedLineUpCount; ++teamId)
      teams.push_back(addPart<TeamRow>(*this, std::to_string(teamId)));
  }
};

struct TeamChoiceCtrl : CtrlOf<TeamChoiceView> {
  void init() override {
    view->btnEdit->onClick([] { go(LineUp); });
  }

  void refresh() override {
    const PlayerTeamsModel saved;
    for (int teamId = 0; teamId < savedLineUpCount; ++teamId) {
      const Value team = saved.getTeam(teamId);
      const TeamRow& row = *view->teams[teamId];
      row.formation->set(getFormationNameById(team["formationID"]));
      row.power->set(getTotalPower(team));
      row.icon->show(teamId == saved.getCurrentTeamId());
    }
  }
};

SCREEN(TeamChoice, TeamChoiceCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Formation/FormationSelectTeamPage.prefab");

LABELS({"FormationSelectTeamPageCtrl", "saved line-ups"}, {"btnEdit", "edit"});

ICON_LABELS({"FormationSelectTeamPage/icon", "(main team)"});

}  // namespace
}  // namespace club::lineup
