// The player's line-ups
//
//   PlayerTeamsModel teams;
//   power->set(teams.getTotalPower());
//   const Value edited = teams.getTeam(1).clone();
//   teams.setTeam(edited);
//
// In a team, `init` contains the starters by position, and `rep` contains the bench by slot. An empty place
// contains 0.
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

  static void initFrom(const Value& teams);

  int getCurrentTeamId() const { return data["currTid"].toint(); }
  void setCurrentTeamId(int teamId) const { data.set("currTid", teamId); }
  Value getTeam(int teamId) const;
  Value getCurrentTeam() const { return getTeam(getCurrentTeamId()); }
  void setTeam(const Value& team) const;

  // The grouping in the formation dialog: 1 by defenders, 2 by forwards
  int getSelectedType() const { return data["selectedType"].toint(); }
  void setSelectedType(int type) const { data.set("selectedType", type); }

  double getTotalPower() const;
};

// Normalises line-ups from the server. If the current team is missing, adds an empty one.
Value normalizedTeams(const Value& savedTeams, int newTeamFormation = 1);
std::string getFormationNameById(const Value& formationID);

// ---- A single team ----
bool isPlayerAmongStarters(const Value& team, const Value& pcid);
bool isPlayerOnBench(const Value& team, const Value& pcid);
bool isPlayerInTeam(const Value& team, const Value& pcid);
// `cards` is {pcid: card's record}, as in `Squad`.
bool isCardIDInTeam(const Value& team, const Value& cards, const Value& cid);
bool isPositionAmong(const Value& position, const Value& positionCodes);

// Returns the power that a card loses in an unsuitable position or special event, in percent.
double getPowerDiscount(const CardModel& starter, const Value& position, const Value& matchId = {});
double discounted(double power, double discount);
double getStarterPower(const CardModel& starter, const Value& position, const Value& matchId = {});
double getTotalPower(const Value& team, const Value& matchId = {});

}  // namespace club
