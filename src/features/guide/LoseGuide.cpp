// Advice after a lost match: up to two tips, selected by the server
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/bars/ScreenLinks.h"
#include "game/guide/GuideModel.h"
#include "game/match/MatchEvents.h"
#include "host/Labels.h"
#include "rules/MatchConstants.h"
#include "tessel/Dialogs.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::guide {
namespace {

constexpr int defeat = -1;
constexpr std::string_view matchesWithoutAdvice[] = {match::MatchType::PEAK, match::MatchType::TRANSPORT,
                                                     match::MatchType::WORLDBOSS};
constexpr Size cardSize{420, 520};

const ScreenLinks helpScreens = {
    {"PlayerList", OwnedCards}, {"PlayerLetter", Letters}, {"TransferMarket", TransferMarket},
    {"Store", Shop("gacha")},   {"Formation", LineUp},     {"Training", Training},
};

struct LoseGuideOption : View {
  Ui<Text> title{this, "title"}, desc{this, "desc"};
  Ui<Image> guideImg{this, "guideImg"};
  Ui<VmButton> gotoBtn{this, "gotoBtn"};

  void initView(const Value& advice, bool isLeft) {
    title->set(advice["title"]);
    desc->set(trans(advice["desc"].text()));
    guideImg->sprite =
        "Assets/MorvaneRes/Game/UI/Scene/LoseGuide/Images/GuideImgs/" + advice["picIndex"].text() + ".png";
    gotoBtn->show(!advice["jump"].text().empty());
    // The button is on the outer edge of its card, and mirrored on the left.
    gotoBtn->position.x = cardSize.width / (isLeft ? -2 : 2);
    gotoBtn->scale.x = isLeft ? -1 : 1;
  }
};

struct LoseGuideView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Node> optionGroup{this, "optionGroup"};

  void add(const Value& advice) {
    const bool isLeft = optionGroup->children().empty();
    const auto card = addPart<LoseGuideOption>(*optionGroup, isLeft ? "left" : "right");
    card->initView(advice, isLeft);
    card->gotoBtn->onClick([this, jump = advice["jump"].text()] {
      closeDialog();
      if (const ScreenLink* link = helpScreens.find(jump)) go(*link);
    });
  }
};
REGISTER_VIEW(LoseGuideView, "", "Assets/MorvaneRes/Game/UI/Scene/LoseGuide/LoseGuide.prefab");

void advise(const Value& result) {
  const Value ids = result["loseGuide"];
  const bool hasAdvice = std::ranges::count(matchesWithoutAdvice, result["matchType"].text()) == 0;
  if (result["outcome"] != defeat || !hasAdvice || !ids.isList()) return;
  if (isGuideInProgress("main")) return;

  const auto view = dialogs().showDialog<LoseGuideView>();  // intended, even if `ids` is empty
  const Value first = ids[0], second = ids[1];
  for (const Value& id : {first, second == first ? Value() : second})
    if (const Value advice = tables()["LoseGuide"][id]; advice.isRecord()) view->add(advice);
}

LISTEN_TO_EVENT(match::ReturnedFromMatch, advise);

LABELS({"optionGroup/left", "first"}, {"optionGroup/right", "second"}, {"LoseGuide", "tips"},
       {"gotoBtn", "go"});
ROLES({"LoseGuide/closeBtn", continueRole});

}  // namespace
}  // namespace club::guide
