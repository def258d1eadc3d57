#include "features/story/LetterArrival.h"

#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/Dialogs.h"
#include "tessel/dialog/DialogView.h"

namespace club::story {
namespace {

constexpr double showTime = 1, flyTime = 0.3, pauseTime = 0.1;  // seconds

struct ArrivalView : DialogView {
  Ui<Animator> animator{this, "animator", Clips{{"MoveIn", showTime}}};
  Ui<Node> letter{this, "letter"};

  ArrivalView() { animation = Animation::None; }
};
REGISTER_VIEW(ArrivalView, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerLetter/PlayerLetterTrigger.prefab");

}  // namespace

Task<> flyLetterTo(Vec2 destination) {
  const auto view = dialogs().showDialog<ArrivalView>({.closesOnOutsideTouch = false, .withShadow = false});
  if (!view) co_return;
  co_await view->animator->play("MoveIn");
  const Vec2 end = view->fromScreen(destination);
  Node& letter = *view->letter;
  co_await tween(letter, flyTime).to(letter.position.x, end.x).to(letter.position.y, end.y);
  view->closeDialog();
  co_await seconds(pauseTime);
}

LABELS({"PlayerLetterTrigger", "new letter"});

}  // namespace club::story
