// A small menu with buttons for cards, line-up and tasks.
//
//   Ui<MenuBar> menuBar{this, "menuBar"};
//   void refresh() override { view->menuBar->enter(getLoadType()); }
#pragma once

#include <optional>

#include "game/bars/ScreenLinks.h"
#include "game/redDot/RedDot.h"
#include "host/Tween.h"
#include "tessel/View.h"

namespace club {

enum class LoadType;

struct MenuButtons {
  explicit MenuButtons(Node* owner);
  LinkButtons links;
  Ui<RedDot> playersRedPoint, rewardRedPoint;
};

class MenuBar : public View {
 public:
  enum class State { Closed, Open };
  explicit MenuBar(State initialState = State::Closed);

  void enter(LoadType loadType);

 private:
  const State initialState_;
  State state_ = initialState_;
  Ui<Node> moveArea{this, "moveArea", Size{80, 240}};
  MenuButtons buttons_{&*moveArea};
  Ui<VmButton> btnBall{this, "btnBall"};

  std::optional<Tween> animation_;

  double height() const;
  double angle() const;
  void place();
  void turn();
};

}  // namespace club
