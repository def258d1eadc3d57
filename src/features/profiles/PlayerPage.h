// The profile page with an overview of the club
#pragma once

#include "features/arena/Grade.h"
#include "game/club/CrestView.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::profiles {

class PlayerPage : public View {
 public:
  void initView(const Value& profile, bool showsIds);

 private:
  struct Line : View {
    Ui<Text> label{this, "label"}, value{this, "value"};
    void initView(const char* textKey, const Value& amount);
  };
  struct Zone : View {
    Ui<Text> label{this, "zoneLabel"};
    Ui<arena::GradeBadge> badge{this, "badge"};
  };

  Ui<CrestView> logo{this, "logo"};
  Ui<Text> clubName{this, "clubName"}, server{this, "server"};
  Ui<LevelText> level{this, "level"};
  Ui<Text> vip{this, "vip"};
  Ui<Image> expBar{this, "expBar"};
  Ui<Text> exp{this, "exp"};
  Ui<Line> friends{this, "friends"}, friendship{this, "friendship"}, created{this, "created"},
      lastSeen{this, "lastSeen"};
  Ui<Node> leagueArea{this, "league"}, ladderArea{this, "ladder"};
  Ui<Text> leagueLabel{leagueArea, "leagueLabel"}, leagueLevel{leagueArea, "leagueLevel"},
      leaguePlace{leagueArea, "leaguePlace"}, leagueOverallRank{leagueArea, "leagueTotal"};
  Ui<Text> ladderLabel{ladderArea, "ladderLabel"}, ladderSeason{ladderArea, "ladderSeason"},
      ladderRank{ladderArea, "ladderRank"};
  Ui<Text> arenaLabel{this, "arenaLabel"};
  Ui<Zone> silver{this, "silver"}, gold{this, "gold"}, black{this, "black"}, platinum{this, "platinum"};
  Ui<Text> serverId{this, "serverId"}, roleId{this, "roleId"};

  void showStandings(const Value& profile);
  void showIds(const Value& profile);
};

}  // namespace club::profiles
