// Letters from footballers who want to join the club
#include "features/activities/Page.h"
#include "game/Screens.h"
#include "game/card/CardModel.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "host/Labels.h"

namespace club::activities {
namespace {

struct LetterRow : View {
  Ui<Text> lettername{this, "lettername"}, progressText{this, "progressText"};
  Ui<Image> progressBar{this, "progressBar"};
  Ui<RewardStrip> reward{this, "reward"};
  Ui<VmButton> checkInfoBtn{this, "checkInfoBtn"};
  Ui<Node> answered{this, "answered"};

  void initView(const Value& letter) {
    const CardModel writer = CardModel::fromCatalogue(letter["contents"]["card"][0]["id"]);
    const double metCount = letter["value"].num(),
                 totalCount = static_cast<double>(letter["conditionDesc"].size());
    lettername->set(trans("activity_playerLetterName", writer.getName()));
    progressText->set(Value(metCount).text() + '/' + Value(totalCount).text());
    progressBar->fill = totalCount > 0 ? metCount / totalCount : 1;
    reward->initView(letter["contents"]);
    answered->show(letter["status"] == RewardStatus::Received);
    checkInfoBtn->show(!answered->isShown());
  }
};

struct PlayerLettersView : PageView {
  Ui<ListView<LetterRow>> letters{this, "letters", ListLayout{.view = {700, 480}, .cell = {700, 160}}};
};

struct PlayerLettersCtrl : PageOf<PlayerLettersView> {
  void init() override {
    view->letters->fill = [this](LetterRow& row, const Value& letter) {
      row.checkInfoBtn->onClick([this, id = letter["subID"]] { go(ActivityLetter, activity().record, id); });
    };
  }
  void refresh() override {
    showDescriptionAndPeriod();
    view->letters->replace(activity().rows());
  }
};
SCREEN(pages::LettersFromFootballers, PlayerLettersCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/TimeLimitLetterBoard.prefab");

LABELS({"TimeLimitLetterBoard", ""}, {"TimeLimitLetterBoard/progressText", "wishes granted"},
       {"checkInfoBtn", "read"});

ICON_LABELS({"answered", "(answered)"});

}  // namespace
}  // namespace club::activities
