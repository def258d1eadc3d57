// A row for another manager's club: crest, name, server and power. Its button opens the manager's profile.
//
//   Ui<ClubRow> club{this, "club"};
//   club->initView(request);  // {pid, sid, name, logo, lvl, serverName, power}
#pragma once

#include "game/club/CrestView.h"
#include "host/ClarifiedText.h"
#include "tessel/View.h"

namespace club {

struct ClubRow : View {
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Text> name{this, "name"};
  Ui<ClarifiedText> level{this, "level"};
  Ui<Text> serverName{this, "serverName"}, power{this, "power"};
  Ui<VmButton> btnViewDetail{this, "btnViewDetail"};

  void initView(const Value& club);
};

}  // namespace club
