// Base class for panels that show a footballer's name, number and club crest
#pragma once

#include "host/TerminalOnlyText.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/TeamsView.h"

namespace club::match {

struct AthletePanel : MatchPanel {
  Ui<Text> name{this, "name"}, number{this, "number"};
  Ui<TerminalOnlyText> side{this, "side"};
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};

  explicit AthletePanel(MatchScene& scene) : MatchPanel(scene) {
    homeTeamLogo->initView(match.info->getPlayerTeamData()["logo"]);
    awayTeamLogo->initView(match.info->getOpponentTeamData()["logo"]);
  }

  void fill(playback::Slot slot) {
    const Value athlete = athleteRecordAt(slot);
    name->set(athlete["name"]);
    number->set(athlete["number"]);
    side->set(sideLabel(*match.info, slot.isInPlayerTeam()));
    homeTeamLogo->show(slot.isInPlayerTeam());
    awayTeamLogo->show(slot.isOpponent());
  }
};

}  // namespace club::match
