#include "game/team/EditDialogs.h"

#include "game/team/LineUps.h"
#include "host/Labels.h"
#include "tessel/Popups.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEditor> edit) {
  const Value chosen = co_await ask(FormationChoice, edit->team["formationID"].toint(), edit->selectedType);
  if (chosen.isAbsent()) co_return;
  edit->changeFormation(chosen["formationID"]);
  edit->selectedType = chosen["selectedType"].toint();
}

Task<> selectCaptainAndTakers(std::shared_ptr<LineUpEditor> edit) {
  edit->updateCaptainAndTakers();
  const Value chosen = co_await ask(KeyRoleChoice, edit->team);
  for (const auto& [role, pcid] : chosen.entries()) edit->team.set(role, pcid);
}

Task<std::optional<bool>> askWhetherToSave() {
  const Deferred<std::optional<bool>> answer;
  const ScopedDialog dialog(showBox({.title = "formation_saveFormation",
                                     .content = "formation_useTeamOrNot",
                                     .button1Text = "cancel",
                                     .button2Text = "confirm",
                                     .onButton1Clicked = [answer] { answer.give(false); },
                                     .onButton2Clicked = [answer] { answer.give(true); },
                                     .type = DialogType::GeneralBox}));
  dialog.frame->name = "SaveQuestion";
  dialog.frame->onClosed = [answer](const Value&) { answer.give({}); };
  co_return co_await answer;
}

LABELS({"SaveQuestion/button1", "discard changes"}, {"SaveQuestion/button1Text", hiddenLabel},
       {"SaveQuestion/button2", "save"}, {"SaveQuestion/button2Text", hiddenLabel},
       {"SaveQuestion/close", "keep editing"});

}  // namespace club::team
