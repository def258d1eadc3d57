#include "trial/league/LeagueSeason.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "core/Tables.h"
#include "libs/Order.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "sides/LineUps.h"
#include "trial/Chance.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Standings.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr int bestFootballerCount = 8;
constexpr double minPowerRatio = 0.85;  // of the rivals' average power to the player's power

double ownPower(const TrialClub& club) { return managerRow(club)["power"].num(); }

Value clubsOfLevel(int level) { return tables().row("LeagueTeamLvl", level); }

double averagePower(const Value& clubs) {
  double sum = 0;
  for (const Value& id : clubs.items()) sum += tables()["LeagueTeam"][id]["power"].num();
  return sum / static_cast<double>(clubs.size());
}

// A level has more clubs than a season needs, so they take turns.
Value nextRivals(const TrialClub& club, int level) {
  const Value rivals = Value::list();
  while (rivals.size() < league::clubsPerLeague - 1)
    rivals.push(nextInCycle(club, "league" + std::to_string(level), clubsOfLevel(level)));
  return rivals;
}

// Returns a factor that brings the clubs' average power close to the player's power.
double powerFactorFor(double power, int level, const Value& rivals) {
  const double average = averagePower(rivals), maxRatio = level > leagueLevelFor(power) ? 1.1 : 1;
  return std::clamp(1.0, minPowerRatio * power / average, maxRatio * power / average);
}

// Every club meets every other club twice: once at home and once away.
Value fixturesFor(const TrialClub& club, int level) {
  const Value rivals = nextRivals(club, level);
  const double power = ownPower(club), powerFactor = powerFactorFor(power, level, rivals);
  const auto sideOf = [&](const Value& id) -> Value {
    if (isOwnClub(club, id)) return {{"id", id}, {"type", "player"}, {"power", power}};
    return {{"id", id}, {"type", "npc"}, {"power", powerFactor * tables()["LeagueTeam"][id]["power"].num()}};
  };
  std::vector<Value> clubIds = rivals.elements();
  clubIds.insert(clubIds.begin(), clubIdOf(club));
  const Value list = Value::list();
  for (int round = 0; round < leagueRoundCount; ++round) {
    const Value fixtures = Value::list();
    for (size_t i = 0; i < league::clubsPerLeague / 2; ++i)
      fixtures.push({{"h", (round + static_cast<int>(i)) % 2},
                     {"t1", sideOf(clubIds[i])},
                     {"t2", sideOf(clubIds[league::clubsPerLeague - 1 - i])}});
    list.push(fixtures);
    std::rotate(clubIds.begin() + 1, clubIds.end() - 1, clubIds.end());
  }
  return list;
}

int goalsOf(const TrialClub& club, double power, double rivalPower) {
  constexpr int chanceCount = 6;
  // Goals per chance, against an equally strong club and at most
  constexpr double equalRate = 0.22, maxRate = 0.6;
  const double rate = std::min(equalRate * power / std::max(rivalPower, 1.0), maxRate);
  int goals = 0;
  for (int chance = 0; chance < chanceCount; ++chance) goals += randomlyHappens(club, rate) ? 1 : 0;
  return goals;
}

}  // namespace

// ---- The clubs ----

Value clubIdOf(const TrialClub& club) { return club.info["_id"]; }
bool isOwnClub(const TrialClub& club, const Value& id) { return id == clubIdOf(club); }

int leagueLevelFor(double power) {
  constexpr double requiredPowerRatio = 0.9;
  int level = 1;
  while (level < league::topLevel && requiredPowerRatio * averagePower(clubsOfLevel(level + 1)) <= power)
    ++level;
  return level;
}

std::vector<Value> leagueClubIds(const Value& league) {
  std::vector<Value> ids;
  for (const Value& fixture : league["rounds"][0].items())
    for (const char* side : {"t1", "t2"}) ids.push_back(fixture[side]["id"]);
  return ids;
}

// ---- The rounds ----

Value fixtureOf(const Value& round, const Value& id) {
  for (const Value& fixture : round.items())
    if (playsIn(fixture, id)) return fixture;
  return {};
}

Value opponentOf(const TrialClub& club, const Value& fixture) {
  const Value rival = fixture[isOwnClub(club, fixture["t1"]["id"]) ? "t2" : "t1"],
              row = tables()["LeagueTeam"][rival["id"]];
  return withScaledPower(row, rival["power"].num() / row["power"].num());
}

