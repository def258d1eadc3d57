#include "emulator/skills/CoachTalents.h"

#include <algorithm>
#include <array>

#include "emulator/match/MatchClock.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

using enum TalentId;

struct Row {
  TalentId id;
  double attack, defence;  // factors for the athletes' abilities
};

constexpr std::array<Row, talentCount> rows{{
    {BarrelTalent, 0.9, 1.5},   // active after the team has taken the lead
    {WakeTalent, 1.5, 1.5},     // active from half-time if the team hasn't scored by then
    {KillTalent, 2, 1},         // active once the score is level late in the match
    {DrawTalent, 1, 1},         // the effect changes during the match
    {RobTalent, 1.45, 1.45},    // active for the first 30 minutes of the match
    {FightTalent, 1.35, 1.35},  // active while the team leads
    {RaidTalent, 1.35, 1.35},   // active after the team falls behind, until it leads; adds up if that repeats
    {ReadTalent, 1, 1},         // the effect changes during the match
    {ChangeTalent, 1, 1},       // the effect changes during the match
}};

constexpr double drawWhenAhead = 0.5, drawWhenBehind = 1.6;
constexpr Time robDuration = 60_s, readPeriod = 30_s;  // 30 and 15 minutes on the match clock
constexpr double growth = 0.05;
constexpr double killMinute = 75;

void giveBuff(Talent& talent, Team& team, Time duration = -1) {
  for (Athlete* athlete : team.athletes) addTalentBuff(*athlete, talent.id, duration);
}

void fire(Talent& talent, Team& team, Time duration = -1) {
  giveBuff(talent, team, duration);
  castCoachSkill(team, talent.id);
}

void fireOnce(Talent& talent, Team& team, ScoreState status) {
  if (talent.isUsedUp || talent.scoreStatus != status || team.match->stage >= MatchStage::PenaltyShootOut)
    return;
  fire(talent, team);
  talent.isUsedUp = true;
}

void killWhenLate(Talent& talent, Team& team) {
  if (num::ge(getDisplayTime(*team.match), killMinute)) fireOnce(talent, team, ScoreState::Draw);
}

void growTo(Talent& talent, Team& team, int count) {
  talent.count = count;
  talent.attack = talent.defence = growth * count + 1;
  for (Athlete* athlete : team.athletes) setCachedAbilitiesDirty(*athlete);
}

void onBecomingLeader(Talent& talent, Team& team) {
  switch (talent.id) {
    case BarrelTalent: return fireOnce(talent, team, ScoreState::Lead);
    case DrawTalent: talent.attack = drawWhenAhead; return fire(talent, team);
    case FightTalent: return fire(talent, team);
    default: return;
  }
}

void onBecomingLaggard(Talent& talent, Team& team) {
  switch (talent.id) {
    case DrawTalent: talent.attack = drawWhenBehind; return fire(talent, team);
    case RaidTalent: return fire(talent, team);
    default: return;
  }
}

void followScore(Talent& talent, Team& team) {
  const ScoreState previousStatus = talent.scoreStatus;
  talent.scoreStatus = scoreStateFor(team.score, team.enemyTeam->score);
  if (talent.scoreStatus == previousStatus) return;
  if (talent.scoreStatus == ScoreState::Draw) {
    if (talent.id == KillTalent) killWhenLate(talent, team);
  } else if (previousStatus == ScoreState::Draw) {
    if (talent.scoreStatus == ScoreState::Lead)
      onBecomingLeader(talent, team);
    else
      onBecomingLaggard(talent, team);
  }
}

}  // namespace

Talent makeTalent(TalentId id) {
  const Row& row = rows[static_cast<std::size_t>(id)];
  return {.id = id, .attack = row.attack, .defence = row.defence};
}

// ---- Events ----

void enterStage(Talent& talent, Team& team) {
  followScore(talent, team);  // the match may start with a score such as 1:0
  const MatchStage stage = team.match->stage;
  switch (talent.id) {
    case BarrelTalent: return fireOnce(talent, team, ScoreState::Lead);
    case WakeTalent:
      if (stage == MatchStage::SecondHalf && team.score == 0) fire(talent, team);
      return;
    case RobTalent:
      if (stage == MatchStage::FirstHalf) fire(talent, team, robDuration);
      return;
    case ReadTalent:
      if (stage != MatchStage::FirstHalf) return;
      talent.skillStartTime = team.match->currentTime;
      return fire(talent, team);
    case ChangeTalent:
      if (stage == MatchStage::FirstHalf) giveBuff(talent, team);
      return;
    default: return;
  }
}

void update(Talent& talent, Team& team) {
  if (talent.id == KillTalent) return killWhenLate(talent, team);
  if (talent.id != ReadTalent || talent.skillStartTime < 0) return;
  const int periods = (team.match->currentTime - talent.skillStartTime) / readPeriod;
  if (periods != talent.count) growTo(talent, team, periods);
}

void onGoal(Talent& talent, Team& team) {
  if (talent.id != ChangeTalent) return followScore(talent, team);
  growTo(talent, team, team.score + team.enemyTeam->score);
  castCoachSkill(team, talent.id);
}

// ---- The buff of a talent ----

const Talent* findTeamTalent(const Team& team, TalentId id) {
  const auto found = std::find_if(team.coachSkills.begin(), team.coachSkills.end(),
                                  [&](const Talent& talent) { return talent.id == id; });
  return found == team.coachSkills.end() ? nullptr : found;
}

void applyTalent(const Talent& talent, Abilities& abilities) {
  for (const auto ability : {&Abilities::dribble, &Abilities::pass, &Abilities::shoot}) {
    abilities.*ability *= talent.attack;
  }
  for (const auto ability : {&Abilities::steal, &Abilities::intercept, &Abilities::goalkeeping}) {
    abilities.*ability *= talent.defence;
  }
}

bool isTalentBuffOver(const Talent& talent, const Athlete& target, Time remainingTime) {
  if (!target.isOnPitch()) return true;
  if (talent.id == RobTalent) return remainingTime <= 0;
  if (target.match->stage >= MatchStage::PenaltyShootOut) return true;
  switch (talent.id) {
    case DrawTalent: return talent.scoreStatus == ScoreState::Draw;
    case FightTalent: return talent.scoreStatus != ScoreState::Lead;
    case RaidTalent: return talent.scoreStatus == ScoreState::Lead;
    default: return false;
  }
}

}  // namespace emulator
