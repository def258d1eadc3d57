#include "trial/Matches.h"

#include <algorithm>
#include <functional>
#include <set>

#include "core/Tables.h"
#include "emulator/Version.h"
#include "libs/ChangeRecorder.h"
#include "libs/Json.h"
#include "libs/Number.h"
#include "playback/Simulation.h"
#include "rules/AccountConstants.h"
#include "rules/Attributes.h"
#include "rules/GameRules.h"
#include "rules/MatchConstants.h"
#include "rules/TableConstants.h"
#include "sides/LineUps.h"
#include "trial/Compression.h"
#include "trial/GameServer.h"
#include "trial/lineup/BestLineUp.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr const char* resultPath = "match/match";
constexpr const char* kits[] = {"homeShirt", "awayShirt", "homeGkShirt", "awayGkShirt"};

// ---- Sides ----

// Footballers who have left the club give their shirt numbers back. `numbers` is {cid: number}.
void removeUnusedShirtNumbers(const TrialClub& club, const Value& numbers) {
  const Value players = club.players();
  for (const auto& [cid, number] : numbers.clone().entries())
    if (!players.has(cid)) numbers.take(cid);
}

// A footballer chooses his shirt number before his first match for the club, and keeps it. Footballers with a
// higher `numberPriority` choose first.
void assignShirtNumbers(const TrialClub& club, const Value& side) {
  std::vector<Value> athletes = side["athletes"].elements();
  const auto rowOf = [](const Value& athlete) { return tables()["Card"][athlete["cid"]]; };
  std::ranges::sort(athletes, std::greater(), [&](const Value& athlete) {
    return std::pair(rowOf(athlete)["numberPriority"].num(), athlete["cid"].text());
  });
  const Value numbers = club.modeState("shirtNumbers");
  removeUnusedShirtNumbers(club, numbers);
  std::set<double> takenNumbers;
  for (const auto& [cid, number] : numbers.entries()) takenNumbers.insert(number.num());
  for (const Value& athlete : athletes) {
    const Value cid = athlete["cid"];
    if (!numbers.has(cid)) {
      std::vector<Value> choices = rowOf(athlete)["numberPreference"].elements();
      for (size_t number = 1; number <= takenNumbers.size() + 1; ++number) choices.emplace_back(number);
      const auto isFree = [&](const Value& number) { return !takenNumbers.contains(number.num()); };
      const double chosenNumber = std::ranges::find_if(choices, isFree)->num();
      takenNumbers.insert(chosenNumber);
      numbers.set(cid, chosenNumber);
    }
    athlete.set("number", numbers[cid]);
  }
}

Value sideOf(const TrialClub& club, const Value& lineUp) {
  const Value chosenLineUp = lineUp.isAbsent() ? activeLineUp(club) : lineUp;
  const Value side = sides::makeAccountSide(
      tables(), hasElevenStarters(chosenLineUp) ? chosenLineUp : bestLineUp(club), club.player["cards"]);
  assignShirtNumbers(club, side);
  side.set("teamName", club.info["name"]);
  for (const char* kit : kits) side.set(kit, club.info["shirt"][kit].clone());
  for (const char* field : {"logo", "spectators", "specificTeam"}) side.set(field, club.info[field].clone());
  return side;
}

Value sideOf(const Value& row) {
  const Value side = sides::makeComputerSide(tables(), row), team = tables()["TeamTotal"][row["teamID"]];
  side.set("npcID", row["teamID"]);
  side.set("teamName", team["teamName"]);
  side.set("logo", team["teamLogo"]);
  side.set("homeShirt", team["teamLogo"]);  // the kit has the same name as the crest
  return side;
}

// The seed changes when a match has a result. So restarting the program doesn't replace an unlucky match.
void changeSeed(const TrialClub& club) { club.modeState("matches").add("begun", 1); }

Value matchOf(const TrialClub& club, const Value& player, const Value& opponent, const char* type) {
  return sides::makeMatchSetup(player, opponent,
                               {{"matchType", type},
                                {"randSeed", club.modeState("matches")["begun"].num() + 1},
                                {"matchTime", match::MatchTime::MayBeDrawn},
                                {"home", match::Ground::Home}});
}

// Without a name, the client would show the name of the player's stadium.
void nameStadium(const Value& match) {
  const Value baseInfo = match["baseInfo"];
  if (baseInfo["home"] == match::Ground::Home || !baseInfo["stadiumName"].text().empty()) return;
  baseInfo.set("stadiumName", baseInfo["home"] == match::Ground::Away
                                  ? match["opponent"]["teamName"].text() + " Stadium"
                                  : "Neutral ground");
}

double attributeSumOf(const Value& athlete) {
  double best = 0;
  for (const auto& set : {NormalPlayerAttribute, GoalKeeperAttribute}) {
    double sum = 0;
    for (const std::string_view name : set) sum += athlete["abilities"][name].num();
    best = std::max(best, sum);
  }
  return best;
}

// ---- Results ----

Value statisticsWithGoals(const Value& goals) {
  return {{"player", {{"score", goals[0]}}}, {"opponent", {{"score", goals[1]}}}};
}

Value takePlannedResult(const TrialClub& club) {
  const Value plannedResults = club.modeState("matches")["decided"];
  return plannedResults.size() > 0 ? statisticsWithGoals(plannedResults.take(0)) : Value();
}

// The client could cheat, so its statistics of a finished match are ignored.
Value statisticsOf(const TrialClub& club, const Value& match, const Value& request) {
  const bool hasGivenUpStoryMatch = request["isGiveUp"].isTruthy() && request["statistics"].isRecord() &&
                                    match["baseInfo"]["matchType"] == match::MatchType::QUEST;
  if (!hasGivenUpStoryMatch) return simulateMatch(club, match, request["ops"]);
  changeSeed(club);
  return request["statistics"];
}

}  // namespace

