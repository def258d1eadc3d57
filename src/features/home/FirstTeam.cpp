#include "features/home/FirstTeam.h"

#include <algorithm>

#include "game/Screens.h"
#include "game/card/CardFace.h"
#include "game/team/PitchPlaces.h"
#include "game/team/PlayerTeamsModel.h"
#include "tessel/control/refill.h"

namespace club::home {
namespace {

// 0.75 on a screen with a height of 750, and 0.9 with a height of 1000
double cardScale(double height) { return 0.3 + 0.0006 * height; }

struct StarterCard : VmButton {
  Ui<CircleCardItem> card{this, "cardParent"};
};

}  // namespace

void FirstTeam::showTeam() {
  const Value team = PlayerTeamsModel().getCurrentTeam();
  std::vector<Value> starters;  // position codes
  const Value pcids = Value::list();
  const double scale = cardScale(size.y);
  for (const auto& [position, pcid] : team["init"].entries())
    if (pcid.num() != 0) starters.push_back(position);
  std::ranges::sort(starters, {}, &Value::num);  // draws defenders last, on top of forwards
  for (const Value& position : starters) pcids.push(team["init"][position]);
  refill<StarterCard>(
      *startersArea, starters, [&](StarterCard& starter, const Value& position, size_t index) {
        const auto point = team::getPos(position, team["formationID"]);
        starter.position = {point.x * startersArea->size.x, point.y * startersArea->size.y};
        starter.scale = {scale, scale};
        starter.card->initView(CardModel::owned(pcids[index], team));
        starter.onClick(
            [pcids, index, team] { go(CardDetail, pcids, static_cast<int>(index), Squad{.team = team}); });
      });
  power->initPower(getTotalPower(team));
}

}  // namespace club::home
