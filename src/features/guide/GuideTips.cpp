// Advice after a lost stage of the story, and a tip about skipping matches
#include "core/Lang.h"
#include "game/match/MatchEvents.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"

namespace club::guide {
namespace {

struct GuideReQuestEnter2View : View {
  Ui<TerminalOnlyText> dialog{this, "dialog"};  // on a phone, a picture contains these words
  Ui<VmButton> btnContinue{this, "btnContinue"};
  void start() override {
    dialog->set(trans("lost_stage_advice_2"));
    btnContinue->onClick([this] { destroy(); });
  }
};

struct GuideReQuestEnter1View : View {
  Ui<TerminalOnlyText> dialog{this, "dialog"};
  Ui<VmButton> btnContinue{this, "btnContinue"};
  void start() override {
    dialog->set(trans("lost_stage_advice_1"));
    btnContinue->onClick([this] {
      parent()->add(makeViewPart<GuideReQuestEnter2View>());
      destroy();
    });
  }
};
REGISTER_VIEW(GuideReQuestEnter1View, "ui/scene/playerGuide/GuideReQuestEnter1View",
              "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/GuideReQuestEnter1.prefab");

struct SkipMatchView : View {
  Ui<Text> txtDialog{this, "txtDialog"};
  Ui<VmButton> btnContinue{this, "btnContinue"};
  void start() override {
    txtDialog->set(trans("skip_match_guide"));
    btnContinue->onClick([this] {
      destroy();
      send(match::SkipSuggested);
    });
  }
};
REGISTER_VIEW(SkipMatchView, "ui/scene/playerGuide/SkipMatchView",
              "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/SkipMatch.prefab");

}  // namespace
}  // namespace club::guide
