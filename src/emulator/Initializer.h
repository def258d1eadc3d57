// Everything that is given about a match: the settings, both sides, and for a replay the operations that were
// played. The host sends it as JSON text; it is read once into these records, and a record that can't be
// played is refused with a message that names the field.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "emulator/Enumerations.h"
#include "emulator/Role.h"
#include "emulator/Tactics.h"
#include "emulator/libs/Json.h"
#include "emulator/libs/Vec2.h"
#include "emulator/skills/Abilities.h"
#include "emulator/skills/SkillId.h"

namespace emulator {

// The abilities' fields, in the order of `allAbilities`.
inline constexpr std::array<std::string_view, abilityCount> abilityNames{
    "dribble",     "pass",         "shoot",      "steal",     "intercept",
    "goalkeeping", "anticipation", "commanding", "composure", "launching"};

// ---- A side ----

struct Takers {
  Role captain = Role::None;
  Role cornerKicker = Role::None;
  Role penaltyKicker = Role::None;
  Role freeKickShooter = Role::None;
  Role freeKickPasser = Role::None;
};

// Fractions that the staff adds to the abilities, by position.
struct StaffBonus {
  std::array<Abilities, positionLabels.size()> coach{};
  std::array<double, positionLabels.size()> trainer{};
};

struct SkillRecord {
  SkillId id = SkillId::None;
  double level = 0;
};

struct AthleteRecord {
  std::string name;  // for logs only
  std::optional<int> id{};
  Role role = Role::None;  // None on the bench
  Abilities abilities{};
  Abilities bonus{};                  // fractions that add to them
  std::uint32_t adeptRoles = 0;       // one bit a role, 1 << number; 0 for every role
  char foot = 0;                      // 'L' or 'R', 0 for either
  std::vector<SkillRecord> skills{};  // in the order of their ids
};

inline constexpr std::size_t maxSquad = 18;  // starters and substitutes

struct TeamRecord {
  std::string name{};
  TeamRole role = TeamRole::Attack;
  int sign = 1;  // the goal it defends: 1 the north one, -1 the south one
  int formation = 0;
  Takers takers{};
  Tactics tactics{};
  std::vector<AthleteRecord> athletes{};  // the order matters for changes of the line-up
  StaffBonus staff{};
  std::vector<int> coachSkill{};  // numbers of talents, 114 to 914
  std::optional<double> power{};
};

// ---- The match ----

// What a story quest begins with and ends at.
struct QuestCondition {
  std::optional<std::array<int, 2>> beginScore{};  // player, opponent
  std::optional<double> beginTime{};               // match minutes
  std::optional<int> winGap{}, loseGap{};          // player's goals less the opponent's
  std::optional<int> winGoal{}, loseGoal{};
};

struct GroundTechnology {
  std::string weather{}, grass{};
  int weatherLevel = 0, grassLevel = 0;
};

struct BaseInfo {
  std::int64_t randSeed = 0;
  int matchTime = 0;  // what follows a draw, 1 to 5
  bool allowManualOperation = true;
  std::optional<std::array<int, 2>> preRace{};  // goals of the previous leg: player, opponent
  std::optional<int> home{};                    // 0 the opponent, 1 the player, 2 neither
  QuestCondition questCondition{};
  std::optional<GroundTechnology> technology{};
  bool isReplay = false;
};

// ---- Operations of the user ----

struct LineUpChange {
  int formation = 0;
  std::vector<Role> roles{};  // one for each athlete of the side's record; None on the bench
  Takers takers{};            // None keeps the present one
};

struct TouchShot {
  Vec2 target{};
  double targetHeight = 0;  // m
  Vec2 control{};           // of the curve
  double duration = 0;      // s
  bool isHigh = false;
};

struct ManualChoice {
  ManualOperateType type = ManualOperateType::Auto;
  std::optional<int> targetOnfieldId{};
  std::optional<int> directionIndex{};
};

// All that was done after the same frame.
struct Operation {
  std::optional<Tactics> tactics{};
  std::optional<LineUpChange> lineUp{};
  std::optional<TouchShot> shoot{};
  std::optional<ManualChoice> manual{};
};

struct Initializer {
  BaseInfo baseInfo{};
  TeamRecord player{}, opponent{};
  std::map<int, Operation> ops{};  // by the number of frames computed before
};

// Throws InvalidInput when a side can't be fielded: its athletes' roles must be the eleven of its formation.
// Whatever made the record, the set-up of a match checks it.
void check(const TeamRecord& team, std::string_view path);

// From JSON, as the game server describes a match or as a replay was stored. Throw InvalidInput.
Initializer parseInitializer(std::string_view json);
Operation parseOperation(std::string_view json);
Tactics parseTactics(std::string_view json);

// A match between two invented clubs, for tests, developers' programs, and a host that gives no record of its
// own.
Initializer sampleInitializer(std::int64_t randSeed);

}  // namespace emulator
