// Measures how skills, coach talents, weather and grass affect matches.
//   skill-effects [MATCHES [LEVEL [ID]]]   by default 400 matches per effect, and skill level 30
//
// "goals 1.20 -> 1.40 +2.5" means 1.2 goals without the effect, 1.4 with it, and a change of 2.5 standard
// errors.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Runs.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

using namespace emulator;

namespace {

using enum SkillId;

constexpr int usualMatches = 400, usualLevel = 30, shootOutAfterDraw = 3;
constexpr double highestLevel = 100;

// ---- Values of the player's side ----

using Figure = double (*)(const Team&);

double goalDifference(const Team& team) { return team.score - team.enemyTeam->score; }
double distance(const Team& team) { return std::abs(goalDifference(team)); }
double goals(const Team& team) { return team.score; }
double conceded(const Team& team) { return team.enemyTeam->score; }
double ballsWon(const Team& team) { return team.stats.stealTimes + team.stats.interceptTimes; }
double steals(const Team& team) { return team.stats.stealTimes; }
double intercepts(const Team& team) { return team.stats.interceptTimes; }
double ballsLost(const Team& team) { return team.enemyTeam->stats.stealTimes; }
double passesLost(const Team& team) { return team.enemyTeam->stats.interceptTimes; }
double foulsSuffered(const Team& team) { return team.enemyTeam->stats.foulTimes; }
double cornersConceded(const Team& team) { return team.enemyTeam->stats.cornerTimes; }
double shootOutGoals(const Team& team) { return team.shootOutScore; }
double shootOutConceded(const Team& team) { return team.enemyTeam->shootOutScore; }

struct Expectation {
  const char* label;
  Figure figure;
  int direction;
};

constexpr Expectation moreGoals{"goals", goals, 1}, fewerGoals{"goals", goals, -1},
    fewerConceded{"conceded", conceded, -1}, moreSteals{"steals", steals, 1},
    moreIntercepts{"intercepts", intercepts, 1};

// ---- The skills, and their conditions ----

struct SkillCase {
  SkillId skill;
  Expectation expectation;
  SkillId partner = None;
  SkillId opponentsSkill = None;
};

// clang-format off
constexpr SkillCase skillCases[] = {
    {SlidingTackle, moreSteals},
    {Gamesmanship, fewerConceded},
    {Poacher, {"balls won", ballsWon, 1}},
    {AccurateAnticipation, moreIntercepts},
    {FlakTower, moreIntercepts},
    {Block, fewerConceded},
    {Catenaccio, fewerConceded},
    {TightMark, fewerConceded, None, FoxInTheBox},
    {BreakThrough, {"balls lost", ballsLost, -1}},
    {Diving, {"fouls suffered", foulsSuffered, 1}},
    {Metronome, moreGoals},
    {ThroughBall, moreGoals},
    {OverHeadBall, moreGoals},
    {CrossLow, moreGoals},
    {CorePlayMaker, {"passes lost", passesLost, -1}},
    {CalmShoot, moreGoals},
    {FoxInTheBox, moreGoals, ThroughBall},
    {PowerfulHeader, moreGoals},
    {VolleyShoot, moreGoals, OverHeadBall},
    {ImpactWave, moreGoals},
    {TigerShoot, moreGoals},
    {HeavyGunner, moreGoals},
    {ZeroError, fewerConceded, None, FoxInTheBox},
    {GodReaction, fewerConceded, None, PowerfulHeader},
    {LegendaryGoalkeeper, fewerConceded, None, VolleyShoot},
    {DefenseCommandor, fewerConceded},
    {Handing, {"corners conceded", cornersConceded, -1}},
    {AirDominator, moreIntercepts, None, OverHeadBall},
    {PenaltyKickKiller, {"shoot-out conceded", shootOutConceded, -1}},
    {OrganizeWall, fewerConceded, None, Diving},
    {PuntKick, moreGoals},
    {HighQualityGkPass, fewerConceded},
    {PenaltyBoxSignalFireTurret, fewerConceded},
    {TeamLeader, moreGoals},
    {FreeKickMaster, moreGoals, Diving},
    {PenaltyKickMaster, {"shoot-out goals", shootOutGoals, 1}},
    {CornerKickMaster, moreGoals},
    {Popeye, moreGoals},
    {KnifeGuard, moreGoals, CornerKickMaster},
    {PerpetualMotionMachine, moreGoals},
    {ChargeTrumpet, moreGoals},
    {FightTogether, fewerConceded},
    {SelfConfidence, moreGoals},
    {SoulFluctuation, moreGoals},
    {PlaceKickTalent, moreGoals, Diving},
    {TopAssister, moreGoals},
    {Battery, moreGoals, HeavyGunner},
    {DefendTactics, moreGoals},
    {ToughGetGoing, moreGoals},
    {RationalSteal, moreSteals},
    {RationalIntercept, moreIntercepts},
    {PatronSaint, fewerConceded},
    {Leadership, fewerConceded},
    {Frustration, moreGoals},
    {SpurWithLongAccumulation, moreGoals},
    {Emotional, moreGoals, ChargeTrumpet},
    {AdaptionMaster, moreGoals},
    {LeaderMaster, moreGoals},
    {LaggerMaster, moreGoals},
    {StrikeFirst, moreGoals},
    {DesperateFight, moreGoals},
};
// clang-format on
static_assert(std::size(skillCases) == skillCount);

// ---- Cases ----

struct Case {
  std::string name;
  Expectation expectation;
  // Each match is played twice: `before` prepares both runs, and `change` adds the effect to one of them.
  std::function<void(Initializer&)> before, change;
  SkillId skill = None;
  TalentId talent = TalentId::None;
};

bool isForGoalkeepers(SkillId skill) { return skillIdText(skill)[0] == 'E' || skill == PatronSaint; }

void teach(TeamRecord& team, SkillId skill, double level) {
  if (skill == None) return;
  // Medal skills have lower levels than other skills.
  if (skill >= SelfConfidence) level = std::max(level / 10, 1.0);
  for (AthleteRecord& athlete : team.athletes) {
    if ((athlete.role == Role::Goalkeeper) != isForGoalkeepers(skill)) continue;
    const auto place = std::find_if(athlete.skills.begin(), athlete.skills.end(),
                                    [&](const SkillRecord& known) { return known.id > skill; });
    athlete.skills.insert(place, {skill, level});
  }
}

void playAwayOn(Initializer& match, const char* grass) {
  match.baseInfo.home = 0;
  match.baseInfo.technology = {.weather = "SunShine", .grass = grass, .weatherLevel = 0, .grassLevel = 10};
}

Case caseOf(const SkillCase& row, double level) {
  return {.name = std::string(skillIdText(row.skill)) + " " + std::string(skillName(row.skill)),
          .expectation = row.expectation,
          .before =
              [=](Initializer& match) {
                teach(match.player, row.partner, level);
                teach(match.opponent, row.opponentsSkill, level);
                if (row.skill == AdaptionMaster) playAwayOn(match, "Mixed");
              },
          .change = [=](Initializer& match) { teach(match.player, row.skill, level); },
          .skill = row.skill};
}

Case caseOf(TalentId talent, Expectation expectation) {
  const int number = talentNumber(talent);
  return {.name = std::to_string(number),
          .expectation = expectation,
          .before = [](Initializer&) {},
          .change = [=](Initializer& match) { match.player.coachSkill = {number}; },
          .talent = talent};
}

Case weatherCase(const char* weather, std::vector<SkillId> skills) {
  return {.name = weather,
          .expectation = fewerGoals,
          .before =
              [=](Initializer& match) {
                for (const SkillId skill : skills) teach(match.player, skill, 10);
              },
          .change =
              [=](Initializer& match) {
                match.baseInfo.technology = {
                    .weather = weather, .grass = "Common", .weatherLevel = 10, .grassLevel = 0};
              }};
}

Case grassCase(const char* grass, Expectation expectation) {
  return {.name = grass,
          .expectation = expectation,
          .before = [](Initializer&) {},
          .change = [=](Initializer& match) { playAwayOn(match, grass); }};
}

std::vector<Case> allCases(double level) {
  std::vector<Case> cases;
  for (const SkillCase& row : skillCases) cases.push_back(caseOf(row, level));
  for (int i = 0; i < talentCount; ++i) {
    const auto talent = static_cast<TalentId>(i);
    cases.push_back(caseOf(talent, talent == TalentId::DrawTalent     ? Expectation{"distance", distance, -1}
                                   : talent == TalentId::BarrelTalent ? fewerConceded
                                                                      : moreGoals));
  }
  cases.push_back(weatherCase("Rain", {BreakThrough, CorePlayMaker, CalmShoot}));
  cases.push_back(weatherCase("Snow", {Diving, FreeKickMaster, PenaltyKickMaster}));
  cases.push_back(weatherCase("Wind", {ImpactWave, TigerShoot, HeavyGunner}));
  cases.push_back(weatherCase("Fog", {ThroughBall, FoxInTheBox}));
  cases.push_back(weatherCase("Sand", {OverHeadBall, VolleyShoot}));
  cases.push_back(weatherCase("Heat", {CrossLow, PowerfulHeader}));
  cases.push_back(grassCase("Mixed", fewerGoals));
  cases.push_back(grassCase("NatureShort", {"balls lost", ballsLost, 1}));
  cases.push_back(grassCase("NatureLong", {"passes lost", passesLost, 1}));
  cases.push_back(grassCase("ArtificialShort", {"steals", steals, -1}));
  cases.push_back(grassCase("ArtificialLong", {"intercepts", intercepts, -1}));
  return cases;
}

// ---- Matches ----

struct Activity {
  double casts = 0, buffs = 0, buffFrames = 0;
  std::uint32_t lastBuff = 0;
};

struct Result {
  Activity activity;
  double difference = 0, figure = 0;
};

void watch(const Match& match, const Case& wanted, Activity& activity) {
  activity.casts += wanted.talent != TalentId::None && match.playerTeam.lastCoachSkillId == wanted.talent;
  for (const Team* team : {&match.playerTeam, &match.opponentTeam}) {
    for (const Athlete* athlete : team->athletes) {
      for (const SkillCast& cast : athlete->outputs.skills) activity.casts += cast.id == wanted.skill;
      for (const Buff& buff : athlete->skill.buffs) {
        if (buff.skill != wanted.skill || buff.talent != wanted.talent) continue;
        activity.buffs += buff.id > activity.lastBuff;
        activity.buffFrames += !buff.isOver;
      }
    }
  }
  activity.lastBuff = match.buffId;
}

Result play(const Case& wanted, std::int64_t seed, bool with) {
  Initializer initializer = exampleInitializer(seed);
  initializer.baseInfo.matchTime = shootOutAfterDraw;
  wanted.before(initializer);
  if (with) wanted.change(initializer);
  const auto match = makeMatch(initializer);
  Result result;
  while (match->state != MatchState::GameOver) {
    nextKeyFrame(*match);
    watch(*match, wanted, result.activity);
  }
  const Team& team = match->playerTeam;
  result.difference = goalDifference(team);
  result.figure = wanted.expectation.figure(team);
  return result;
}

class Comparison {
 public:
  void add(double without, double with) {
    const double change = with - without;
    without_ += without, with_ += with, sum_ += change, squares_ += change * change, ++count_;
  }
  double without() const { return without_ / count_; }
  double with() const { return with_ / count_; }
  double errors() const {
    const double mean = sum_ / count_, variance = squares_ / count_ - mean * mean;
    return variance > 0 ? mean / std::sqrt(variance / count_) : 0;
  }

