// The dialogues before and after story matches
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/story/Play.h"
#include "game/account/PlayerInfoModel.h"
#include "libs/Text.h"
#include "tessel/Dialogs.h"
#include "tessel/Request.h"
#include "tessel/dialog/DialogView.h"

namespace club::story {
namespace {

// `step`: 1 is the dialogue before the match, 2 the one after it.
constexpr Endpoint questReadStory{"quest/readStory", "qid", "step"};

struct Panel : DialogView {
  Ui<Text> txtDialog{this, "txtDialog"};
  Ui<VmButton> btnContinue{this, "btnContinue"};
  Deferred<bool> wasRead;

  Panel() {
    animation = Animation::None;
    btnContinue->onClick([this] { wasRead.give(true); });
  }
  void onDestroy() override { wasRead.give(false); }
  bool onBack() override { return true; }  // the back key doesn't skip a dialogue
};

struct CoachPanel : Panel {};
struct SecretaryPanel : Panel {};
REGISTER_VIEW(CoachPanel, "", "Assets/MorvaneRes/Game/UI/Scene/Quest/QuestPlot/C1.prefab");
REGISTER_VIEW(SecretaryPanel, "", "Assets/MorvaneRes/Game/UI/Scene/Quest/QuestPlot/S1.prefab");

std::shared_ptr<Panel> openPanel(const Value& step) {
  const auto frame = dialogs().showDialog(
      "Assets/MorvaneRes/Game/UI/Scene/Quest/QuestPlot/" + step["textType"].text() + ".prefab",
      {.closesOnOutsideTouch = false, .withShadow = false});
  const auto panel = frame ? std::dynamic_pointer_cast<Panel>(frame->content) : nullptr;
  if (panel)
    panel->txtDialog->set(trans(step["text"].text(), sanitizedUserText(PlayerInfoModel().getName())));
  return panel;
}

Value dialogueOf(const Stage& stage, int moment) {
  return tables()["QuestDesc"][stage.id][std::to_string(moment)];
}

Task<> markRead(Stage stage, int moment) { co_await questReadStory(stage.id, moment); }

}  // namespace

bool hasDialogue(const Stage& stage, int moment) { return dialogueOf(stage, moment).size() > 0; }

Task<> showDialogue(Stage stage, int moment) {
  ScopedDialog dialog;
  for (const Value& step : dialogueOf(stage, moment).items()) {
    const auto panel = openPanel(step);
    dialog = ScopedDialog(panel ? panel->dialog() : nullptr);
    if (panel) co_await panel->wasRead;
  }
}

// The dialogue counts as seen as soon as it begins.
Task<> showDialogueOnce(Stage stage, int moment) {
  if (!hasDialogue(stage, moment) || stage.lastSeenDialogue() >= moment) co_return;
  launch(markRead(stage, moment));
  co_await showDialogue(stage, moment);
}

}  // namespace club::story
