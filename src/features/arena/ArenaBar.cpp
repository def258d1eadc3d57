#include "features/arena/ArenaBar.h"

namespace club::arena {

ArenaBar::ArenaBar() {
  always_.on(ArenaChanged, [this] { showMedals(); });
  showMedals();
}

void ArenaBar::showMedals() {
  for (size_t i = 0; i < std::size(zones); ++i) medals[i]->set(balanceOf(zones[i].medals));
}

}  // namespace club::arena
