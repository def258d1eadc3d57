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
  const Box question = showBox({.title = "formation_saveFormation",
                                .content = "formation_useTeamOrNot",
                                .button1Text = "cancel",
                                .button2Text = "confirm",
                                .type = DialogType::GeneralBox});
  question->objectName = "SaveQuestion";
  const Value button = co_await waitForAnswer(question);
  co_return button.isAbsent() ? std::nullopt : std::optional(button == 2);
}

Task<bool> saveOrDiscard(std::function<Task<bool>()> save) {
  const auto wantsToSave = co_await askWhetherToSave();
  co_return wantsToSave && (!*wantsToSave || co_await save());
}

LABELS({"SaveQuestion/button1", "discard changes"}, {"SaveQuestion/button1Text", hiddenLabel},
       {"SaveQuestion/button2", "save"}, {"SaveQuestion/button2Text", hiddenLabel},
       {"SaveQuestion/close", "keep editing"});

ROLES({"SaveQuestion", expectedRole});

}  // namespace club::team
