#include "game/team/PlayerTeamsModel.h"

#include <cmath>

#include "core/Tables.h"
#include "game/account/Records.h"
#include "game/card/CardModel.h"
#include "game/card/CardStrength.h"
#include "game/card/SpecialEventFit.h"
#include "game/team/Tactics.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

template <class Places>
Value inOrder(const Value& seats, const Places& places) {
  const Value ordered = Value::record();
  for (const auto& each : places) {
    const std::string place = Value(each).text();
    ordered.set(place, seats[place].num());
  }
  return ordered;
}

Value teamInOrder(const Value& team) {
  const Value ordered = team.clone();
  for (const char* number :
       {"tid", "formationID", "captain", "freeKickShoot", "freeKickPass", "spotKick", "corner"})
    ordered.set(number, team[number].num());
  ordered.set("init",
              inOrder(team["init"], tables().row("Formation", ordered["formationID"])["posArray"].items()));
  ordered.set("rep", inOrder(team["rep"], benchSlots));
  ordered.set("tactics", team::normalizedTactics(team["tactics"]));
  ordered.set("selectedType", {});  // removed, because it is stored once for all teams
  return ordered;
}

// In another manager's line-up, the ids may be strings.
bool contains(const Value& seats, const Value& pcid) {
  for (const auto& [place, each] : seats.entries())
    if (each.num() == pcid.num()) return true;
  return false;
}

Value emptyTeam(int teamId, const Value& formationID) {
  return teamInOrder({{"tid", teamId}, {"formationID", formationID}});
}

void storeTeams(const Reply& reply) { PlayerTeamsModel::initFrom(reply.val["teams"]); }

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["player"].push_back(storeTeams); });

}  // namespace

Value normalizedTeams(const Value& savedTeams, int newTeamFormation) {
  const Value teams = Value::list();
  for (const Value& team : savedTeams["teams"].items())
    if (team.isRecord()) teams.push(teamInOrder(team));
  const PlayerTeamsModel model({{"currTid", savedTeams["currTid"].toint()},
                                {"selectedType", savedTeams["teams"][0]["selectedType"].toint()},
                                {"teams", teams}});
  if (model.getCurrentTeam().isAbsent()) teams.push(emptyTeam(model.getCurrentTeamId(), newTeamFormation));
  return model.data;
}

void PlayerTeamsModel::initFrom(const Value& teams) {
  if (!teams["teams"].isList()) return;
  const PlayerTeamsModel received(normalizedTeams(teams));
  for (int tid = 0; tid < savedLineUpCount; ++tid)
    if (received.getTeam(tid).isAbsent())
      received.data["teams"].push(emptyTeam(tid, received.getCurrentTeam()["formationID"]));
  replaceContent(stored::SavedLineUps, received.data);
  sendSafely(TeamsInfo);
}

Value PlayerTeamsModel::getTeam(int teamId) const {
  for (const Value& team : data["teams"].items())
    if (team["tid"].num() == teamId) return team;
  return {};
}

void PlayerTeamsModel::setTeam(const Value& team) const {
  replaceContent(getTeam(team["tid"].toint()), team.clone());
}

double PlayerTeamsModel::getTotalPower() const { return club::getTotalPower(getCurrentTeam()); }

std::string getFormationNameById(const Value& formationID) {
  return tables().row("Formation", formationID)["name"].text();
}

// ---- A single team ----

bool isPlayerAmongStarters(const Value& team, const Value& pcid) { return contains(team["init"], pcid); }
bool isPlayerOnBench(const Value& team, const Value& pcid) { return contains(team["rep"], pcid); }
bool isPlayerInTeam(const Value& team, const Value& pcid) {
  return isPlayerAmongStarters(team, pcid) || isPlayerOnBench(team, pcid);
}

bool isCardIDInTeam(const Value& team, const Value& cards, const Value& cid) {
  for (const Value& seats : {team["init"], team["rep"]})
    for (const auto& [place, pcid] : seats.entries())
      if (const Value card = cards[pcid.text()]; card.isRecord() && card["cid"] == cid) return true;
  return false;
}

bool isPositionAmong(const Value& position, const Value& positionCodes) {
  const Value code = tables().row("Num2LetterPos", position);
  for (const Value& each : positionCodes.items())
    if (each == code) return true;
  return false;
}

// ---- Strength of the starters ----

double getPowerDiscount(const CardModel& starter, const Value& position, const Value& matchId) {
  const double forMatch = matchId.isAbsent() ? 0 : specialEventFit(starter, matchId, position).discount;
  return powerLossPercent(isPositionAmong(position, starter.getPosition()), forMatch);
}

double discounted(double power, double discount) { return std::floor(power * (100 - discount) / 100); }

double getStarterPower(const CardModel& starter, const Value& position, const Value& matchId) {
  return discounted(getPower(starter), getPowerDiscount(starter, position, matchId));
}

double getTotalPower(const Value& team, const Value& matchId) {
  double power = 0;
  for (const auto& [position, pcid] : team["init"].entries())
    if (const CardModel starter = CardModel::owned(pcid, team); starter.exists())
      power += getStarterPower(starter, position, matchId);
  return power;
}

}  // namespace club
