// The three line-ups that the account has saved, or the line-ups of a mode, such as the peak series
//
//   PlayerTeamsModel teams;
//   power->set(teams.getTotalPower());
//   Value edited = teams.getTeam(1).clone();  // compare it with `==`, store it with `setTeam`
//
// A team is {tid, formationID, init, rep, tactics} and the fields of the five key players. `init` has a
// `pcid` for each position, and `rep` for each slot on the bench; 0 means empty. Line-ups are normalised when
// they arrive, so no place is missing, and every `pcid` is a number.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

class CardModel;

inline constexpr Event<> TeamsInfo{"TeamsInfo"};

class PlayerTeamsModel {
 public:
  const Value data;  // {currTid, selectedType, teams}
  explicit PlayerTeamsModel(Value teams = stored::SavedLineUps.get()) : data(std::move(teams)) {}

  static void initWithProtocol(const Value& teams);

  int getNowTeamId() const { return data["currTid"].toint(); }
  void setNowTeamId(int teamId) const { data.set("currTid", teamId); }
  Value getTeam(int teamId) const;
  Value getCurrentTeam() const { return getTeam(getNowTeamId()); }
  void setTeam(const Value& team) const;

  // The formation dialog groups formations by number of forwards if this is 2, otherwise by number of
  // defenders.
  int getSelectedType() const { return data["selectedType"].toint(); }
  void setSelectedType(int type) const { data.set("selectedType", type); }

  double getTotalPower() const;
  std::string getNowFormationName() const;
};

// Normalises line-ups from the server. If the current team was never saved, adds an empty team with the
// formation `newFormation`.
Value normalizedTeams(const Value& savedTeams, int newFormation = 1);
std::string getFormationNameById(const Value& formationID);

// ---- A single team ----
bool isPlayerInInitTeam(const Value& team, const Value& pcid);
bool isPlayerInReplaceTeam(const Value& team, const Value& pcid);
bool isPlayerInTeam(const Value& team, const Value& pcid);
// `cards` is {pcid: card's record}, as in `Squad`.
bool isCardIDInTeam(const Value& team, const Value& cards, const Value& cid);
bool checkPosIsMatch(const Value& position, const Value& positionCodes);

// Cards lose power in positions and special events that don't suit them. Discounts are percentages.
double getPowerDiscount(const CardModel& starter, const Value& position, const Value& matchId = {});
double discounted(double power, double discount);
double getStarterPower(const CardModel& starter, const Value& position, const Value& matchId = {});
double getTotalPower(const Value& team, const Value& matchId = {});

}  // namespace club
