// Shows the starters of a line-up on a small flat pitch, for profiles and shared pictures.
//
//   Ui<FlatPitch> pitch{this, "pitch"};
//   pitch->initView(team, [&](const Value& pcid) { return CardModel::fromSquad(squad, pcid); });
#pragma once

#include <functional>

#include "game/team/PitchToken.h"

namespace club::team {

class FlatPitch : public View {
 public:
  void initView(const Value& team, const std::function<CardModel(const Value& pcid)>& cardOf,
                const Value& matchId = {});

  Callback<const CardModel&> clicked;
};

std::vector<Value> starterPcidsOf(const Value& team);

}  // namespace club::team
