#include "emulator/Initializer.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "emulator/formations/Formation.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/team/Tactics.h"

namespace emulator {
namespace {

constexpr double maxAbility = 1e6, maxBonus = 1000, maxSkillLevel = 100;
constexpr int maxGoals = 1000, maxNumber = 1'000'000'000;
constexpr std::size_t maxRecordSize = 1 << 20;
constexpr std::size_t maxOperationCount = 10'000;

// The story match against this opponent has a fixed seed, so that players can share advice on it.
constexpr std::string_view fixedQuestOpponent = "Portofosco";
constexpr std::int64_t fixedQuestSeed = 20417;

// ---- Small readers ----

Vec2 readPoint(const JsonField& field) {
  constexpr double maxCoordinate = 1e4;
  return {field["x"].number(-maxCoordinate, maxCoordinate), field["y"].number(-maxCoordinate, maxCoordinate)};
}

// A number outside the range of roles marks a substitute.
Role readRole(const JsonField& field) {
  const int role = field.integer(-maxNumber, maxNumber);
  return role >= 1 && role <= roleCount ? static_cast<Role>(role) : Role::None;
}

CaptainAndTakers readTakers(const JsonField& field) {
  const auto read = [](const JsonField& role) { return static_cast<Role>(role.integer(0, roleCount, 0)); };
  return {.captain = read(field["captain"]),
          .cornerKicker = read(field.either("corner", "cornerKicker")),
          .penaltyKicker = read(field.either("spotKick", "penaltyKicker")),
          .freeKickShooter = read(field.either("freeKickShoot", "freeKickShooter")),
          .freeKickPasser = read(field.either("freeKickPass", "freeKickPasser"))};
}

WingInstructions readWings(const JsonField& field) {
  if (!field) return {};
  return {.left = field["left"].integer(0, 2, 0), .right = field["right"].integer(0, 2, 0)};
}

std::array<int, 2> readGoals(const JsonField& player, const JsonField& opponent) {
  return {player.integer(0, maxGoals, 0), opponent.integer(0, maxGoals, 0)};
}

template <class Read>
auto readOptional(const JsonField& field, Read read) {
  return field ? std::optional(read(field)) : std::nullopt;
}

// ---- Athletes ----

void readAbilities(AthleteRecord& athlete, const JsonField& field) {
  for (std::size_t i = 0; i < abilityCount; ++i) {
    const JsonField ability = field[abilityNames[i]];
    const bool hasBonus = ability.isRecord();
    const double value = (hasBonus ? ability["value"] : ability).number(0, maxAbility, 0);
    athlete.abilities.*allAbilities[i] = std::max(value, minAbility);
    if (hasBonus) athlete.bonus.*allAbilities[i] = ability["bonus"].number(-1, maxBonus, 0);
  }
}

// Levels in `skills` replace those in `feature`.
void readSkills(AthleteRecord& athlete, const JsonField& record) {
  std::map<SkillId, double> levels;
  for (const std::string_view source : {"feature", "skills"}) {
    for (const auto& [id, level] : record[source].entriesOrEmpty()) {
      const auto skill = findSkill(id);
      if (skill) levels[*skill] = level.number(-maxSkillLevel, maxSkillLevel);
    }
  }
  for (const auto& [id, level] : levels) {
    if (level > 0) athlete.skills.push_back({id, level});
  }
}

AthleteRecord readAthlete(const JsonField& field) {
  AthleteRecord athlete;
  if (field["name"]) athlete.name = field["name"].text();
  athlete.id = readOptional(field["id"], [](const JsonField& id) { return id.integer(0, maxNumber); });
  athlete.role = readRole(field["role"]);
  readAbilities(athlete, field["abilities"]);
  for (const JsonField& role : field["adeptRole"].itemsOrEmpty())
    athlete.trainedRoleBits |= 1u << role.integer(1, roleCount);
  if (const JsonField foot = field["foot"]) {
    if (foot.text() != "L" && foot.text() != "R") foot.refuse("must be \"L\" or \"R\"");
    athlete.foot = foot.text()[0];
  }
  readSkills(athlete, field);
  return athlete;
}

// ---- Sides ----

std::size_t readPositionCode(const std::string& code, const JsonField& field) {
  const auto found = std::find(positionCodes.begin(), positionCodes.end(), code);
  if (found == positionCodes.end()) field.refuse("is no position");
  return static_cast<std::size_t>(found - positionCodes.begin());
}

StaffBonus readStaff(const JsonField& coach, const JsonField& trainer) {
  StaffBonus staff;
  for (const auto& [code, bonus] : coach.entriesOrEmpty()) {
    Abilities& abilities = staff.coach[readPositionCode(code, bonus)];
    for (std::size_t i = 0; i < abilityCount; ++i) {
      abilities.*allAbilities[i] = bonus[abilityNames[i]].number(-1, maxBonus, 0);
    }
  }
  for (const auto& [code, bonus] : trainer.entriesOrEmpty()) {
    staff.trainer[readPositionCode(code, bonus)] = bonus.number(-1, maxBonus);
  }
  return staff;
}

// A team's initial tactics may lack `attackRhythm`, but the user's changes must be complete.
Tactics readTactics(const JsonField& field, bool needsRhythm) {
  const auto readLevel = [&](std::string_view name) { return field[name].integer(1, tacticLevelCount); };
  return {.attackEmphasis = readLevel("attackEmphasis"),
          .attackEmphasisDetail = field["attackEmphasisDetail"].integer(0, 3, 0),
          .attackMentality = readLevel("attackMentality"),
          .defenseMentality = readLevel("defenseMentality"),
          .passTactic = readLevel("passTactic"),
          .attackRhythm = needsRhythm || field["attackRhythm"] ? readLevel("attackRhythm") : 3,
          .sideTactic = readWings(field["sideTactic"]),
          .sideGuardTactic = readWings(field["sideGuardTactic"]),
          .sideMidFieldTactic = readWings(field["sideMidFieldTactic"])};
}

TeamRecord readTeam(const JsonField& field) {
  TeamRecord team;
  if (field["name"]) team.name = field["name"].text();
  if (const JsonField role = field["role"]) {
    if (role.text() != "Attack" && role.text() != "Defend") role.refuse("must be \"Attack\" or \"Defend\"");
    team.role = role.text() == "Attack" ? TeamRole::Attack : TeamRole::Defend;
  }
  if (const JsonField pitchEnd = field["field"]) {
    if (pitchEnd.text() != "north" && pitchEnd.text() != "south")
      pitchEnd.refuse("must be \"north\" or \"south\"");
    team.sign = pitchEnd.text() == "north" ? 1 : -1;
  }
  team.formation = field["formation"].integer(1, formationCount);
  team.takers = readTakers(field);
  if (field["tactics"]) team.tactics = readTactics(field["tactics"], false);
  for (const JsonField& athlete : field["athletes"].items()) team.athletes.push_back(readAthlete(athlete));
  team.staff = readStaff(field["coachBonus"], field["trainerBonus"]);
  for (const JsonField& talent : field["coachSkill"].itemsOrEmpty())
    team.coachSkill.push_back(talent.integer(0, maxNumber));
  team.power = readOptional(field["power"], [](const JsonField& power) { return power.number(0, 1e12); });
  return team;
}

// ---- The match ----

QuestCondition readQuest(const JsonField& field) {
  QuestCondition quest;
  if (!field) return quest;
  const auto readGoalCount = [](const JsonField& value) { return value.integer(-maxGoals, maxGoals); };
  if (field["beginScore"]) {
    const auto score = field["beginScore"].items();
    if (score.size() == 2) quest.beginScore = readGoals(score[0], score[1]);
  }
  quest.beginTime =
      readOptional(field["beginTime"], [](const JsonField& minute) { return minute.number(0, 120); });
  quest.winGap = readOptional(field["winGap"], readGoalCount);
  quest.loseGap = readOptional(field["loseGap"], readGoalCount);
  quest.winGoal = readOptional(field["winGoal"], readGoalCount);
  quest.loseGoal = readOptional(field["loseGoal"], readGoalCount);
  return quest;
}

// A double can't hold every integer above 2^53.
std::int64_t readSeed(const JsonField& field) {
  constexpr double maxExactInteger = 9007199254740992;
  return static_cast<std::int64_t>(std::fmod(field.number(-1e20, 1e20), maxExactInteger));
}

MatchOptions readBaseInfo(const JsonField& field) {
  MatchOptions info;
  info.randSeed = readSeed(field["randSeed"]);
  info.matchTime = field["matchTime"].integer(-maxNumber, maxNumber, 0);
  info.allowManualOperation = field["allowManualOperation"].integer(-maxNumber, maxNumber, 1) != 0;
  if (const JsonField firstLeg = field["preRace"])
    info.preRace = readGoals(firstLeg["player"], firstLeg["opponent"]);
  info.home = readOptional(field["home"], [](const JsonField& home) { return home.integer(0, 2); });
  info.questCondition = readQuest(field["questCondition"]);
  const JsonField weather = field["weatherTech"], weatherLevel = field["weatherTechLvl"];
  const JsonField grass = field["grassTech"], grassLevel = field["grassTechLvl"];
  if (weather && weatherLevel && grass && grassLevel) {
    info.technology = WeatherAndGrass{.weather = weather.text(),
                                      .grass = grass.text(),
                                      .weatherLevel = weatherLevel.integer(0, 10),
                                      .grassLevel = grassLevel.integer(0, 10)};
  }
  info.isReplay = field["isReplay"].boolean(false);
  return info;
}

bool isFixedQuest(const JsonField& record) {
  return record["baseInfo"]["matchType"].is("quest") && record["opponent"]["npcID"].is(fixedQuestOpponent);
}

// ---- Operations ----

bool isLineUpOf(int formationId, std::vector<Role> roles) {
  std::erase(roles, Role::None);
  return hasSameRoles(formation(formationId), roles);
}

LineUpChange readLineUp(const JsonField& field) {
  LineUpChange change;
  change.formation = field["formation"].integer(1, formationCount);
  for (const JsonField& role : field["roles"].items()) change.roles.push_back(readRole(role));
  if (!isLineUpOf(change.formation, change.roles)) {
    field["roles"].refuse("must hold the eleven of formation " + std::to_string(change.formation));
  }
  change.takers = readTakers(field);
  return change;
}

AimedShot readShot(const JsonField& field) {
  return {.target = readPoint(field["target"]),
          .targetHeight = field["targetH"].number(0, 100),
          .control = readPoint(field["control"]),
          .duration = field["duration"].number(0, 60),
          .isHigh = field["isHigh"].boolean(false)};
}

ManualChoice readManual(const JsonField& field) {
  const auto readNumber = [](const JsonField& value) { return value.integer(0, 22); };
  return {.type = static_cast<ManualOperateType>(field["type"].integer(0, 3)),
          .targetOnfieldId = readOptional(field["targetOnfieldId"], readNumber),
          .directionIndex = readOptional(field["directionIndex"], readNumber)};
}

Operation readOperation(const JsonField& field) {
  Operation operation;
  operation.tactics =
      readOptional(field["tactics"], [](const JsonField& tactics) { return readTactics(tactics, true); });
  if (field["formation"] && field["roles"]) operation.lineUp = readLineUp(field);
  operation.shoot = readOptional(field["shoot"], readShot);
  operation.manual = readOptional(field["manual"], readManual);
  return operation;
}

int readFrame(const std::string& key, const JsonField& operation) {
  int frame = 0;
  const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), frame);
  if (error != std::errc() || end != key.data() + key.size())
    operation.refuse("must stand under a frame number");
  return frame;
}

}  // namespace

