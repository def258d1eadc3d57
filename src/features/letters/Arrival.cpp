#include "features/letters/Arrival.h"

#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/Dialogs.h"
#include "tessel/dialog/DialogView.h"

namespace club::letters {
namespace {

constexpr double showing = 1, flying = 0.3, untilNext = 0.1;  // seconds

struct ArrivalView : DialogView {
  Ui<Animator> animator{this, "animator", Clips{{"MoveIn", showing}}};
  Ui<Node> letter{this, "letter"};

  ArrivalView() { animation = Animation::None; }
};
REGISTER_VIEW(ArrivalView, "", "Assets/MorvaneRes/Game/UI/Scene/PlayerLetter/PlayerLetterTrigger.prefab");

}  // namespace

Task<> arrive(Vec2 onScreen) {
  const auto view = dialogs().showDialog<ArrivalView>({.touchClose = false, .withShadow = false});
  if (!view) co_return;
  co_await view->animator->play("MoveIn");
  const Vec2 end = view->fromScreen(onScreen);
  Node& letter = *view->letter;
  co_await tween(letter, flying).to(letter.position.x, end.x).to(letter.position.y, end.y);
  view->closeDialog();
  co_await seconds(untilNext);
}

LABELS({"PlayerLetterTrigger", "new letter"});

}  // namespace club::letters
