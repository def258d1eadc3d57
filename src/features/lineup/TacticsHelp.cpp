#include "features/lineup/TacticsHelp.h"

#include "core/Lang.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::lineup {
namespace {

struct HelperLine : View {
  Ui<Text> title{this, "title"}, content{this, "content"};
};

struct TacticsHelper : DialogView {
  Ui<Text> title{this, "title"};
  Ui<Node> lines{this, "lines"};
};

REGISTER_VIEW(TacticsHelper, "",
              "Assets/MorvaneRes/Game/UI/Match/Formation2/TacticsDlg/TacticsHelper.prefab");

// Waits, because an engine's layout places a new dialog at the end of the frame.
Task<> moveBeside(std::shared_ptr<TacticsHelper> helper, Vec2 point) {
  co_await waitForNextEndOfFrame();
  helper->position = helper->parent()->fromScreen(point);
  helper->show();
}

}  // namespace

std::span<const TacticsHelp> tacticsHelpTopics() {
  static const std::vector<TacticsHelp> all = {
      {"passTacticHelperBtn", "tactics_passTactic", {{1, 1}, {2, 2}, {3, 3}, {2, 4}}},
      {"AttackEmphasisDetailHelperBtn",
       "tactics_attackEmphasis",
       {{4, 5}, {2, 6}, {5, 7}, {2, 8}, {12, 21}, {13, 22}}},
      {"AttackRhythmHelperBtn", "tactics_attackRhythm", {{6, 9}, {2, 10}, {7, 11}, {2, 12}}},
      {"AttackMentalityHelperBtn", "tactics_attackMentality", {{8, 13}, {2, 14}, {9, 15}, {2, 16}}},
      {"DefenseStrategyHelperBtn", "tactics_defenseStrategy", {{10, 17}, {2, 18}, {11, 19}, {2, 20}}}};
  return all;
}

void showHelp(const TacticsHelp& help, const Node& anchor) {
  const auto helper = dialogs().showDialog<TacticsHelper>({.withShadow = false});
  helper->title->set(trans(help.title));
  refill<HelperLine>(*helper->lines, help.lines, [](HelperLine& line, const TacticsHelp::Line& texts) {
    line.title->set(trans("tactics_title_" + std::to_string(texts.title)));
    line.content->set(trans("tactics_content_" + std::to_string(texts.content)));
  });
  helper->hide();
  helper->run(moveBeside(helper, anchor.toScreen()));
}

LABELS({"TacticsHelper", "#"}, {"TacticsHelper/title", hiddenLabel}, {"TacticsHelper/lines", ""},
       {"lines/title", ""});

}  // namespace club::lineup
