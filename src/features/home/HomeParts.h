// Views for the home screen that aren't used yet
#pragma once

#include "core/EventSystem.h"
#include "core/Scope.h"
#include "game/card/CardFace.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::home {

class HomePersonalView : public View {
 public:
  HomePersonalView();
  void onEnable() override { showNameAndLevel(); }

 private:
  Ui<Text> playerName{this, "playerName"};
  Ui<LevelText> playerLevel{this, "playerLevel"};
  Scope listeners_{this};

  void showNameAndLevel();
};

struct FirstTeamCourtSpotView : VmButton {
  Ui<Image> point{this, "point"};
  Ui<Node> lightCircle{this, "lightCircle"};

  FirstTeamCourtSpotView() { lightCircle->hide(); }
  void initView(int quality);
  void setLight(bool on) { lightCircle->show(on); }
};

struct HomeStartersView : View {
  Ui<PlayersCardItem> card{this, "card"};
  void initView(const CardModel& starter) { card->initView(starter); }
};

// The argument is true for a swipe to the right.
inline constexpr Event<bool> FirstTeamDrag{"FirstTeamDarg"};

class HomeDragHandler : public View {
 public:
  void onBeginDrag(const PointerEvent&) override { dragDistance_ = 0; }
  void onDrag(const PointerEvent& event) override { dragDistance_ += event.movement.x; }
  void onEndDrag(const PointerEvent& event) override;

 private:
  double dragDistance_ = 0;
};

}  // namespace club::home