 private:
  double without_ = 0, with_ = 0, sum_ = 0, squares_ = 0;
  int count_ = 0;
};

void compare(const Case& wanted, int matches) {
  Activity activity;
  Comparison difference, figure;
  const auto run = [&](int i) { return std::pair(play(wanted, i + 1, false), play(wanted, i + 1, true)); };
  runInParallel(matches, run, [&](int, const std::pair<Result, Result>& results) {
    const auto& [without, with] = results;
    activity.casts += with.activity.casts;
    activity.buffs += with.activity.buffs;
    activity.buffFrames += with.activity.buffFrames;
    difference.add(without.difference, with.difference);
    figure.add(without.figure, with.figure);
  });
  const double errors = figure.errors() * wanted.expectation.direction;
  std::printf(
      "%-31s%6.1f casts %6.1f buffs %6.1f s | difference %5.2f -> %5.2f %+6.1f | %s %.2f -> %.2f %+.1f%s\n",
      wanted.name.c_str(), activity.casts / matches, activity.buffs / matches,
      activity.buffs > 0 ? activity.buffFrames / activity.buffs / 10 : 0, difference.without(),
      difference.with(), difference.errors(), wanted.expectation.label, figure.without(), figure.with(),
      figure.errors(),
      errors < -2  ? "  WRONG DIRECTION"
      : errors < 2 ? "  ?"
                   : "");
  std::fflush(stdout);
}

}  // namespace

int main(int argc, char** argv) {
  const int matches = matchCountArgument(argc, argv, usualMatches);
  const auto level = numberArgument<double>(argc, argv, 2, usualLevel, 1);
  const std::string_view only = argc > 3 ? argv[3] : "";
  std::vector<Case> cases = allCases(std::min(level, highestLevel));
  std::erase_if(cases, [&](const Case& one) { return !one.name.starts_with(only); });
  if (cases.empty() || level > highestLevel) {
    std::fprintf(stderr, "usage: skill-effects [MATCHES [LEVEL [ID]]]\n");
    return 2;
  }
  for (const Case& one : cases) compare(one, matches);
}
