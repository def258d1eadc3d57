// Base class for panels that show a footballer's name, number and club crest
#pragma once

#include "game/club/CrestView.h"
#include "match/overlay/MatchPanel.h"

namespace club::match {

struct AthletePanel : MatchPanel {
  Ui<Text> name{this, "name"}, number{this, "number"};
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};

  explicit AthletePanel(MatchScene& scene) : MatchPanel(scene) {
    homeTeamLogo->initView(match.info->getPlayerTeamData()["logo"]);
    awayTeamLogo->initView(match.info->getOpponentTeamData()["logo"]);
  }

  void fill(playback::Slot slot) {
    const Value athlete = athleteRecordAt(slot);
    name->set(athlete["name"]);
    number->set(athlete["number"]);
    homeTeamLogo->show(slot.isInPlayerTeam());
    awayTeamLogo->show(slot.isOpponent());
  }
};

}  // namespace club::match
