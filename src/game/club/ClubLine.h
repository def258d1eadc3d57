// Another manager's club in a row: its crest and name, where it plays and how strong it is. A touch of its
// button tells more about the manager.
//
//   Ui<ClubLine> club{this, "club"};
//   club->initView(request);  // {pid, sid, name, logo, lvl, serverName, power}, of which some may be absent
#pragma once

#include "game/club/CrestView.h"
#include "tessel/View.h"

namespace club {

struct ClubLine : View {
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Text> name{this, "name"}, level{this, "level"}, serverName{this, "serverName"}, power{this, "power"};
  Ui<VmButton> btnViewDetail{this, "btnViewDetail"};

  void initView(const Value& club);
};

}  // namespace club
