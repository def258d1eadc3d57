#include "emulator/match/MatchSetup.h"

#include "emulator/Initializer.h"
#include "emulator/athlete/Core.h"
#include "emulator/match/MatchClock.h"
#include "emulator/match/MatchScore.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/match/states/Placing.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/Weather.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

constexpr int maxKey = 0x7fffffff;

// The key makes it harder to forge the result of a match. The first two draws have no other purpose, but
// stored matches depend on them.
int drawValidKey(Rng& rng) {
  int key = 0;
  for (int i = 0; i < 3; ++i) key = rng.integer(0, maxKey);
  return key;
}

void initTeams(Match& match, const Initializer& initializer) {
  const int nextId = initTeamAthletes(match.playerTeam, initializer.player, 1, 1);
  initTeamAthletes(match.opponentTeam, initializer.opponent, nextId, 1 + teamSize);
  initTeamStates(match.playerTeam, initializer.player);
  initTeamStates(match.opponentTeam, initializer.opponent);
  for (Team* team : {&match.playerTeam, &match.opponentTeam}) {
    if (team->power == 0) calculatePower(*team);
  }
}

void initLength(Match& match, int matchTime) {  // see `MatchOptions::matchTime`
  match.hasOverTime = matchTime == 1 || matchTime == 4 || matchTime == 5;
  match.hasPenaltyShootOut = matchTime != 2 && matchTime != 4;
  match.hasPreviousMatch = matchTime == 5;
}

void initVenue(Match& match, std::optional<int> home) {
  if (!home) return;
  match.playerTeam.side = *home == 0 ? Venue::Away : *home == 1 ? Venue::Home : Venue::Neutral;
  match.opponentTeam.side = *home == 0 ? Venue::Home : *home == 1 ? Venue::Away : Venue::Neutral;
}

void initQuest(Match& match, const QuestCondition& quest) {
  match.questCondition = quest;
  if (quest.beginScore) {
    match.playerTeam.score = match.playerTeam.stats.shootTimes = (*quest.beginScore)[0];
    match.opponentTeam.score = match.opponentTeam.stats.shootTimes = (*quest.beginScore)[1];
    updateScoreState(match);
  }
  if (!quest.beginTime) return;
  const double minute = *quest.beginTime;
  match.actualTime = frames(simulatedSecondsPerMinute * minute);
  const bool beginsWithHalf = num::eq(minute, 0) || num::eq(minute, 45);
  match.displayTimeOffset = (beginsWithHalf ? displayClockDelay : 0) - match.actualTime;
  match.stage = minute < 45    ? MatchStage::FirstHalf
                : minute < 90  ? MatchStage::SecondHalf
                : minute < 105 ? MatchStage::FirstOvertime
                               : MatchStage::SecondOvertime;
  if (match.stage == MatchStage::SecondHalf || match.stage == MatchStage::SecondOvertime) switchField(match);
  if (match.stage == MatchStage::FirstHalf) return;
  match.firstHalfStoppageTime = 0;
  if (match.stage > MatchStage::SecondHalf) match.secondHalfStoppageTime = 0;
  match.displayStoppageTime = match.secondHalfStoppageTime;
}

}  // namespace

Match::Match(std::uint64_t randSeed) : rng(randSeed) {
  ball.match = this;
  playerTeam.match = opponentTeam.match = this;
  playerTeam.enemyTeam = &opponentTeam;
  opponentTeam.enemyTeam = &playerTeam;
  playerTeam.isPlayerTeam = true;
  kickOffTeam = attackTeam = &playerTeam;
  nonKickOffTeam = defenseTeam = &opponentTeam;
}

std::unique_ptr<Match> makeMatch(const Initializer& initializer) {
  check(initializer.player, "player");
  check(initializer.opponent, "opponent");
  const MatchOptions& info = initializer.baseInfo;
  auto newMatch = std::make_unique<Match>(static_cast<std::uint64_t>(info.randSeed));
  Match& match = *newMatch;
  // Must come before `initTeams`, which uses the weather.
  if (info.technology) initWeatherAndGrassEffect(match, *info.technology);
  match.validKey = drawValidKey(match.rng);
  initTeams(match, initializer);
  initLength(match, info.matchTime);
  match.allowManualOperation = info.allowManualOperation;

  match.firstHalfStoppageTime = frames(simulatedSecondsPerMinute * match.rng.integer(2, 4));
  match.secondHalfStoppageTime = frames(simulatedSecondsPerMinute * match.rng.integer(2, 4));
  match.stage = MatchStage::FirstHalf;
  match.displayTimeOffset = displayClockDelay;
  match.displayStoppageTime = match.firstHalfStoppageTime;

  if (info.preRace) {
    match.playerTeam.previousScore = (*info.preRace)[0];
    match.opponentTeam.previousScore = (*info.preRace)[1];
  }
  initVenue(match, info.home);
  initQuest(match, info.questCondition);
  match.initialDisplayTimeOffset = match.displayTimeOffset;
  changeState(match, MatchState::PrepareToKickOff);
  return newMatch;
}

void moveToDefaultState(Match& match) {
  forEachAthlete(match, [](Athlete& athlete) {
    athlete.position = rolePlacementOf(athlete).kickOff * sign(athlete);
    const Vec2 toCentre = norm(-athlete.position);
    athlete.bodyDirection = sqrmagnitude(toCentre) > 0 ? toCentre : athlete.team->forward();
  });
}

void resetAthletesStates(Match& match) {
  for (Team* team : {match.kickOffTeam, match.nonKickOffTeam}) {
    for (int i = 0; i < team->squadSize; ++i) {
      Athlete& athlete = team->squad[static_cast<std::size_t>(i)];
      athlete.upComingAction = UpComingAction::None;
      athlete.currentTreeTask = 0;
      clearOutput(athlete);
      resetBuffs(athlete);
      setCachedAbilitiesDirty(athlete);
    }
  }
}

}  // namespace emulator
