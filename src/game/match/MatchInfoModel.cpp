#include "game/match/MatchInfoModel.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/looks/PlayerLook.h"
#include "game/match/KitChoice.h"
#include "game/team/Tactics.h"
#include "libs/Text.h"
#include "playback/MatchFrame.h"
#include "rules/KeyRoles.h"

namespace club::match {
namespace {

using namespace SpecificPosNum;

// `teamType`, `tid` and `card` are used only if the server sends none.
struct SideRow {
  const char *role, *field, *teamType, *tid, *card;
};
constexpr SideRow playerRow{"Attack", "north", TeamType::PLAYER, "Self", "Qvaristo7"};
constexpr SideRow opponentRow{"Defend", "south", TeamType::NPC, "Durnmere", "Durnmere01"};

constexpr const char* lookFields[] = {"bodyTextureID", "faceID",    "faceTextureID", "hairID",
                                      "beardID",       "hairColor", "kitName"};

bool isStarter(const Value& athlete) {
  const int role = athlete["role"].toint();
  return role >= MIN_POS && role <= GOALKEEPER_POS;
}
bool isGoalkeeper(const Value& athlete) { return athlete["role"].toint() == GOALKEEPER_POS; }

void setIfAbsent(const Value& record, const char* key, const Value& value) {
  if (!record.has(key)) record.set(key, value);
}

// ---- Completing a team ----

void completeTeam(const Value& team, const SideRow& row) {
  const Value tactics = team.ensureRecordAt("tactics");
  for (const char* tactic : team::gradedTactics) setIfAbsent(tactics, tactic, team::middleTacticSetting);
  for (const team::KeyRole& role : team::keyRoles)
    if (team.has(role.field)) team.set(role.matchField, team[role.field]);
  setIfAbsent(team, "teamType", row.teamType);
  setIfAbsent(team, "tid", row.tid);
  team.set("role", row.role);
  team.set("field", row.field);
}

void applyLook(const Value& athlete, const Value& card) {
  if (card.has("name2")) athlete.set("name", card["name2"]);
  athlete.set("picIndex", card["picIndex"]);
  const std::string modelID = modelIdOrDefault(card["modelID"].text());
  const Value model = tables()["CardModel"][modelID];
  athlete.set("modelID", modelID);
  for (const char* field : lookFields) athlete.set(field, model[field]);
  athlete.set("height", heightFrom(model));
  athlete.set("somatotype", somatotypeFrom(model));
}

// Returns the next free id for a footballer.
int completeAthletes(const Value& team, const SideRow& row, bool isDemoMatch, int firstId, int goalkeeperId) {
  const bool isComputer = isDemoMatch || team["teamType"] == TeamType::NPC;
  const Value cards = tables()[isComputer ? "NPCCard" : "Card"];
  int nextId = firstId, onfieldId = goalkeeperId, index = 0;
  team.set("startId", firstId);
  for (const Value& athlete : team["athletes"].items()) {
    ++index;
    athlete.set("id", nextId);
    ++nextId;
    if (isGoalkeeper(athlete)) {
      athlete.set("onfieldId", goalkeeperId);
    } else if (isStarter(athlete)) {
      ++onfieldId;
      athlete.set("onfieldId", onfieldId);
    }
    setIfAbsent(athlete, "cid", row.card);
    setIfAbsent(athlete, "number", index);
    applyLook(athlete, athlete.has("static") ? athlete["static"] : cards[athlete["cid"].text()]);
    athlete.set("markedSkillSet", Value::record());
  }
  return nextId;
}

int compareScores(double own, double other) { return own > other ? 1 : own < other ? -1 : 0; }

}  // namespace

void MatchInfoModel::initFrom(const Value& matchRecord) {
  data = matchRecord.clone();  // copied, because the functions below change it
  const Value player = getPlayerTeamData(), opponent = getOpponentTeamData();
  completeTeam(player, playerRow);
  completeTeam(opponent, opponentRow);
  const int opponentStartId = completeAthletes(player, playerRow, isDemoMatch, 1, 1);
  completeAthletes(opponent, opponentRow, isDemoMatch, opponentStartId, starterCount + 1);
  for (const Value& team : {player, opponent}) setSpecificTeamShirt(team, team["specificTeam"]);
  if (isDemoMatch)
    setFixedKits(data);
  else
    chooseKits(data);
}

// ---- Kind of match ----

bool MatchInfoModel::isSpecialStage() const {
  return getMatchType() == MatchType::QUEST && tables()["QuestTeam"][context.stage]["special"] == 1;
}

bool MatchInfoModel::startsAfterKickOff() const {
  return getBaseInfo()["questCondition"]["beginTime"].num() > 1;
}

bool MatchInfoModel::canEndEarly() const {
  const Value condition = getBaseInfo()["questCondition"];
  return std::ranges::any_of(std::initializer_list<const char*>{"winGap", "loseGap", "winGoal", "loseGoal"},
                             [&](const char* end) { return condition.has(end); });
}

// ---- Sides ----

bool MatchInfoModel::isPlayer(playback::AthleteId id) const {
  return id && id.number < getOpponentTeamData()["startId"].toint();
}

Value MatchInfoModel::athlete(playback::AthleteId id) const {
  if (!id) return {};
  const Value team = isPlayer(id) ? getPlayerTeamData() : getOpponentTeamData();
  return team["athletes"][id.number - team["startId"].toint()];
}

std::string MatchInfoModel::clubAndManagerName(const Value& team) {
  const std::string club = team["teamName"].text(), manager = team["name"].text();
  const bool isNamed = !manager.empty() && manager != club;
  return sanitizedUserText(club + (isNamed ? " - " + manager : ""));
}

Value MatchInfoModel::captainIdOf(const Value& team) {
  for (const Value& athlete : team["athletes"].items())
    if (athlete["role"] == team["captain"]) return athlete["id"];
  return {};
}

std::vector<Value> MatchInfoModel::getStarters(const Value& team) {
  std::vector<Value> starters;
  for (const Value& athlete : team["athletes"].items())
    if (isStarter(athlete)) starters.push_back(athlete);
  std::ranges::sort(starters, {}, [](const Value& athlete) { return athlete["role"].toint(); });
  return starters;
}

// ---- During the match ----

bool MatchInfoModel::isSubstitutedPlayer(const Value& pcid) const {
  return std::ranges::find(substitutedPcids, pcid) != substitutedPcids.end();
}

void MatchInfoModel::updateLineUp(const playback::KeyFrame& frame) const {
  if (!frame.newLineUp) return;
  const Value team = getPlayerTeamData(), athletes = team["athletes"];
  team.set("formation", frame.newLineUp->formation);
  for (size_t i = 0; i < athletes.size(); ++i) {
    athletes[i].set("role", number(frame.newLineUp->roles.at(i)));
    athletes[i].set("onfieldId", {});
  }
  for (const playback::Slot slot : playback::athleteSlots)
    if (slot.isInPlayerTeam())
      athletes[frame.toAthleteId[slot].number - 1].set("onfieldId", onfieldIdOf(slot).number);

  const emulator::CaptainAndTakers& chosen = frame.newLineUp->takers;
  const std::pair<const char*, emulator::Role> roles[] = {{"captain", chosen.captain},
                                                          {"cornerKicker", chosen.cornerKicker},
                                                          {"freeKickPasser", chosen.freeKickPasser},
                                                          {"freeKickShooter", chosen.freeKickShooter},
                                                          {"penaltyKicker", chosen.penaltyKicker}};
  for (const auto& [key, role] : roles)
    if (role != emulator::Role::None) team.set(key, number(role));
}

// ---- The end of the match ----

void MatchInfoModel::setStatistics(const Value& player, const Value& opponent) const {
  getPlayerTeamData().set("stats", player);
  getOpponentTeamData().set("stats", opponent);
}

int MatchInfoModel::getMatchResult(const Value& result) const {
  if (isGivenUp()) return -1;
  if (isSpecialStage()) return result["settlement"]["isPass"].isTruthy() ? 1 : -1;
  return getMatchResultByScore();
}

int MatchInfoModel::getMatchResultByScore() const {
  const Value own = getPlayerTeamData()["stats"], other = getOpponentTeamData()["stats"];
  const double ownKicks = own["penaltyScore"].num(), otherKicks = other["penaltyScore"].num();
  if (ownKicks > 0 || otherKicks > 0) return ownKicks > otherKicks ? 1 : -1;

  const double goals = own["score"].num(), conceded = other["score"].num();
  const Value firstLeg = getBaseInfo()["preRace"];
  if (firstLeg.isAbsent()) return compareScores(goals, conceded);
  const double firstLegGoals = firstLeg["player"].num(), firstLegConceded = firstLeg["opponent"].num();
  const int result = compareScores(goals + firstLegGoals, conceded + firstLegConceded);
  if (result != 0) return result;
  // If the totals are equal, away goals decide.
  const bool isAway = getBaseInfo()["home"] == Ground::Away;
  return isAway ? compareScores(goals, firstLegConceded) : compareScores(firstLegGoals, conceded);
}

}  // namespace club::match
