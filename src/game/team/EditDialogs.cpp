#include "game/team/EditDialogs.h"

#include "game/team/LineUps.h"
#include "host/Labels.h"
#include "tessel/Popups.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEdit> edit) {
  const Value chosen = co_await ask(FormationChoice, edit->team["formationID"].toint(), edit->selectedType);
  if (chosen.isAbsent()) co_return;
  edit->changeFormation(chosen["formationID"]);
  edit->selectedType = chosen["selectedType"].toint();
}

Task<> selectKeyPlayers(std::shared_ptr<LineUpEdit> edit) {
  edit->updateKeyPlayers();
  const Value chosen = co_await ask(KeyPlayerChoice, edit->team);
  for (const auto& [role, pcid] : chosen.entries()) edit->team.set(role, pcid);
}

Task<std::optional<bool>> askWhetherToSave() {
  const Deferred<std::optional<bool>> saves;
  const ScopedDialog asked(showBox({.title = "formation_saveFormation",
                                    .content = "formation_useTeamOrNot",
                                    .button1Text = "cancel",
                                    .button2Text = "confirm",
                                    .onButton1Clicked = [saves] { saves.give(false); },
                                    .onButton2Clicked = [saves] { saves.give(true); },
                                    .type = DialogType::GeneralBox}));
  asked.frame->name = "SaveQuestion";
  asked.frame->onClosed = [saves](const Value&) { saves.give({}); };
  co_return co_await saves;
}

LABELS({"SaveQuestion/button1", "discard changes"}, {"SaveQuestion/button1Text", hiddenLabel},
       {"SaveQuestion/button2", "save"}, {"SaveQuestion/button2Text", hiddenLabel},
       {"SaveQuestion/close", "keep editing"});

ROLES({"SaveQuestion/button2", mainActionRole});

}  // namespace club::team
