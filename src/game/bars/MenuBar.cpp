#include "game/bars/MenuBar.h"

#include <algorithm>

#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardCare.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"

namespace club {
namespace {

const ScreenLinks menuLinks = {
    {"btnPlayers", OwnedCards}, {"btnFormation", LineUp}, {"btnReward", TaskRewards}};

constexpr double turningTime = 0.6;
constexpr double openAngle = -179.9;  // at -180 degrees, an engine might turn the button the other way

bool canAnyCardImprove() {
  return std::ranges::any_of(PlayerCardsMapModel().getCardList(),
                             [](const Value& pcid) { return hasSign(CardModel::owned(pcid)); });
}

}  // namespace

MenuButtons::MenuButtons(Node* owner)
    : links(owner, menuLinks),
      playersRedPoint(&links["btnPlayers"], "playersRedPoint", canAnyCardImprove),
      rewardRedPoint(&links["btnReward"], "rewardRedPoint", AnyWaiting{"reward"}) {
  for (RedDot* dot : {&*playersRedPoint, &*rewardRedPoint}) dot->hideDuring("main");
}

MenuBar::MenuBar(State initialState) : initialState_(initialState) {
  btnBall->onClick([this] { turn(); });
  place();
}

void MenuBar::enter(LoadType loadType) {
  if (loadType == LoadType::Change || loadType == LoadType::Push) state_ = initialState_;
  place();
  buttons_.playersRedPoint->update();
}

double MenuBar::height() const { return state_ == State::Open ? 0 : -moveArea->size.y; }
double MenuBar::angle() const { return state_ == State::Open ? openAngle : 0; }

void MenuBar::place() {
  if (animation_) animation_->kill();
  moveArea->position = {0, height()};
  btnBall->rotation = angle();
}

void MenuBar::turn() {
  if (animation_) animation_->kill();
  state_ = state_ == State::Open ? State::Closed : State::Open;
  animation_ = tween(*this, turningTime, state_ == State::Open ? Ease::OutQuint : Ease::InQuint)
                   .to(moveArea->position.y, height())
                   .to(btnBall->rotation, angle());
}

REGISTER_VIEW(MenuBar, "", "Assets/MorvaneRes/Game/UI/Common/MenuBar/OptionMenuBar/MenuBar.prefab");

LABELS({"btnBall", hiddenLabel}, {"moveArea", ""}, {"moveArea/btnReward", "tasks"},
       {"menuBarParent/btnReward", "tasks"});

ROLES({"menuBar", barRole}, {"menuBarParent", barRole}, {"menuBarDynParent", barRole});

}  // namespace club
