// Who starts, drawn on a small flat pitch, as others see a club.
//
//   Ui<FlatPitch> pitch{this, "pitch"};
//   pitch->initView(team, [&](const Value& pcid) { return CardModel::of(squad, pcid); });
#pragma once

#include <functional>

#include "game/team/PitchToken.h"

namespace club::team {

class FlatPitch : public View {
 public:
  // A starter whose card isn't there leaves his place empty. `matchId` is that of a special event.
  void initView(const Value& team, const std::function<CardModel(const Value& pcid)>& cardOf,
                const Value& matchId = {});

  Callback<const CardModel&> clicked;
};

// The starters in the order of their positions
std::vector<Value> startersOf(const Value& team);

}  // namespace club::team
