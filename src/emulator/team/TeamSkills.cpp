#include "emulator/team/TeamSkills.h"

#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/match/MatchClock.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/CoachTalents.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using enum SkillId;

constexpr double defendTacticsUntil = 46;  // match minute

template <class Visit>
void forEach(const Team& team, Visit visit) {
  for (Athlete* athlete : team.athletes) visit(*athlete);
}

// ---- Skills that help the whole team when possession changes ----

void judgeRallySkill(Team& team, SkillId skill) {
  Athlete* strongest = nullptr;
  forEach(team, [&](Athlete& athlete) {
    const Skill* found = rollForSkill(athlete, skill);
    if (!found) return;
    castSkill(athlete, skill, addRatio(*found));
    if (!strongest || found->level > getSkill(*strongest, skill)->level) strongest = &athlete;
  });
  if (!strongest) return;
  forEach(team, [&](Athlete& athlete) {
    addBuff(athlete, skill, *strongest);
    judgeEmotional(athlete, *getSkill(*strongest, skill));
  });
}

// ---- Tight marking ----

FixedVec<Athlete*, teamSize> getForwardsToMark(const Team& enemies) {
  FixedVec<Athlete*, teamSize> forwards;
  forEach(enemies, [&](Athlete& enemy) {
    if (enemy.isCenterForward() && !isFullyMarked(enemy)) forwards.push_back(&enemy);
  });
  return forwards;
}

double getMarkProbability(const Athlete& marker, const Athlete& forward) {
  const double bonus = marker.skill.initialAbilitySum * factor(*getSkill(marker, TightMark));
  return calcDefenseSuccessProbability((getAbilitiesSum(marker) + bonus) / getAbilitiesSum(forward));
}

void mark(Athlete& marker, Athlete& forward) {
  castSkill(marker, TightMark, {}, forward.onfieldId);
  const auto skill = selector::randomSelect(skillsVulnerableToMarking(forward), rng(marker));
  if (!skill) return;
  disableSkill(forward, *skill);
  removeBuffs(forward, *skill);
  marker.skill.disabledOpponentSkill = *skill;
  addBuff(forward, TightMark, marker);
}

void judgeTightMarkSkill(Team& team) {
  forEach(team, [&](Athlete& marker) {
    enableAllSkills(marker);  // the opponents attack now, so they no longer mark him
    if (!getCooldownSkill(marker, TightMark)) return;
    const auto forwards = getForwardsToMark(*team.enemyTeam);
    if (forwards.empty()) return;
    Athlete& forward = **selector::randomSelect(forwards, rng(marker));
    if (selector::tossCoin(getMarkProbability(marker, forward), rng(marker))) mark(marker, forward);
  });
}

void judgeLeadershipSkill(Team& team) {
  if (!team.isStolenInOwnArea) return;
  team.isStolenInOwnArea = false;
  forEach(team, [&](Athlete& leader) {
    if (!getCooldownSkill(leader, Leadership)) return;
    castSkill(leader, Leadership);
    forEach(team, [&](Athlete& athlete) {
      if (athlete.isBack()) addBuff(athlete, Leadership, leader);
    });
  });
}

int rounded(double percent) { return static_cast<int>(num::round(percent)); }

}  // namespace

// ---- Each frame ----

void update(Team& team) {
  for (Talent& talent : team.coachSkills) update(talent, team);
  if (team.manualOperateRemainingCoolDown > 0) --team.manualOperateRemainingCoolDown;
}

void clearOutput(Team& team) {
  team.lastCoachSkillId = TalentId::None;
  team.outputIsManualOperateEnded = false;
}

// ---- Events ----

void enterStage(Team& team) {
  for (Talent& talent : team.coachSkills) enterStage(talent, team);
}

void onGoal(Team& team) {
  if (team.isAttackRole()) ++(team.match->isInPenaltyShootOut ? team.shootOutScore : team.score);
  for (Talent& talent : team.coachSkills) onGoal(talent, team);
}

void onPossessionGained(Team& team) { judgeRallySkill(team, ChargeTrumpet); }

void onPossessionLost(Team& team) {
  judgeRallySkill(team, FightTogether);
  judgeTightMarkSkill(team);
  forEach(team, [](Athlete& athlete) { athlete.skill.hasUsedMetronome = false; });
  judgeLeadershipSkill(team);
}