Value matchAgainst(const TrialClub& club, const Value& row, const char* type, const Value& lineUp) {
  const Value match = matchOf(club, sideOf(club, lineUp), sideOf(row), type), baseInfo = match["baseInfo"];
  for (const char* field : {"home", "questCondition", "weather", "kickoffTime", "stadiumName"})
    if (row.has(field)) baseInfo.set(field, row[field]);
  return match;
}

Value matchAgainst(const TrialClub& club, const TrialClub& rival, const char* type, const Value& lineUp,
                   const Value& rivalLineUp) {
  const Value opponent = sideOf(rival, rivalLineUp);
  opponent.set("teamType", "player");
  return matchOf(club, sideOf(club, lineUp), opponent, type);
}

Value withScaledPower(const Value& row, double factor) {
  const Value club = row.clone();
  for (const char* field : {"difficulty", "power"}) club.set(field, row[field].num() * factor);
  return club;
}

bool PlayedMatch::isWon() const {
  if (request["isGiveUp"].isTruthy()) return false;
  const Value ownStatistics = statistics["player"], rivalStatistics = statistics["opponent"];
  if (goalsFor() != goalsAgainst()) return goalsFor() > goalsAgainst();
  return ownStatistics["penaltyScore"].num() > rivalStatistics["penaltyScore"].num();
}

Value PlayedMatch::recording() const {
  return compressText(
      toJson(Value::joinDisjointRecords(match, {{"ops", request["ops"]}, {"result", statistics}})));
}

Value replayOf(const Value& recording) {
  if (recording.isAbsent()) throw Refused{"This replay is no longer available."};
  const std::string text = recording.text();
  // Earlier versions stored the text uncompressed
  const Value match =
      recording.isText() ? parseJson(isCompressed(text) ? decompressText(text) : text) : recording.clone();
  nameStadium(match);
  return match;
}

Value beginMatch(const TrialClub& club, GameServer& server, const Value& match,
                 std::function<Value(const PlayedMatch&)> applyResult, std::function<Value()> charge) {
  if (charge) rehearse(charge);
  nameStadium(match);
  match.set("isFreeUntilOver", true);
  server.on(resultPath, [=, &server, actionName = server.takeActionName()](const Value& request) -> Value {
    if (!request.has("version")) request.set("version", emulator::coreGameVer);
    const PlayedMatch played{
        .match = match, .statistics = statisticsOf(club, match, request), .request = request};
    const Value type = match["baseInfo"]["matchType"],
                result = {{"matchType", type}, {"statistics", played.statistics}};
    if (const Value cost = charge ? charge() : Value(); !cost.isAbsent()) result.set("cost", cost);
    if (request["isSkipped"].isTruthy() && type != match::MatchType::FRIEND)
      result.set("sweepConsume", {{"item", Value::list({club.take("item", CommonConstants::SweepItemId)})}});
    result.set("settlement", applyResult(played));
    if (!request["isGiveUp"].isTruthy()) server.countAction(actionName);
    for (const AfterMatch afterMatch : registeredEntries<AfterMatch>()) afterMatch(club, played, result);
    closeMatch(server);
    return result;
  });
  return match;
}

void closeMatch(GameServer& server) { server.on(resultPath, {.val = "This match is over.", .code = 1}); }

bool spendEnergy(const TrialClub& club, double energy) {
  const double available = club.info["sp"].num();
  club.pay("sp", std::min(available, energy));
  return available >= energy;
}

Value simulateMatch(const Value& match, const Value& operations) {
  const Value record = match.clone();
  record["baseInfo"].set("isReplay", true);
  if (operations.size() > 0) record.set("ops", operations);
  playback::Simulation simulation(toJson(record));
  Value statistics;
  while (!simulation.isOver())
    for (const playback::MatchFrame& frame : simulation.advance(1e9)) {
      for (const playback::Prompt& prompt : frame.prompts) simulation.answer(prompt.kind);
      if (frame.keyFrame)
        statistics = {{"player", frame.keyFrame->playerStats}, {"opponent", frame.keyFrame->opponentStats}};
    }
  return statistics;
}

Value simulateMatch(const TrialClub& club, const Value& match, const Value& operations) {
  changeSeed(club);
  const Value plannedResult = takePlannedResult(club);
  return plannedResult.isRecord() ? plannedResult : simulateMatch(match, operations);
}

void planResult(const TrialClub& club, int goalsFor, int goalsAgainst) {
  const Value matches = club.modeState("matches", {{"decided", Value::list()}});
  matches["decided"].push(Value::list({goalsFor, goalsAgainst}));
}

double totalPowerOf(const Value& side) {
  double power = 0;
  for (const Value& athlete : side["athletes"].items()) {
    if (athlete["role"].num() >= benchSlots.front()) continue;
    double bonus = 0;
    for (const auto& [skill, level] : athlete["skills"].entries())
      bonus += tables()["Skills"][skill]["power" + level.text()].num();
    power += attributeSumOf(athlete) * (1 + bonus / 10'000);
  }
  return power;
}

// The client also rounds the card's power down first.
double displayedPowerOf(const Value& athlete, double lossPercent) {
  const double power = roundedDown(totalPowerOf({{"athletes", Value::list({athlete})}}));
  return std::floor(power * (100 - lossPercent) / 100);
}

double displayedPowerOf(const Value& side) {
  double power = 0;
  for (const Value& athlete : side["athletes"].items()) {
    const bool isAdept = std::ranges::count(athlete["adeptRole"].elements(), athlete["role"]) > 0;
    power += displayedPowerOf(athlete, powerLossPercent(isAdept, 0));
  }
  return power;
}

}  // namespace club
