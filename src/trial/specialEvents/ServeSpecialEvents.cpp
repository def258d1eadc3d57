// Special events: matches that favour certain footballers
#include <algorithm>
#include <cmath>
#include <limits>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "sides/LineUps.h"
#include "trial/Serve.h"
#include "trial/lineup/BestLineUp.h"
#include "trial/lineup/LineUps.h"
#include "trial/specialEvents/SpecialEvents.h"

namespace club {
namespace {

constexpr int triesPerDay = 3, winsToSweep = 3, vipToSweep = 8;
constexpr int latestRecords = 5;
constexpr int listedManagerCount = 8;

constexpr int cycleDays = 3;
constexpr struct {
  int event;
  bool isOpen[cycleDays];
} program[] = {{1, {true, true, false}},  {2, {true, false, true}}, {3, {false, true, false}},
               {4, {false, false, true}}, {5, {true, false, true}}, {6, {false, true, true}}};

// `mask` lists the events that open tomorrow, and `grey` all other closed events.
Value openStatus(const TrialClub& club) {
  const Value open = Value::list(), mask = Value::list(), grey = Value::list();
  const int day = static_cast<int>(std::fmod(dayNumber(club), cycleDays) + cycleDays) % cycleDays;
  for (const auto& [event, isOpen] : program)
    (isOpen[day] ? open : isOpen[(day + 1) % cycleDays] ? mask : grey).push(event);
  return {{"open", open}, {"mask", mask}, {"grey", grey}};
}

Value stateOf(const TrialClub& club) {
  return club.modeState("specialEvents",
                        {{"teams", Value::record()}, {"list", Value::record()}, {"videos", Value::record()}});
}

Value rowOf(const Value& matchId) {
  const Value row = tables()["SpecificMatchBase"][matchId.text()];
  if (row.isAbsent()) throw Refused{"This match doesn't exist."};
  return row;
}

// ---- The line-ups ----

const LockType::LineUpLockBits& lockBitsOf(const Value& event) {
  return lockBitsAt(LockType::specialEventLocks, event, 1);
}

Value save(const TrialClub& club, const Value& body) {
  const Value event = body["ptid"], team = body.clone(),
              lock = updateCardLocks(club, team, lockBitsOf(event));
  team.set("tid", event);
  stateOf(club)["teams"].set(event.text(), team);
  return {{"lock", lock}};
}

Value clear(const TrialClub& club, const Value& event) {
  const Value lock = updateCardLocks(club, {}, lockBitsOf(event));
  stateOf(club)["teams"].take(event.text());
  return {{"lock", lock}};
}

// ---- Suitable footballers ----

bool contains(const Value& field, const std::string& value) {
  return field.isList() ? field.hasElement(value) : field.text() == value;
}

bool suits(const Value& athlete, const Value& row) {
  const Value card = tables()["Card"][athlete["cid"]], skills = card["skill"].clone();
  for (const auto& [skill, level] : athlete["skills"].entries()) skills.push(skill);  // from stickers
  if (row["nation"].isList() && contains(row["nation"], card["nation"].text())) return true;
  for (int i = 1; i <= suitableProfilesPerSpecialEvent; ++i) {
    const std::string player = "player" + std::to_string(i);
    if (!contains(row[player + "Location"], athlete["role"].text())) continue;
    for (const Value& skill : skills.items())
      if (contains(row[player + "Skill"], skill.text())) return true;
  }
  return false;
}

double powerLossPercentOf(const Value& athlete, const Value& row) {
  const Value code = tables().row("Num2LetterPos", athlete["role"]), card = tables()["Card"][athlete["cid"]];
  return powerLossPercent(contains(card["position"], code.text()),
                          suits(athlete, row) ? 0 : row["attenuation"].num());
}

double weakenedPower(const Value& athlete, const Value& row) {
  return displayedPowerOf(athlete, powerLossPercentOf(athlete, row));
}

double weakenedPower(const TrialClub& club, const Value& team, const Value& row) {
  const Value side = sides::makeAccountSide(tables(), team, club.player["cards"]);
  double power = 0;
  for (const Value& athlete : side["athletes"].items()) power += weakenedPower(athlete, row);
  return power;
}

Value teamOf(const TrialClub& club, const Value& event) {
  if (const Value saved = stateOf(club)["teams"][event.text()]; saved.isRecord()) return saved;
  for (const auto& [id, row] : tables()["SpecificMatchBase"].entries())
    if (row["id"].text() == event.text()) {
      const Value best =
          bestLineUp(club, [&row](const Value& athlete) { return weakenedPower(athlete, row); });
      best.set("tid", event);
      return best;
    }
  throw Refused{"This event doesn't exist."};
}

Value teamsOf(const Value& team) { return {{"currTid", team["tid"]}, {"teams", Value::list({team})}}; }

double powerIn(const TrialClub& club, const Value& row) {
  return weakenedPower(club, teamOf(club, row["id"]), row);
}

// ---- Matches ----

Value triesOf(const TrialClub& club) {
  const Value tries = Value::record();
  for (const auto& [event, isOpen] : program) tries.set(std::to_string(event), {{"times", triesPerDay}});
  return today(club, "specialEvents", tries);
}

double nextRequiredPower(const Value& row) {
  for (const auto& [id, nextRow] : tables()["SpecificMatchBase"].entries())
    if (nextRow["preID"] == row["matchId"]) return nextRow["openAbility"].num();
  return std::numeric_limits<double>::infinity();
}

Value rivalOf(const Value& row, double power) {
  constexpr double powerFactor = 0.9;
  const double wantedPower =
      std::clamp(powerFactor * power, row["openAbility"].num(), nextRequiredPower(row));
  const auto distance = [&](const Value& team) { return std::abs(team["power"].num() - wantedPower); };
  Value rival;
  for (const auto& [id, team] : tables()["LeagueTeam"].entries())
    if (rival.isAbsent() || distance(team) < distance(rival)) rival = team;
  return rival;
}

Value matchOf(const TrialClub& club, const Value& row, double rivalStrength = 1) {
  const Value team = teamOf(club, row["id"]),
              rival = withScaledPower(rivalOf(row, weakenedPower(club, team, row)), rivalStrength),
              match = matchAgainst(club, rival, match::MatchType::SPECIFIC, team);
  for (const Value& athlete : match["player"]["athletes"].items()) {
    if (athlete["role"].num() >= benchSlots.front() || suits(athlete, row)) continue;
    for (const auto& [name, ability] : athlete["abilities"].entries())
      athlete["abilities"].set(
          name, std::max(1.0, std::floor(ability.num() * (100 - row["attenuation"].num()) / 100)));
  }
  return match;
}

bool hasTry(const TrialClub& club, const Value& row) {
  return triesOf(club)[row["id"].text()]["times"].num() >= 1;
}

void requireTry(const TrialClub& club, const Value& row) {
  if (!hasTry(club, row)) throw Refused{"You have no attempts left today."};
  club.requireBalance("sp", row["energyCost"].num());
}

void requireOpen(const TrialClub& club, const Value& row) {
  if (!contains(openStatus(club)["open"], row["id"].text())) throw Refused{"This event isn't open."};
}

Value recordWin(const TrialClub& club, const Value& row) {
  requireTry(club, row);
  const Value list = stateOf(club)["list"], matchId = row["matchId"],
              rewards = tables()["SpecificMatchReward"], contents = Value::record(), event = row["id"].text(),
              tries = triesOf(club)[event];
  const bool isFirst = !list.has(matchId);
  if (isFirst) {
    list.set(matchId, {{"initial", 1}, {"winTimes", 0}});
    addReward(contents, rewards[row["firstReward"]]["contents"]);
  }
  // An entry is a reward's id and its probability, which is always 100%: "Money1=100"
  for (const Value& reward : row["cleanReward"].items())
    addReward(contents, rewards[reward.text().substr(0, reward.text().find('='))]["contents"]);
  list[matchId].add("winTimes", 1);
  tries.add("times", -1);
  club.pay("sp", row["energyCost"].num());
  return {{"contents", club.giveEvenIfSquadFull(contents)},
          {"sp", club.info["sp"]},
          {"list", Value::record({{matchId, list[matchId]}})},
          {"typeList", Value::record({{event, tries}})}};
}

// ---- Winners ----

Value recordOf(const Value& manager, const Value& matchId) {
  Value record = {{"vid", matchId.text() + ':' + manager["pid"].text()}, {"ptid", 0}};
  for (const char* field : {"name", "logo", "pid", "sid"}) record.set(field, manager[field]);
  return record;
}

Value recordsOf(const TrialClub& club, const Value& row) {
  const Value latest = Value::list(), matchId = row["matchId"];
  Value weakest;
  if (stateOf(club)["videos"].has(matchId)) {
    weakest = managerRow(club);
    latest.push(recordOf(weakest, matchId));
  }
  for (const Value& manager : managers(listedManagerCount).items()) {
    if (manager["power"].num() < row["openAbility"].num()) break;  // the next managers are weaker
    if (weakest.isAbsent() || manager["power"].num() < weakest["power"].num()) weakest = manager;
    if (latest.size() < latestRecords) latest.push(recordOf(manager, matchId));
  }
  return {{"minPower", weakest.isAbsent() ? Value::list() : Value::list({recordOf(weakest, matchId)})},
          {"latest", latest}};
}

// Simulates matches against weaker and weaker opponents until the club wins.
Value matchWonBy(const TrialClub& winner, const Value& row) {
  constexpr double strengthFactor = 0.95;
  double strength = 1;
  for (int seed = 1;; ++seed, strength *= strengthFactor) {
    const Value match = matchOf(winner, row, strength);
    match["baseInfo"].set("randSeed", seed);
    const PlayedMatch played{.match = match, .statistics = simulateMatch(match), .request = Value::record()};
    if (played.isWon())
      return Value::joinDisjointRecords(match, {{"ops", Value::record()}, {"result", played.statistics}});
  }
}

Value videoOf(const TrialClub& club, const std::string& vid) {
  const size_t end = vid.find(':');
  if (end == std::string::npos) throw Refused{"This match doesn't exist."};
  const Value row = rowOf(vid.substr(0, end)), pid = vid.substr(end + 1);
  if (pid == club.info["_id"]) return replayOf(stateOf(club)["videos"][row["matchId"]]);
  return matchWonBy(clubOf(pid), row);
}

Value play(const TrialClub& club, GameServer& server, const Value& row) {
  requireOpen(club, row);
  requireTry(club, row);
  if (powerIn(club, row) < row["openAbility"].num()) throw Refused{"Your team's power is too low."};
  return beginMatch(club, server, matchOf(club, row), [=](const PlayedMatch& played) -> Value {
    const bool canPay = hasTry(club, row) && club.info["sp"].num() >= row["energyCost"].num();
    if (!played.isWon() || !canPay) return {{"sp", club.info["sp"]}};
    const Value settlement = recordWin(club, row), matchId = row["matchId"];
    stateOf(club)["videos"].set(matchId, played.recording());
    settlement.set("video", Value::record({{matchId, recordsOf(club, row)}}));
    return settlement;
  });
}

Value sweep(const TrialClub& club, const Value& row) {
  const Value record = stateOf(club)["list"][row["matchId"]];
  if (record.isAbsent() ||
      (record["winTimes"].num() < winsToSweep && club.info["vip"]["lvl"].num() < vipToSweep))
    throw Refused{"Win this match a few more times to rush it."};
  requireOpen(club, row);
  return recordWin(club, row);
}

Value index(const TrialClub& club) {
  const Value video = Value::record();
  for (const auto& [id, row] : tables()["SpecificMatchBase"].entries()) video.set(id, recordsOf(club, row));
  return {{"openStatus", openStatus(club)}, {"typeList", triesOf(club)},
          {"list", stateOf(club)["list"]},  {"video", video},
          {"cumulativePass", winsToSweep},  {"vipQuickPass", vipToSweep},
          {"serverTime", club.now()},       {"nextBeginTime", club.now() + secondsUntilTomorrow(club)}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.counter("specific", [=] {
    double triesTotal = 0;
    for (const Value& event : openStatus(club)["open"].items())
      triesTotal += triesOf(club)[event.text()]["times"].num();
    return Value(triesTotal);
  });
  server.on("specific/index", [=](const Value&) { return index(club); });
  server.on("specific/getTeam", [=](const Value& body) { return teamsOf(teamOf(club, body["ptid"])); });
  server.on("specific/saveTeam", [=](const Value& body) { return save(club, body); });
  server.on("specific/clearTeam", [=](const Value& body) { return clear(club, body["ptid"]); });
  server.on("specific/updateMatch",
            [=](const Value& body) -> Value { return {{"power", powerIn(club, rowOf(body["matchId"]))}}; });
  server.on("specific/match",
            [=, &server](const Value& body) { return play(club, server, rowOf(body["matchId"])); });
  server.on("specific/sweep", [=](const Value& body) { return sweep(club, rowOf(body["matchId"])); });
  server.on("specific/video", [=](const Value& body) { return videoOf(club, body["vid"].text()); });
});

}  // namespace

SpecialEventTeam specialEventTeamOf(const TrialClub& club, const Value& matchId) {
  const Value row = rowOf(matchId), team = teamOf(club, row["id"]);
  return {team, weakenedPower(club, team, row)};
}

}  // namespace club
