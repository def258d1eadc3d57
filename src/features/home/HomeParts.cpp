#include "features/home/HomeParts.h"

#include <cmath>

#include "game/AssetFinder.h"
#include "game/account/PlayerInfoModel.h"

namespace club::home {

REGISTER_VIEW(HomePersonalView, "ui/scene/home/HomePersonalView", "");
REGISTER_VIEW(FirstTeamCourtSpotView, "ui/scene/home/FirstTeamCourtSpotView", "");
REGISTER_VIEW(HomeStartersView, "ui/scene/home/HomeStartersView", "");
REGISTER_VIEW(HomeDragHandler, "ui/scene/home/HomeDragHandler", "");

HomePersonalView::HomePersonalView() {
  listeners_.on(PlayerInfo, [this] { showNameAndLevel(); });
}

void HomePersonalView::showNameAndLevel() {
  const PlayerInfoModel me;
  playerName->setUserText(me.getName());
  playerLevel->set("Lv.", me.getLevel());
}

void FirstTeamCourtSpotView::initView(int quality) { point->sprite = getPositionQualityPoint(quality); }

void HomeDragHandler::onEndDrag(const PointerEvent&) {
  constexpr double farEnough = 0.07;
  if (std::abs(dragDistance_) > farEnough * size.x) send(FirstTeamDrag, dragDistance_ > 0);
}

}  // namespace club::home
