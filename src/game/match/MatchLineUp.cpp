#include "game/match/MatchLineUp.h"

#include "game/account/PlayerCardsMapModel.h"
#include "rules/KeyRoles.h"

namespace club::match {

using team::LineUpEditor;

namespace {

const CardSelectionRules nobodyElse{.mayPlay = [](const CardModel&) { return false; }};

Value cardOf(const Value& athlete, const Value& savedTeam) {
  const std::string place = athlete["role"].text();
  for (const Value& seats : {savedTeam["init"], savedTeam["rep"]})
    if (CardModel::owned(seats[place]).getCid() == athlete["cid"]) return seats[place];
  return PlayerCardsMapModel().getPcidByCid(athlete["cid"]);
}

// Also stores each footballer's `pcid` in the match, where `saveMatchLineUp` needs it.
Value squadAtKickOff(const Value& side, const PlayerTeamsModel& teams) {
  const Value savedTeam = teams.getCurrentTeam();
  const Value init = Value::record(), rep = Value::record();
  for (const Value& athlete : side["athletes"].items()) {
    athlete.set("pcid", cardOf(athlete, savedTeam));
    const bool isStarter = athlete["role"].toint() <= SpecificPosNum::GOALKEEPER_POS;
    (isStarter ? init : rep).set(athlete["role"].text(), athlete["pcid"]);
  }
  const Value team = {{"formationID", side["formation"]},
                      {"selectedType", teams.getSelectedType()},
                      {"init", init},
                      {"rep", rep}};
  for (const team::KeyRole& role : team::keyRoles) team.set(role.field, init[side[role.matchField].text()]);
  return normalizedTeams({{"teams", Value::list({team})}});
}

int placeOf(const Value& seats, const Value& pcid) {
  for (const auto& [place, each] : seats.entries())
    if (each == pcid) return place.toint();
  return 0;
}

}  // namespace

std::shared_ptr<LineUpEditor> makeMatchLineUpEditor(MatchInfoModel& match, const Value& accountTeams) {
  const Value side = match.getPlayerTeamData();
  if (!side["athletes"][0].has("pcid")) {
    const Value savedLineUps = match.context.playerLineUps;
    match.context.playerLineUps =
        squadAtKickOff(side, PlayerTeamsModel(savedLineUps.isAbsent() ? accountTeams : savedLineUps));
  }
  const auto edit = std::make_shared<LineUpEditor>(PlayerTeamsModel(match.context.playerLineUps), nobodyElse);
  edit->keepsCaptainAndTakers = false;
  edit->matchId = match.context.specialEventMatchId;
  return edit;
}

int substitutionCount(const MatchInfoModel& match, const LineUpEditor& edit) {
  return static_cast<int>(match.substitutedPcids.size() + edit.newlyBenchedPcids().size());
}

std::string lineUpProblem(const MatchInfoModel& match, const LineUpEditor& edit) {
  if (std::string problem = edit.lineUpProblem(); !problem.empty()) return problem;
  return substitutionCount(match, edit) > maxSubstitutions ? "formation_validType_extra_substitution_sum"
                                                           : "";
}

Value saveMatchLineUp(MatchInfoModel& match, LineUpEditor& edit) {
  edit.updateCaptainAndTakers();
  for (const Value& pcid : edit.newlyBenchedPcids()) match.substitutedPcids.push_back(pcid);
  edit.save();

  const Value init = edit.team["init"], rep = edit.team["rep"], athletes = Value::list();
  for (const Value& athlete : match.getPlayerTeamData()["athletes"].items()) {
    const int position = placeOf(init, athlete["pcid"]);
    athletes.push({{"role", position > 0 ? position : placeOf(rep, athlete["pcid"])}});
  }
  const Value formation = {{"formation", edit.team["formationID"]}, {"athletes", athletes}};
  for (const team::KeyRole& role : team::keyRoles)
    if (const int position = placeOf(init, edit.team[role.field])) formation.set(role.matchField, position);
  return formation;
}

}  // namespace club::match
