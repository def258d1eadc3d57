#include "features/arena/ArenaBar.h"

#include "host/Labels.h"

namespace club::arena {

ArenaBar::ArenaBar() {
  listeners_.on(ArenaChanged, [this] { showMedalBalances(); });
  showMedalBalances();
}

void ArenaBar::showMedalBalances() {
  for (size_t i = 0; i < std::size(zones); ++i) medals[i]->set(balanceOf(zones[i].medalCurrency));
}

LABELS({"infoBar/silverText", "silver medals"}, {"infoBar/goldText", "gold"},
       {"infoBar/blackGoldText", "black gold"}, {"infoBar/platinaText", "platinum"});

}  // namespace club::arena
