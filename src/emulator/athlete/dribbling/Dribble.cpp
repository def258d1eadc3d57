#include "emulator/athlete/dribbling/Dribble.h"

#include "emulator/athlete/Marking.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/match/MatchClock.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchRules.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double minSuccessProbability = 0.01;

void dropOtherTasks(Athlete& defender, bool force) {
  setMark(defender, nullptr);
  setCover(defender, nullptr);
  stopAnimation(defender, force);
}

void addStealTask(Athlete& athlete, const StealCandidate& candidate, bool isDiving) {
  Athlete& stealer = *candidate.stealAthlete;
  athlete.decision.stealAthlete = &stealer;
  ball(athlete).nextTask = StealTask{.stealer = &stealer,
                                     .stealTime = now(athlete) + candidate.dribbleTimeBeforeStolen,
                                     .stealAnimation = candidate.stealAnimation,
                                     .isDiving = isDiving};
  dropOtherTasks(stealer, false);
  note(stealer, "will steal the ball");
}

void rememberSkills(Athlete& stealer) {
  stealer.decision.isPoacherSteal = hasBuff(stealer, SkillId::Poacher);
  stealer.decision.isRationalSteal = hasBuff(stealer, SkillId::RationalSteal);
}

// Ignores defenders who would make the dribble riskier than the user was told.
bool tryToSelectSteal(Athlete& athlete, const DribbleThreats& threats, bool isDiving) {
  if (!threats.steals.empty()) ++athlete.team->stats.mayBeStolenDribbleTimes;
  const double dribble = getAbilities(athlete).dribble;
  const auto shownProbability = athlete.manual.successProbability;
  double success = 1;
  const StealCandidate* chosen = nullptr;
  for (const StealCandidate& candidate : threats.steals) {
    Athlete& stealer = *candidate.stealAthlete;
    judgePoacher(stealer);
    const double chance = getStealProbability(dribble, stealer, athlete.isSideAthlete);
    if (shownProbability && num::lt(success * (1 - chance), *shownProbability)) continue;
    success *= 1 - chance;
    stealer.outputs.stealRate = chance;
    if (!chosen && selector::tossCoin(chance, rng(athlete))) chosen = &candidate;
  }
  athlete.decision.dribbleSuccessProbability =
      std::max(shownProbability.value_or(success), minSuccessProbability);
  if (!chosen) return false;
  addStealTask(athlete, *chosen, isDiving);
  rememberSkills(*chosen->stealAthlete);
  return true;
}

void judgeEnemyFouls(Athlete& athlete, const DribbleThreats& threats, bool isDiving) {
  constexpr double foulProbability = 0.15;
  for (const FoulCandidate& candidate : threats.fouls) {
    if (!selector::tossCoin(foulProbability, rng(athlete))) continue;
    return addFoulTask(athlete, candidate, isDiving);
  }
}

}  // namespace

// ---- The dribble ----

void startDribble(Athlete& athlete) {
  const DribbleAction* dribble = athlete.decision.chosen<DribbleAction>();
  if (!dribble || !dribble->clip) return fault(athlete, "dribbles without a clip");
  ++athlete.team->stats.dribbleTimes;
  athlete.team->continuousCatchPassCount = 0;

  QueuedClip& entry = pushAnimation(athlete, *dribble->clip, true);
  entry.label = dribble->label;
  entry.isDribble = true;
  athlete.targetPosition = athlete.clips.queue.front().targetPosition;

  athlete.decision.stealAthlete = athlete.decision.foulAthlete = nullptr;
  stopEnemyGkAnimation(athlete);
  updateCanBeEndedNow(*athlete.match);
}

void updateOutputDribbleActionStatus(Athlete& athlete) {
  const Decision& decision = athlete.decision;
  output::Dribble dribble{.successProbability = decision.dribbleSuccessProbability};
  if (const auto* steal = ball(athlete).taskAs<StealTask>(); steal && decision.stealAthlete)
    dribble.stealAthlete = steal->stealer;
  if (const auto* foul = ball(athlete).taskAs<FoulTask>(); foul && decision.foulAthlete)
    dribble.foulAthlete = foul->fouler;
  athlete.outputs.publish(dribble);
}

