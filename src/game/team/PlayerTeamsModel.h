// Line-ups: up to three that are saved, or those that a mode brings (an arena, the peak series, a match).
//
//   PlayerTeamsModel teams;
//   power->set(teams.getTotalPower());
//   Value edited = teams.getTeam(1).clone();  // to compare by `==`, and to put back by `setTeam`
//
// A team is {tid, formationID, init, rep, tactics} and the five who take set pieces or lead. `init` holds a
// `pcid` for each of the formation's positions, `rep` one for each bench slot, 0 where nobody is. Both are
// complete, and a `pcid` is a number: that is settled when they come in. What is asked about a team names the
// team.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

class CardModel;

inline constexpr Event<> TeamsInfo{"TeamsInfo"};  // the server sent all line-ups anew

class PlayerTeamsModel {
 public:
  const Value data;  // {currTid, selectedType, teams}
  explicit PlayerTeamsModel(Value teams = stored::PlayerTeams.get()) : data(std::move(teams)) {}

  static void initWithProtocol(const Value& teams);  // the saved ones, of `player` and `team/index`

  int getNowTeamId() const { return data["currTid"].toint(); }  // the one that plays
  void setNowTeamId(int teamId) const { data.set("currTid", teamId); }
  Value getTeam(int teamId) const;
  Value getNowTeam() const { return getTeam(getNowTeamId()); }
  void setTeam(const Value& team) const;  // puts a changed copy in the place of the team with its `tid`

  // How the manager looks for formations: 2 by their forwards, else by their defenders
  int getSelectedType() const { return data["selectedType"].toint(); }
  void setSelectedType(int type) const { data.set("selectedType", type); }

  double getTotalPower() const;  // of the one that plays
  std::string getNowFormationName() const;
};

// What the server sends of line-ups, with its numbers, positions, bench slots and tactics in order. The one
// that plays is there in any case: if it was never saved, it is empty and has this formation.
Value teamsInOrder(const Value& teams, int newFormation = 1);
std::string getFormationNameById(const Value& formationID);

// About one team
bool isPlayerInInitTeam(const Value& team, const Value& pcid);
bool isPlayerInReplaceTeam(const Value& team, const Value& pcid);
bool isPlayerInTeam(const Value& team, const Value& pcid);  // either
// Either again; `cards` as in `Squad`
bool isCardIDInTeam(const Value& team, const Value& cards, const Value& cid);
bool checkPosIsMatch(const Value& position, const Value& positionCodes);  // one of them plays there

// What starters are worth where they stand. Special events weaken those who don't suit the match: the
// discount is in percent.
double getPowerDiscount(const CardModel& starter, const Value& position, const Value& matchId = {});
double discounted(double power, double discount);
double getStarterPower(const CardModel& starter, const Value& position, const Value& matchId = {});
double getTotalPower(const Value& team, const Value& matchId = {});

}  // namespace club