void judgePenaltyBoxSignalFireTurret(Team& attackingTeam) {
  Team& defenders = *attackingTeam.enemyTeam;
  Athlete& goalkeeper = defenders.goalkeeper();
  if (!getCooldownSkill(goalkeeper, PenaltyBoxSignalFireTurret) || attackingTeam.hasJudgedSignalFireTurret ||
      !field::isInFrontCourtArea(attackingTeam.match->ball.position, attackingTeam.sign)) {
    return;
  }
  attackingTeam.hasJudgedSignalFireTurret = true;
  if (!selector::tossCoin(probability(PenaltyBoxSignalFireTurret), rng(goalkeeper))) return;
  castSkill(goalkeeper, PenaltyBoxSignalFireTurret);
  forEach(defenders, [&](Athlete& athlete) {
    const int line = lineOf(athlete.role);
    // The two lines nearest to their own goal
    if (line == 4 || line == 5) addBuff(athlete, PenaltyBoxSignalFireTurret, goalkeeper);
  });
}

void judgeAfterLosePointSkills(Team& team) {
  forEach(team, judgeToughGetGoing);
  forEach(team, judgeFrustrationDebuff);
  if (team.enemyTeam->score - team.score == 1) forEach(team, judgeLaggerMaster);
}

void judgeAfterGoalSkills(Team& team) {
  if (team.score - team.enemyTeam->score == 1) forEach(team, judgeLeaderMaster);
}

void judgeSpurWithLongAccumulationWithoutFirstGoal(Team& team) {
  forEach(team, [](Athlete& athlete) { judgeSpurWithLongAccumulationWithoutFirstGoal(athlete); });
}

void judgeSpurWithLongAccumulationWithFirstGoal(Team& team) {
  forEach(team, [](Athlete& athlete) { judgeSpurWithLongAccumulationWithFirstGoal(athlete); });
}

void judgeDefendTacticsSkill(Team& team) {
  const Match& match = *team.match;
  const bool hasJustBegun =
      match.stage == MatchStage::SecondHalf && num::lt(getActualDisplayTime(match), defendTacticsUntil);
  if (hasJustBegun && team.scoreState > ScoreState::Lag) forEach(team, judgeDefendTactics);
}

void checkTeamLeaderBuffs(Team& team) {
  Athlete& captain = *team.captainPlayer;
  const bool isLeader = hasSkill(captain, TeamLeader);
  if (team.isCaptainChanged) {
    // If the captain has just come on, his team already has the buff.
    if (isLeader && captain.skill.captainEnterFieldTime != now(captain)) {
      forEach(team, [&](Athlete& athlete) { addBuff(athlete, TeamLeader, captain); });
    }
    team.isCaptainChanged = false;
  } else if (team.hasSubstituted) {
    forEach(team, [&](Athlete& athlete) {
      if (isLeader && !hasBuff(athlete, TeamLeader)) addBuff(athlete, TeamLeader, captain);
    });
    team.hasSubstituted = false;
  }
}

void castCoachSkill(Team& team, TalentId talent) { team.lastCoachSkillId = talent; }

int getTeamSkillFactor(const Team& team, SkillId skill) {
  int holderCount = 0;
  forEach(team, [&](const Athlete& athlete) { holderCount += hasSkill(athlete, skill); });
  return holderCount;
}

// ---- Manual control ----

void clearTeamManualOperate(Team& team) {
  if (team.inManualOperating) {
    team.outputIsManualOperateEnded = true;
    team.manualOperateRemainingCoolDown = manualOperateCoolDown;
  }
  team.inManualOperating = false;
  team.manualOperateTimes = 0;
}

// ---- Statistics ----

int getPossession(const Team& team) {
  const double frames = team.stats.possession, enemyFrames = team.enemyTeam->stats.possession;
  return rounded((frames + 1) / (frames + enemyFrames + 2) * 100);
}

// Usually from 5 to 95. Clamped, because opponents can win the ball more often than the team passes it.
int getPassing(const Team& team) {
  const double passes = team.stats.passTimes;
  const double lostBalls = team.enemyTeam->stats.stealTimes + team.enemyTeam->stats.interceptTimes;
  return rounded(num::clamp((passes - lostBalls + 1) / (passes + 1) * 90 + 5, 0, 100));
}

}  // namespace emulator