// ---- The duel ----

bool canBeTackled(const Athlete& athlete) {
  const DribbleAction* dribble = athlete.decision.chosen<DribbleAction>();
  return !athlete.manual.isDribblingAfterManualPass &&
         !(dribble &&
           (dribble->label == label(Tag::ShootAdjust) || dribble->label == label(Tag::CrossLowAdjust)));
}

void judgeEnemyRationalSteal(Athlete& athlete) {
  if (!canStealAgain(*athlete.match)) return;
  for (Athlete* enemy : athlete.enemyTeam->athletes) judgeRationalSteal(*enemy);
}

void judgeEnemySlidingTackle(Athlete& athlete, bool isDiving) {
  if (!canStealAgain(*athlete.match)) return;
  constexpr SkillId skill = SkillId::SlidingTackle;
  const double dribble = getAbilities(athlete).dribble;
  const DribbleThreats threats = getCandidateStealsAndFouls(athlete, nullptr, true);
  for (const StealCandidate& candidate : threats.steals) {
    Athlete& stealer = *candidate.stealAthlete;
    if (!rollForSkill(stealer, skill)) continue;
    addBuff(stealer, skill, stealer);
    const double chance = getStealProbability(dribble, stealer, athlete.isSideAthlete);
    if (selector::tossCoin(chance, rng(athlete))) {
      castSkill(stealer, skill);
      addStealTask(athlete, candidate, isDiving);
      stealer.decision.isRationalSteal = hasBuff(stealer, SkillId::RationalSteal);
    }
    athlete.decision.isEncounteringSlidingTackle = true;
    return;
  }
}

void judgeEnemyStealAndFoul(Athlete& athlete, bool isDiving) {
  if (!canStealAgain(*athlete.match)) return;
  if (athlete.decision.isEncounteringSlidingTackle) {
    athlete.decision.isEncounteringSlidingTackle = false;
    return;
  }
  const DribbleThreats threats = getCandidateStealsAndFouls(athlete);
  if (!tryToSelectSteal(athlete, threats, isDiving)) judgeEnemyFouls(athlete, threats, isDiving);
}

void addFoulTask(Athlete& athlete, const FoulCandidate& candidate, bool isDiving) {
  constexpr double margin = 0.3;
  Athlete& fouler = *candidate.foulAthlete;
  athlete.decision.foulAthlete = &fouler;
  ball(athlete).nextTask =
      FoulTask{.fouler = &fouler,
               .foulTime = now(athlete) + candidate.dribbleTimeBeforeFouled,
               .foulPosition = field::forceInsideWithMargin(candidate.foulPosition, margin),
               .foulAnimation = candidate.foulAnimation,
               .destMatchState = candidate.destMatchState,
               .isDiving = isDiving};
  dropOtherTasks(fouler, true);
  note(fouler, "will foul");
}

double calcDribbleSuccessProbability(Athlete& athlete, const Clip& clip, SkillId skill) {
  // Draws random numbers, so stored matches need this call for every skill.
  const DribbleThreats threats = getCandidateStealsAndFouls(athlete, &clip);
  if (skill == SkillId::Metronome) return 1;
  const bool isRaised =
      (skill == SkillId::BreakThrough || skill == SkillId::Diving) && getCooldownSkill(athlete, skill);
  const double dribble = (isRaised ? abilitiesWithBuff(athlete, skill) : getAbilities(athlete)).dribble;
  double success = 1;
  for (const StealCandidate& candidate : threats.steals) {
    success *= 1 - getStealProbability(dribble, *candidate.stealAthlete, athlete.isSideAthlete);
  }
  return std::max(success, minSuccessProbability);
}

}  // namespace emulator
