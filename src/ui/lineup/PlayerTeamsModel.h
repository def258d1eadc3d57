// Line-ups: up to three that are saved, or those that a mode brings (an arena, the peak series, a match).
//
//   PlayerTeamsModel teams;
//   power->set(teams.getTotalPower());
//   Value edited = teams.getTeam(1).clone();   // an editor's copy, to compare by `==` and to put back by
//   `setTeam`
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

inline constexpr Event<> TeamsInfo{"TeamsInfo"};  // the server sent all line-ups anew

class PlayerTeamsModel {
 public:
  const Value data;  // {currTid, teams}
  explicit PlayerTeamsModel(Value teams = stored::PlayerTeams.get()) : data(std::move(teams)) {}

  static void initWithProtocol(const Value& teams);  // the saved ones, of `player` and `team/index`

  int getNowTeamId() const { return data["currTid"].toint(); }  // the one that plays
  void setNowTeamId(int teamId) const { data.set("currTid", teamId); }
  Value getTeam(int teamId) const;
  Value getNowTeam() const { return getTeam(getNowTeamId()); }
  void setTeam(const Value& team) const;  // puts a changed copy in the place of the team with its `tid`

  double getTotalPower() const;  // of the one that plays
  std::string getNowFormationName() const;
};

// What the server sends of line-ups, with its numbers, positions and bench slots in order.
Value teamsInOrder(const Value& teams);

// About one team
bool isPlayerInInitTeam(const Value& team, const Value& pcid);
bool isPlayerInReplaceTeam(const Value& team, const Value& pcid);
bool isPlayerInTeam(const Value& team, const Value& pcid);  // either
bool isCardIDInTeam(const Value& team, const Value& cards,
                    const Value& cid);                                    // either; `cards` as in `Squad`
bool checkPosIsMatch(const Value& position, const Value& positionCodes);  // one of them plays there
double getTotalPower(const Value& team);                                  // half for those out of position

}  // namespace club
