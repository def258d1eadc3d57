/*
 * Holds one match as a record of two sides and keeps it up to date until there is a result.
 * initWithProtocol copies what the server sent, fills the gaps, numbers the athletes and stores
 * it. Substitutions, key players and tactics then change that same record in place, because a
 * Value taken from it still refers to it. The stats are set at the end, and the result by score is
 * worked out from them. One instance is shared through the session's services.
 */
#include "ui/match/MatchInfoModel.h"

#include <algorithm>

#include "core/Tables.h"
#include "host/Session.h"

namespace club::match {
namespace {

using namespace SpecificPosNum;

constexpr int averageTactic = 3;
constexpr const char* unknownModel = "MPendrow01";

// What a side is when the server doesn't say.
struct SideRow {
  const char *role, *field, *teamType, *tid, *card;
};
constexpr SideRow playerRow{"Attack", "north", TeamType::PLAYER, "Self", "Qvaristo7"};
constexpr SideRow opponentRow{"Defend", "south", TeamType::NPC, "Durnmere", "Durnmere01"};

// The server's names for the takers, and the simulator's.
constexpr std::pair<const char*, const char*> takers[] = {{"cornerKicker", "corner"},
                                                          {"freeKickPasser", "freeKickPass"},
                                                          {"freeKickShooter", "freeKickShoot"},
                                                          {"penaltyKicker", "spotKick"}};

constexpr const char* looks[] = {"bodyTextureID", "faceID",    "faceTextureID", "hairID",
                                 "beardID",       "hairColor", "kitName"};

// GOALKEEPER_POS is the highest role on the pitch. A role outside the range means the bench.
bool isStarter(const Value& athlete) {
  const int role = athlete["role"].toint();
  return role >= MIN_POS && role <= GOALKEEPER_POS;
}
bool isGoalkeeper(const Value& athlete) { return athlete["role"].toint() == GOALKEEPER_POS; }

void setIfAbsent(const Value& record, const char* key, const Value& value) {
  if (!record.has(key)) record.set(key, value);
}

// ---- A side as the match needs it ----

void completeTeam(const Value& team, const SideRow& row) {
  // Tactics are filled in as a whole: a team that was sent with only some of them keeps just
  // those.
  setIfAbsent(team, "tactics",
              {{"attackEmphasis", averageTactic},
               {"attackMentality", averageTactic},
               {"attackRhythm", averageTactic},
               {"defenseMentality", averageTactic},
               {"passTactic", averageTactic}});
  // The served names stay beside the new ones. Everything later in this class reads and writes the
  // simulator's names.
  for (const auto& [key, served] : takers)
    if (team.has(served)) team.set(key, team[served]);
  setIfAbsent(team, "teamType", row.teamType);
  setIfAbsent(team, "tid", row.tid);
  // These two follow from the side alone, so a served value is overwritten.
  team.set("role", row.role);
  team.set("field", row.field);
}

void dress(const Value& athlete, const Value& card) {
  if (card.has("name2")) athlete.set("name", card["name2"]);
  athlete.set("picIndex", card["picIndex"]);
  const Value models = tables()["CardModel"];
  const std::string wanted = card["modelID"].text(), modelID = models.has(wanted) ? wanted : unknownModel;
  const Value model = models[modelID];
  athlete.set("modelID", modelID);
  for (const char* look : looks) athlete.set(look, model[look]);
  // Table values outside the range are pulled to its edge: a height of 215 becomes 210, a
  // somatotype of 0 becomes 1.
  athlete.set("height", std::clamp(model["height"].num(), 160.0, 210.0));
  athlete.set("somatotype", std::clamp(model["somatotype"].toint(), 1, 3));
}

// Gives the first id that is left.
int completeAthletes(const Value& team, const SideRow& row, bool isDemoMatch, int firstId, int goalkeeperId) {
  // The team type must be settled by completeTeam before this. In a demo match both sides take
  // their cards from the NPC table.
  const bool isComputer = isDemoMatch || team["teamType"] == TeamType::NPC;
  const Value cards = tables()[isComputer ? "NPCCard" : "Card"];
  // Two numberings run side by side. `id` counts every athlete of both teams: if the player's side
  // has 18, the opponents begin at 19. `onfieldId` is for starters only: the goalkeeper gets the
  // given number and the others count up from it, wherever he stands in the list. The bench gets
  // none, and substitutions later rely on that.
  int id = firstId, onfieldId = goalkeeperId, place = 0;
  // athlete() needs this to tell whose side an id belongs to.
  team.set("startId", firstId);
  for (const Value& athlete : team["athletes"].items()) {
    ++place;
    athlete.set("id", id++);
    if (isGoalkeeper(athlete)) {
      athlete.set("onfieldId", goalkeeperId);
    } else if (isStarter(athlete)) {
      athlete.set("onfieldId", ++onfieldId);
    }
    setIfAbsent(athlete, "cid", row.card);
    setIfAbsent(athlete, "number", place);
    // A card sent along with the athlete goes before the one in the tables.
    dress(athlete, athlete.has("static") ? athlete["static"] : cards[athlete["cid"].text()]);
    athlete.set("markedSkillSet", Value::record());
  }
  return id;
}

int compared(double own, double other) { return own > other ? 1 : own < other ? -1 : 0; }

}  // namespace

// ---- One for all ----

namespace {
struct Instance {
  std::shared_ptr<MatchInfoModel> held;
};
}  // namespace

// Made on first use from the stored match info. Callers share ownership, so one who kept the
// pointer still has the old model after clearInstance.
std::shared_ptr<MatchInfoModel> MatchInfoModel::getInstance() {
  auto& held = service<Instance>().held;
  if (!held) held = std::make_shared<MatchInfoModel>();
  return held;
}

void MatchInfoModel::clearInstance() { service<Instance>().held.reset(); }

MatchInfoModel::MatchInfoModel() : data(stored::MatchInfo.get()) {}

void MatchInfoModel::initWithProtocol(const Value& protocol) {
  data = protocol.clone();  // scripted matches start from the same record again and again
  const Value player = getPlayerTeamData(), opponent = getOpponentTeamData();
  completeTeam(player, playerRow);
  completeTeam(opponent, opponentRow);
  const int startId = completeAthletes(player, playerRow, isDemoMatch, 1, 1);
  completeAthletes(opponent, opponentRow, isDemoMatch, startId, PlayersNumOnField + 1);
  stored::MatchInfo.set(data);
}

// ---- What it is ----

bool MatchInfoModel::isSpecialStage() const {
  // Only quest matches have stages in this table, so the type is asked first.
  return getMatchType() == MatchType::QUEST && tables()["QuestTeam"][about.stage]["special"] == 1;
}

bool MatchInfoModel::notStartFromBeginning() const {
  // A begin time of 1 still counts as the beginning.
  return getBaseInfo()["questCondition"]["beginTime"].num() > 1;
}

// The presence of one of these keys is enough, whatever its value.
bool MatchInfoModel::isEndByCondition() const {
  const Value condition = getBaseInfo()["questCondition"];
  return std::ranges::any_of(std::initializer_list<const char*>{"winGap", "loseGap", "winGoal", "loseGoal"},
                             [&](const char* end) { return condition.has(end); });
}

// ---- Who plays ----

Value MatchInfoModel::athlete(playback::AthleteId id) const {
  // Ids run on from one side to the other, in list order. If the opponents start at 19, id 18 is
  // the player's index 17 and id 19 the opponents' index 0. This holds only while neither list is
  // reordered, which is why substitutions change roles and leave the order alone.
  if (!id) return {};
  const int opponents = getOpponentTeamData()["startId"].toint();
  const bool isOwn = id.number < opponents;
  const Value athletes = (isOwn ? getPlayerTeamData() : getOpponentTeamData())["athletes"];
  return athletes[static_cast<size_t>(id.number - (isOwn ? 1 : opponents))];
}

std::string MatchInfoModel::displayName(const Value& team) {
  const std::string manager = team["name"].text();
  return team["teamName"].text() + (manager.empty() ? "" : " - " + manager);
}

// `captain` names a role, not an athlete, so the answer follows whoever holds that role now. It is
// absent if nobody does.
Value MatchInfoModel::captainOf(const Value& team) {
  for (const Value& athlete : team["athletes"].items())
    if (athlete["role"] == team["captain"]) return athlete["id"];
  return {};
}

std::vector<Value> MatchInfoModel::getInitTeamData(const Value& team) {
  std::vector<Value> starters;
  for (const Value& athlete : team["athletes"].items())
    if (isStarter(athlete)) starters.push_back(athlete);
  // The goalkeeper has the highest role and so comes last.
  std::ranges::sort(starters, {}, [](const Value& athlete) { return athlete["role"].toint(); });
  return starters;
}

Value MatchInfoModel::getFormationInfo(const Value& team) {
  Value athletes = Value::list();
  for (const Value& athlete : team["athletes"].items())
    athletes.push({{"name", athlete["name"]}, {"number", athlete["number"]}, {"role", athlete["role"]}});
  Value info = {{"formation", team["formation"]}, {"athletes", athletes}, {"captain", team["captain"]}};
  for (const auto& [key, served] : takers) info.set(key, team[key]);
  return info;
}

// ---- During the match ----

Value MatchInfoModel::getMatchTeamData() const {
  return matchTeamData_.absent() ? stored::PlayerTeams.get() : matchTeamData_;
}

// Adds to those already gone; nothing is replaced.
void MatchInfoModel::setSubstitutedPlayersData(const Value& cids) {
  for (const Value& cid : cids.items()) substituted_.push(cid);
}

bool MatchInfoModel::isSubstitutedPlayer(const Value& cid) const {
  // Compared as text, so an id matches whether it came as a number or a string.
  return std::ranges::any_of(substituted_.elements(),
                             [&](const Value& gone) { return gone.text() == cid.text(); });
}

// Works in two passes: roles first, from the old and new line-ups, then on-field ids, which depend
// on the new roles. The line-ups map places to cards, and an athlete's role is his place.
void MatchInfoModel::updatePlayerTeamDataAfterSubstitution(const Value& formation, const Value& oldInit,
                                                           const Value& newInit, const Value& oldRep,
                                                           const Value& newRep) const {
  const Value team = getPlayerTeamData(), athletes = team["athletes"];
  team.set("formation", formation);

  // Each athlete goes where the card that stood at his place stands now.
  const Value newPlaces = Value::record();
  // Turns the new line-ups round, from card to place. If card 501 moved from place 3 to place 13,
  // the athlete with role 3 gets role 13. One whose card is in neither new line-up keeps his role.
  for (const Value& lineUp : {newInit, newRep})
    for (const auto& [place, card] : lineUp.entries()) newPlaces.set(card.text(), place);
  Value goalkeeper;  // until now
  for (const Value& athlete : athletes.items()) {
    // Has to be noted before the role is overwritten below.
    if (isGoalkeeper(athlete)) goalkeeper = athlete;
    const std::string place = athlete["role"].text();
    const Value card = oldInit.has(place) ? oldInit[place] : oldRep[place];
    const Value newPlace = newPlaces[card.text()];
    if (!newPlace.absent()) athlete.set("role", newPlace.toint());
  }

  // Whoever comes on takes the on-field id of one who goes, as in the simulator.
  const auto exchange = [](const Value& a, const Value& b) {
    const Value id = a["onfieldId"];
    a.set("onfieldId", b["onfieldId"]);
    b.set("onfieldId", id);
  };
  // The goalkeeper's number is fixed for each side, so a new one swaps with the old one first,
  // even if both stay on the pitch. Left to the loop below, a goalkeeper from the bench could get
  // a field player's number.
  for (const Value& athlete : athletes.items())
    if (isGoalkeeper(athlete) && !athlete.sameAs(goalkeeper)) exchange(athlete, goalkeeper);
  // Pairs in list order: the first starter without a number with the first athlete off the pitch
  // who still has one.
  for (const Value& comes : athletes.items()) {
    if (!isStarter(comes) || comes.has("onfieldId")) continue;
    for (const Value& goes : athletes.items()) {
      if (isStarter(goes) || !goes.has("onfieldId")) continue;
      exchange(comes, goes);
      break;
    }
  }
}

// `keyPlayers` already uses the simulator's names, unlike the server's team record.
void MatchInfoModel::updatePlayerKeyPlayersData(const Value& keyPlayers) const {
  const Value team = getPlayerTeamData();
  team.set("captain", keyPlayers["captain"]);
  for (const auto& [key, served] : takers) team.set(key, keyPlayers[key]);
}

// Only tactics the team already has are changed; other keys are dropped.
void MatchInfoModel::updateTactics(const Value& team, const Value& tactics) {
  const Value known = team["tactics"];
  for (const auto& [key, value] : tactics.entries())
    if (known.has(key)) known.set(key, value);
}

// ---- Its end ----

void MatchInfoModel::updateStatisticsData(const Value& player, const Value& opponent) const {
  getPlayerTeamData().set("stats", player);
  getOpponentTeamData().set("stats", opponent);
}

// The order matters: giving up loses whatever the score, and a special stage is decided by the
// server's settlement, which knows no draw.
int MatchInfoModel::getMatchResult() const {
  if (isGiveUpMatch()) return -1;
  if (isSpecialStage()) return stored::MatchResult.get()["settlement"]["isPass"] == true ? 1 : -1;
  return getMatchResultByScore();
}

int MatchInfoModel::getMatchResultByScore() const {
  const Value own = getPlayerTeamData()["stats"], other = getOpponentTeamData()["stats"];
  const double ownKicks = own["penaltyScore"].num(), otherKicks = other["penaltyScore"].num();
  // Once a penalty has been scored in the shoot-out, it alone decides, and there is no draw.
  if (ownKicks > 0 || otherKicks > 0) return ownKicks > otherKicks ? 1 : -1;

  const double goals = own["score"].num(), conceded = other["score"].num();
  const Value firstLeg = getBaseInfo()["preRace"];
  if (firstLeg.absent()) return compared(goals, conceded);
  const double before = firstLeg["player"].num(), against = firstLeg["opponent"].num();
  // Both legs are added up. After 1:0 at home and 1:2 away it is 2:2, and the away goals decide: 1
  // now against the opponent's 0 in the first leg, so the player wins. Equal away goals leave a
  // draw.
  const int result = compared(goals + before, conceded + against);
  if (result != 0) return result;
  const bool isAway = getBaseInfo()["home"] == 0;  // then goals away from home decide
  return isAway ? compared(goals, against) : compared(before, conceded);
}

}  // namespace club::match