void check(const TeamRecord& team, std::string_view path) {
  const auto refuse = [&](const std::string& reason) { throw InvalidInput(std::string(path) + reason); };
  if (team.formation < 1 || team.formation > formationCount) refuse(".formation: there is no such formation");
  if (team.athletes.size() > maxSquadSize) refuse(".athletes: more than " + std::to_string(maxSquadSize));
  std::vector<Role> roles;
  for (const AthleteRecord& athlete : team.athletes) {
    if (athlete.role != Role::None) roles.push_back(athlete.role);
    for (const SkillRecord& skill : athlete.skills) {
      if (skill.level < 1 || skill.level > maxSkillLevel) {
        refuse(".athletes.skills." + std::string(skillIdText(skill.id)) + ": wrong level");
      }
    }
  }
  if (!hasSameRoles(formation(team.formation), roles)) {
    refuse(".athletes: the roles on the pitch must be the eleven of formation " +
           std::to_string(team.formation));
  }
}

Initializer parseInitializer(std::string_view json) {
  if (json.size() > maxRecordSize) throw InvalidInput("longer than any match's record");
  const JsonValue value = parseJson(json);
  const JsonField record(value);
  Initializer initializer;
  initializer.baseInfo = readBaseInfo(record["baseInfo"]);
  if (isFixedQuest(record)) initializer.baseInfo.randSeed = fixedQuestSeed;
  initializer.player = readTeam(record["player"]);
  initializer.opponent = readTeam(record["opponent"]);
  const auto operations = record["ops"].entriesOrEmpty();
  if (operations.size() > maxOperationCount) record["ops"].refuse("more than a match has frames");
  for (const auto& [frame, operation] : operations)
    initializer.ops[readFrame(frame, operation)] = readOperation(operation);
  return initializer;
}

Operation parseOperation(std::string_view json) {
  const JsonValue value = parseJson(json);
  return readOperation(JsonField(value));
}

}  // namespace emulator
