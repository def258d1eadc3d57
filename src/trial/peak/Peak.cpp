#include "trial/peak/Peak.h"

#include <algorithm>
#include <string>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "sides/LineUps.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Recruits.h"
#include "trial/Timers.h"
#include "trial/Today.h"
#include "trial/lineup/LineUps.h"
#include "trial/rank/Ranking.h"

namespace club {
namespace {

// The second and third teams are weaker than the first by this number of story chapters.
constexpr int chaptersBehind[] = {2, 4};

// The player starts below this number of weaker rivals, so that he can climb in his first duel.
constexpr int weakerRivalsAbove = 1;

void addPower(const TrialClub& club, const Value& lineUp) {
  lineUp.set("power", displayedPowerOf(sides::makeAccountSide(tables(), lineUp, club.player["cards"])));
}

Value newTeam(const TrialClub& club, const Value& firstTeam, int chapter, sides::Rng& rng) {
  const Value init = Value::record(), team = {{"formationID", firstTeam["formationID"]}};
  for (const auto& [position, pcid] : firstTeam["init"].entries())
    init.set(position,
             recruit(club, tables().row("Num2LetterPos", position), std::max(chapter, 1), rng)["pcid"]);
  team.set("init", init);
  team.set("rep", Value::record());
  chooseCaptainAndTakers(club, team);
  return team;
}

}  // namespace

// ---- Teams ----

bool DuelEntrant::isTeamVisibleInGame(int game) const {
  for (const auto& [team, playedGame] : order.entries())
    if (playedGame == game) return shown[team].isTruthy();
  return false;
}

Value DuelEntrant::record() const {
  const Value hasTeamByGame = Value::record();
  for (int game = 1; game <= peak::teamCount; ++game)
    hasTeamByGame.set(std::to_string(game), lineUpInGame(game).isRecord());
  return {{"teamOrder", order.clone()},
          {"teamShow", shown.clone()},
          {"teamFlag", hasTeamByGame},
          {"teamInfo", lineUps.clone()}};
}

DuelEntrant duelEntrantOf(const TrialClub& club) {
  const Value state = PeakState::loadState(club), order = state["order"], lineUps = Value::record();
  for (const auto& [name, game] : order.entries()) {
    const int team = name.text().back() - '0';  // 2 for "peak2"
    const Value lineUp = state["teams"][std::to_string(team - 1)].clone();
    if (!lineUp.isRecord()) continue;
    addPower(club, lineUp);
    lineUps.set(game.text(), lineUp);
  }
  return {club, order, state["shown"], lineUps};
}

DuelEntrant duelEntrantOf(const Value& pid) {
  const TrialClub club(clubOf(pid).state.clone());
  const int seed = managerRow(pid)["power"].toint(), chapter = chapterForLevel(club.info["lvl"].toint());
  sides::Rng rng(static_cast<uint64_t>(seed));
  const Value firstTeam = activeLineUp(club);
  std::vector<Value> teams{firstTeam.clone()};
  for (const int chapterDifference : chaptersBehind)
    teams.push_back(newTeam(club, firstTeam, chapter - chapterDifference, rng));
  const Value lineUps = Value::record();
  for (int game = 1; game <= peak::teamCount; ++game) {
    // Managers put their strongest team in different places.
    const Value& lineUp = teams[static_cast<size_t>((game + seed) % peak::teamCount)];
    for (const char* id : {"tid", "ptid"}) lineUp.set(id, game - 1);
    addPower(club, lineUp);
    lineUps.set(std::to_string(game), lineUp);
  }
  return {
      club, {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}, {{"peak1", 1}, {"peak2", 0}, {"peak3", 1}}, lineUps};
}

TeamOrder bestAttackOrder(const DuelEntrant& defender, const DuelEntrant& attacker) {
  TeamOrder order{1, 2, 3}, best = order;
  double mostWins = -1;
  do {
    double expectedWins = 0;
    for (int game = 1; game <= peak::teamCount; ++game)
      expectedWins +=
          defender.isTeamVisibleInGame(game)
              ? attacker.powerInGame(order[static_cast<size_t>(game - 1)]) >= defender.powerInGame(game)
              : 0.5;
    if (expectedWins > mostWins) {
      mostWins = expectedWins;
      best = order;
    }
  } while (std::ranges::next_permutation(order).found);
  return best;
}

// ---- The state ----

Value PeakState::loadState(const TrialClub& club) {
  return club.modeState("peak", {{"teams", Value::record()},
                                 {"order", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
                                 {"shown", {{"peak1", 1}, {"peak2", 1}, {"peak3", 1}}},
                                 {"isRanked", false},
                                 {"scores", Value::record()},
                                 {"seasons", Value::list()},
                                 {"series", Value::record()},
                                 {"past", Value::list()},
                                 {"videos", Value::record()},
                                 {"draws", 0}});
}

int PeakState::nextUniqueNumber() const { return state.add("draws", 1).toint(); }

Value PeakState::today() const { return club::today(club, "peak"); }

void PeakState::count(const char* counterName, double times) const { today().add(counterName, times); }

double PeakState::challengesLeft() const {
  const Value dayRecord = today();
  return challengesPerDay + dayRecord["peakBought"].num() - dayRecord["peakChallenges"].num();
}

double PeakState::secondsUntilBreakEnds() const { return secondsLeft(club, state, "playsAgain"); }

// ---- Rank and points ----

Value peakRowForRank(const char* table, int rank) {
  for (const Value& row : tables()[table].items())
    if (rank <= row["high"].num() || row["high"] == 0) return row;
  return {};
}

void PeakState::ensureRanking() const {
  if (state.has("ranking")) return;
  const Value ranking = Value::list(), ownPower = managerRow(club)["power"];
  int strongerCount = 0;
  for (const Value& manager : managers().items()) {
    ranking.push(manager["pid"]);
    strongerCount += manager["power"].num() > ownPower.num();
  }
  ranking.insert(static_cast<size_t>(std::min(strongerCount + weakerRivalsAbove, managerCount)),
                 club.info["_id"]);
  state.set("ranking", ranking);
}

int PeakState::rank() const { return rankOf(state["ranking"], club.info["_id"]); }

void PeakState::addScore(double points) const {
  const double paid = rewardRowToday()["peakPoint"].num();
  state.add("dayScore", points);
  state["scores"].add(club.info["_id"], points);
  state.add("waiting", rewardRowToday()["peakPoint"].num() - paid);
}

Value PeakState::rewardRowToday() const {
  for (const Value& step : tables()["PeakRewardNum"].items())  // the highest score comes first
    if (scoreToday() >= step["peakCountReward"].num()) return step;
  return {};
}

}  // namespace club
