// The profile page with a line-up: the normal one, or one of the three teams for the final duel
#pragma once

#include <string>
#include <vector>

#include "game/card/PowerCounter.h"
#include "game/team/FlatPitch.h"

namespace club::profiles {

struct LineUpTab {
  std::string label;
  std::string info;
  Squad squad;
  double power = 0;
  bool exists = true, isHidden = false;
};

// Returns the three teams of the final duel if the profile contains them, otherwise the normal line-up.
std::vector<LineUpTab> lineUpTabsOf(const Value& profile, const Value& arenaZone);

class LineUpPage : public View {
 public:
  void initView(const LineUpTab& lineUp, const Value& matchId);
  Callback<const CardModel&> clicked;

 private:
  Ui<Text> label{this, "formationNameLabel"}, formation{this, "formationName"};
  Ui<team::FlatPitch> pitch{this, "pitch"};
  Ui<PowerCounter> power{this, "power", 7};
  Ui<Text> info{this, "info"};
};

}  // namespace club::profiles