void strengthenRivals(const TrialClub& club, const Value& league) {
  const double factor = minPowerRatio * ownPower(club) / averagePower(clubsOfLevel(league["level"].toint()));
  for (int round = league["round"].toint(); round < leagueRoundCount; ++round)
    for (const Value& fixture : league["rounds"][round].items())
      for (const char* side : {"t1", "t2"})
        if (const Value rival = fixture[side], row = tables()["LeagueTeam"][rival["id"]]; row.isRecord())
          rival.set("power", std::max(rival["power"].num(), factor * row["power"].num()));
}

void playOtherMatches(const TrialClub& club, const Value& round) {
  for (const Value& fixture : round.items()) {
    const Value first = fixture["t1"], second = fixture["t2"];
    if (playsIn(fixture, clubIdOf(club))) continue;
    first.set("goal", goalsOf(club, first["power"].num(), second["power"].num()));
    second.set("goal", goalsOf(club, second["power"].num(), first["power"].num()));
  }
}

// ---- Table and rankings ----

Value standingsOf(const TrialClub& club, const Value& league) {
  const Value rows = Value::list();
  for (const Value& id : leagueClubIds(league)) {
    std::vector<Value> matches;
    for (const Value& round : league["rounds"].items())
      if (const Value fixture = fixtureOf(round, id); fixture["t1"].has("goal")) matches.push_back(fixture);
    rows.push(Value::joinDisjointRecords({{"id", id}, {"type", isOwnClub(club, id) ? "player" : "npc"}},
                                         resultsOf(id, matches).record()));
  }
  std::ranges::stable_sort(rows.mutableElements(), std::ranges::greater(), [](const Value& row) {
    return std::tuple(row["score"].num(), row["pwin"].num(), row["goal"].num());
  });
  for (size_t index = 0; index < rows.size(); ++index) rows[index].set("pos", index);
  return rows;
}

Value ownStanding(const TrialClub& club, const Value& league) {
  for (const Value& row : standingsOf(club, league).items())
    if (isOwnClub(club, row["id"])) return row;
  return {};
}

int leagueTableIndex(const TrialClub& club, const Value& league) {
  return league["round"].num() == 0 ? -1 : ownStanding(club, league)["pos"].toint();
}

Value bestFootballers(const TrialClub& club, const Value& league, RankedBy rankedBy) {
  const Value best = Value::list();
  for (const Value& row : standingsOf(club, league).items()) {
    const Value id = row["id"];
    const Value side = isOwnClub(club, id)
                           ? sides::makeAccountSide(tables(), activeLineUp(club), club.player["cards"])
                           : sides::makeComputerSide(tables(), tables()["LeagueTeam"][id]);
    std::vector<Value> athletes = side["athletes"].elements();
    std::erase_if(athletes, [](const Value& athlete) {
      return athlete["role"].num() > match::SpecificPosNum::MAX_POS_EXCEPT_GOALKEEPER;
    });
    std::ranges::stable_sort(athletes, {}, numericField("role"));
    // Forwards have the lowest position numbers. The first two score the club's goals, and the next two
    // assist.
    const double goals = row["goal"].num(), largerShare = std::ceil(goals / 2);
    size_t index = rankedBy == RankedBy::Goals ? 0 : 2;
    for (const double share : {largerShare, goals - largerShare}) {
      if (share > 0 && index < athletes.size())
        best.push({{"tid", id},
                   {"type", row["type"]},
                   {"cid", athletes[index]["cid"]},
                   {"name", athletes[index]["name"]},
                   {"goal", share}});
      ++index;
    }
  }
  std::ranges::stable_sort(best.mutableElements(), std::ranges::greater(), numericField("goal"));
  if (best.size() > bestFootballerCount) best.mutableElements().resize(bestFootballerCount);
  return best;
}

// ---- The season ----

void beginSeason(const TrialClub& club, const Value& league, int level) {
  league.set("level", level);
  club.player.set("leagueDiff", level);
  league.set("rounds", fixturesFor(club, level));
  for (const char* field : {"round", "sponsor", "fee", "wins", "income"}) league.set(field, 0);
  league.set("isFinal", LeagueSeasonState::Running);
}

bool isLeagueUnlocked(const TrialClub& club) {
  return club.info["lvl"].num() >= tables()["LevelLimit"]["league"]["playerLevel"].num();
}

Value leagueStateOf(const TrialClub& club) {
  const Value league = club.modeState("league");
  if (!league.has("rounds")) {
    beginSeason(club, league, leagueLevelFor(ownPower(club)));
    league.set("free", league::maxFreeMatches);
  }
  return league;
}

double earn(const TrialClub& club, const Value& league, double money) {
  club.give({{"m", money}});
  league.add("income", money);
  return money;
}

}  // namespace club
