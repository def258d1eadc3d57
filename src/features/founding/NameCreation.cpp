#include "features/founding/NameCreation.h"

#include "features/founding/CreationSteps.h"
#include "features/founding/Requests.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "tessel/Popups.h"

namespace club::founding {

void NameCreationCtrl::init() {
  view->btnRandom->onClick([this] { view->teamName->set(randomClubName()); });
  view->btnContinue->onClick([this] { run(confirm()); });
}

void NameCreationCtrl::refresh() { view->teamName->set(randomClubName()); }

bool NameCreationCtrl::onBack() {
  returnToStep(KitCreation.path);
  return true;
}

Task<> NameCreationCtrl::confirm() {
  const std::string name = sanitizedClubName(view->teamName->text());
  if (name.empty()) {
    showToast("team_name_empty_warning");
    co_return;
  }
  if (!(co_await setTeamName(name)).success) co_return;
  PlayerInfoModel().setName(name);
  reportClubFounded();
  reportCreationStep(15, "name", "27");
  change(Home);
  onFounded();
}

void NameCreationCtrl::reportClubFounded() {
  const PlayerInfoModel me;
  const Value server = stored::CurrentServer.get();
  natevt().trig(native::SDK_PushUserOp, "Create", me.getID(), me.getName(), me.getLevel(), server["id"],
                server["name"], me.getDiamond());
}

SCREEN(NameCreation, NameCreationCtrl, "Assets/MorvaneRes/Game/UI/Scene/TeamCreate/Prefab/TeamName.prefab");

LABELS({"TeamNameCtrl", "club name"}, {"TeamName/btnRandom", "another name"});
ROLES({"TeamName/btnContinue", irreversibleRole});

}  // namespace club::founding
