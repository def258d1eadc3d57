/*
 * Brings the server's line-ups into one complete form and answers questions about who stands in
 * them. A reply about the player leads to initWithProtocol, which normalises a copy, adds the
 * saved line-ups that are lacking, refills the store and then announces it. The lookups afterwards
 * rely on that form: numeric ids, and 0 in an empty place.
 */
#include "ui/lineup/PlayerTeamsModel.h"

#include "core/AccountConstants.h"
#include "core/Tables.h"
#include "tessel/RequestListeners.h"
#include "ui/account/Records.h"

namespace club {
namespace {

constexpr const char* duties[] = {"captain", "freeKickShoot", "freeKickPass", "spotKick", "corner"};

// Every place that there is has a `pcid` or 0, as a number.
template <class Places>
Value inOrder(const Value& seats, const Places& places) {
  const Value all = Value::record();
  // Zeros go in first and the served seats over them. With places 1, 2, 3 and only 2 served as
  // 501, the result is 1: 0, 2: 501, 3: 0.
  for (const auto& place : places) all.set(Value(place).text(), 0);
  for (const auto& [place, pcid] : seats.entries()) all.set(place, pcid.num());
  return all;
}

Value teamInOrder(const Value& team) {
  // A copy, so that the server's reply stays as it came. The formation has to become a number
  // before its row is looked up for the positions.
  const Value all = team.clone();
  all.set("formationID", team["formationID"].toint());
  all.set("init", inOrder(team["init"], tables().row("Formation", all["formationID"])["posArray"].items()));
  all.set("rep", inOrder(team["rep"], benchSlots));
  for (const char* duty : duties) all.set(duty, team[duty].num());
  return all;
}

bool holds(const Value& seats, const Value& pcid) {
  for (const auto& [place, each] : seats.entries())
    if (each == pcid) return true;
  return false;
}

void takeTeams(const Reply& reply) { PlayerTeamsModel::initWithProtocol(reply.val["teams"]); }

LISTEN_TO_REQUESTS([](RequestListeners& on) { on.reply["player"].push_back(takeTeams); });

}  // namespace

Value teamsInOrder(const Value& teams) {
  const Value list = Value::list();
  for (const Value& team : teams["teams"].items())
    if (team.isRecord()) list.push(teamInOrder(team));
  return {{"currTid", teams["currTid"]}, {"teams", list}};
}

// A line-up that was never saved has the formation of the one in use, and nobody in it.
void PlayerTeamsModel::initWithProtocol(const Value& teams) {
  // A temporary model over the normalised copy, so that its getters can be used before the store
  // is touched.
  const PlayerTeamsModel sent(teamsInOrder(teams));
  sent.data.set("currTid", sent.getNowTeamId());
  const Value formation = sent.getNowTeam()["formationID"];
  // Ids run from 0 to savedLineUps - 1, and one that was not sent is added through teamInOrder,
  // which gives it all its places with 0 in each.
  for (int tid = 0; tid < savedLineUps; ++tid)
    if (sent.getTeam(tid).absent())
      sent.data["teams"].push(teamInOrder({{"tid", tid}, {"formationID", formation}}));
  refill(stored::PlayerTeams, sent.data);
  announce(TeamsInfo);
}

Value PlayerTeamsModel::getTeam(int teamId) const {
  for (const Value& team : data["teams"].items())
    if (team["tid"].num() == teamId) return team;
  return {};
}

// Finds the team by its `tid` and fills it with a copy, so later edits to the caller's record
// don't reach the model.
void PlayerTeamsModel::setTeam(const Value& team) const {
  refill(getTeam(team["tid"].toint()), team.clone());
}

// About one team

bool isPlayerInInitTeam(const Value& team, const Value& pcid) { return holds(team["init"], pcid.num()); }
// The id is made a number, like those in the seats. An id of 0 would match an empty place.
bool isPlayerInReplaceTeam(const Value& team, const Value& pcid) { return holds(team["rep"], pcid.num()); }
bool isPlayerInTeam(const Value& team, const Value& pcid) {
  return isPlayerInInitTeam(team, pcid) || isPlayerInReplaceTeam(team, pcid);
}

// Asks for the kind of card (`cid`), not the single copy (`pcid`), so another copy of the same
// card counts too. A seat whose `pcid` has no record in `cards` is passed over.
bool isCardIDInTeam(const Value& team, const Value& cards, const Value& cid) {
  for (const Value& seats : {team["init"], team["rep"]})
    for (const auto& [place, pcid] : seats.entries())
      if (const Value card = cards[pcid.text()]; card.isRecord() && card["cid"] == cid) return true;
  return false;
}

}  // namespace club
