#include "emulator/harness/VariedMatch.h"

#include <algorithm>
#include <cmath>

#include "emulator/Initializer.h"
#include "emulator/formations/Formation.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"

namespace emulator {
namespace {

constexpr double tacticsChangeChance = 0.002, lineUpChangeChance = 0.2, answerChance = 0.8;
constexpr double minStrength = 5, maxStrength = 30'000, maxStrengthRatio = 3;
constexpr const char* weathers[] = {"SunShine", "Rain", "Snow", "Wind", "Fog", "Sand", "Heat"};
constexpr const char* grasses[] = {"Common",     "Mixed",           "NatureShort",
                                   "NatureLong", "ArtificialShort", "ArtificialLong"};

template <class T, std::size_t N>
T drawOne(const T (&list)[N], Rng& rng) {
  return list[rng.integer(0, int(N) - 1)];
}

Role drawRole(const Formation& formation, Rng& rng) {
  return formation.athletes[std::size_t(rng.integer(0, 10))].role;
}

CaptainAndTakers drawTakers(const Formation& formation, Rng& rng) {
  const auto draw = [&] { return drawRole(formation, rng); };
  const Role captain = draw(), corner = draw(), penalty = draw(), shooter = draw(), passer = draw();
  return {captain, corner, penalty, shooter, passer};
}

Tactics drawTactics(Rng& rng) {
  const auto level = [&] { return rng.integer(1, tacticLevelCount); };
  const auto wings = [&] {
    const int left = rng.integer(0, 2), right = rng.integer(0, 2);
    return WingInstructions{left, right};
  };
  Tactics tactics;
  tactics.attackEmphasis = level();
  tactics.attackEmphasisDetail = rng.integer(0, 3);
  tactics.attackMentality = level();
  tactics.defenseMentality = level();
  tactics.passTactic = level();
  tactics.attackRhythm = level();
  tactics.sideTactic = wings();
  tactics.sideGuardTactic = wings();
  tactics.sideMidFieldTactic = wings();
  return tactics;
}

void drawAthlete(AthleteRecord& athlete, double strength, Rng& rng) {
  for (const auto ability : allAbilities)
    athlete.abilities.*ability = std::ceil(strength * rng.real(0.3, 1.7));
  athlete.foot = drawOne({'L', 'R', char(0)}, rng);
  std::vector<SkillId> skills;
  for (int count = rng.integer(0, 6); count > 0; --count) {
    skills.push_back(static_cast<SkillId>(rng.integer(0, skillCount - 1)));
  }
  std::sort(skills.begin(), skills.end());
  skills.erase(std::unique(skills.begin(), skills.end()), skills.end());
  athlete.skills.clear();
  for (const SkillId skill : skills) athlete.skills.push_back({skill, double(rng.integer(1, 100))});
}

void drawTeam(TeamRecord& team, double strength, Rng& rng) {
  team.formation = rng.integer(1, formationCount);
  const Formation& newFormation = formation(team.formation);
  for (std::size_t i = 0; i < team.athletes.size(); ++i) {
    team.athletes[i].role = i < newFormation.athletes.size() ? newFormation.athletes[i].role : Role::None;
    drawAthlete(team.athletes[i], strength, rng);
  }
  team.takers = drawTakers(newFormation, rng);
  team.tactics = drawTactics(rng);
  for (Abilities& coach : team.staff.coach) coach.pass = rng.integer(0, 20) * 0.01;
  for (double& trainer : team.staff.trainer) trainer = rng.integer(0, 20) * 0.01;
  if (rng.coin(0.5)) team.coachSkill = {talentNumber(static_cast<TalentId>(rng.integer(0, talentCount - 1)))};
}

LineUpChange drawLineUp(std::size_t squadSize, Rng& rng) {
  LineUpChange change;
  change.formation = rng.integer(1, formationCount);
  const Formation& newFormation = formation(change.formation);
  change.roles.assign(squadSize, Role::None);
  for (std::size_t i = 0; i < newFormation.athletes.size(); ++i)
    change.roles[i] = newFormation.athletes[i].role;
  for (std::size_t i = squadSize; i > 1; --i) {
    std::swap(change.roles[i - 1], change.roles[std::size_t(rng.integer(0, int(i) - 1))]);
  }
  change.takers = drawTakers(newFormation, rng);
  return change;
}

QuestCondition drawQuest(Rng& rng) {
  QuestCondition quest;
  const int player = rng.integer(0, 3), opponent = rng.integer(0, 3);
  quest.beginScore = {player, opponent};
  quest.beginTime = rng.integer(0, 95);
  if (rng.coin(0.5)) quest.winGap = player - opponent + rng.integer(1, 3);
  if (rng.coin(0.5)) quest.loseGoal = opponent + rng.integer(1, 2);
  return quest;
}

const Athlete* findWaitingAthlete(const Match& match, auto isWaiting) {
  for (const Athlete* athlete : match.playerTeam.athletes) {
    if (isWaiting(athlete->outputs)) return athlete;
  }
  return nullptr;
}

AimedShot drawShot(const Athlete& athlete, Rng& rng) {
  const Vec2 goal = enemyGoal(athlete);
  const double x = rng.real(-6, 6), height = rng.real(0, 4), bend = rng.real(-8, 8);
  return {.target = {x, goal.y},
          .targetHeight = height,
          .control = (athlete.position + goal) / 2 + Vec2{bend, 0},
          .duration = rng.real(0.3, 2.5),
          .isHigh = height > 1};
}

ManualChoice drawChoice(const OfferedActions& offer, Rng& rng) {
  ManualChoice choice{.type = static_cast<ManualOperateType>(rng.integer(0, 3))};
  if (!offer.passList.empty()) {
    choice.targetOnfieldId =
        offer.passList[std::size_t(rng.integer(0, int(offer.passList.size()) - 1))].onfieldId;
  }
  choice.directionIndex = rng.integer(1, 2);
  return choice;
}

}  // namespace

Operation MatchBot::nextOperation(const Match& match) {
  Operation operation;
  if (rng_.coin(tacticsChangeChance)) operation.tactics = drawTactics(rng_);
  if (match.state != MatchState::NormalPlayOn && rng_.coin(lineUpChangeChance)) {
    operation.lineUp = drawLineUp(std::size_t(match.playerTeam.squadSize), rng_);
  }
  const auto awaitsShot = [](const AthleteOutputs& outputs) { return outputs.is<output::ShootPause>(); };
  const auto awaitsChoice = [](const AthleteOutputs& outputs) { return outputs.is<output::ManualOperate>(); };
  if (const Athlete* athlete = findWaitingAthlete(match, awaitsShot); athlete && rng_.coin(answerChance)) {
    operation.shoot = drawShot(*athlete, rng_);
  }
  if (const Athlete* athlete = findWaitingAthlete(match, awaitsChoice); athlete && rng_.coin(answerChance)) {
    operation.manual = drawChoice(athlete->manual.offer, rng_);
  }
  return operation;
}

Initializer randomInitializer(std::int64_t seed) {
  Rng rng(static_cast<std::uint64_t>(seed));
  Initializer initializer = exampleInitializer(seed);
  MatchOptions& info = initializer.baseInfo;
  info.matchTime = rng.integer(1, 5);
  info.home = rng.integer(0, 2);
  if (rng.coin(0.2)) info.preRace = {rng.integer(0, 3), rng.integer(0, 3)};
  if (rng.coin(0.2)) info.questCondition = drawQuest(rng);
  if (rng.coin(0.7)) {
    info.technology = WeatherAndGrass{.weather = drawOne(weathers, rng),
                                      .grass = drawOne(grasses, rng),
                                      .weatherLevel = rng.integer(0, 10),
                                      .grassLevel = rng.integer(0, 10)};
  }

  const double strength = minStrength * std::pow(maxStrength / minStrength, rng.real());
  drawTeam(initializer.player, strength, rng);
  drawTeam(initializer.opponent, strength * rng.real(1 / maxStrengthRatio, maxStrengthRatio), rng);
  return initializer;
}

}  // namespace emulator
