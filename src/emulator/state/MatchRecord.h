// The input to the match simulator: both teams, the rules, and the user's operations
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Role.h"
#include "emulator/state/Abilities.h"
#include "emulator/state/Enumerations.h"
#include "emulator/state/SkillId.h"

namespace emulator {

// The abilities' JSON keys, in the order of `allAbilities`
inline constexpr std::array<std::string_view, abilityCount> abilityNames{
    "dribble",     "pass",         "shoot",      "steal",     "intercept",
    "goalkeeping", "anticipation", "commanding", "composure", "launching"};

// ---- A side ----

// 0 means no instruction.
struct WingInstructions {
  int left = 0;
  int right = 0;
};

// Most settings are levels from 1 to 5, and 3 is neutral.
struct Tactics {
  int attackEmphasis = 3;               // where to attack, from the wings (1) to the centre (5)
  int attackEmphasisDetail = 2;         // attacking wing: 0 none, 1 left, 2 both, 3 right
  int attackMentality = 3;              // how far up the pitch the team stands while attacking
  int defenseMentality = 3;             // how far up the pitch the team stands while defending
  int passTactic = 3;                   // from short ground passes (1) to long high passes (5)
  int attackRhythm = 3;                 // from patient (1) to direct (5)
  WingInstructions sideTactic;          // the wide forward goes to the corner (1) or cuts inside (2)
  WingInstructions sideGuardTactic;     // the full-back runs forward (1) or keeps formation (2)
  WingInstructions sideMidFieldTactic;  // the wide midfielder runs forward (1) or keeps formation (2)
};

struct CaptainAndTakers {
  Role captain = Role::None;
  Role cornerKicker = Role::None;
  Role penaltyKicker = Role::None;
  Role freeKickShooter = Role::None;
  Role freeKickPasser = Role::None;
};

// Bonuses from the club's staff for each position, as fractions of an athlete's abilities
struct StaffBonus {
  std::array<Abilities, positionCodes.size()> coach{};  // for each ability
  std::array<double, positionCodes.size()> trainer{};   // for all abilities
};

struct SkillRecord {
  SkillId id = SkillId::None;
  double level = 0;
};

struct AthleteRecord {
  std::string name;  // for logs
  std::optional<int> id{};
  Role role = Role::None;
  Abilities abilities{};
  Abilities bonus{};                  // as fractions of his abilities
  std::uint32_t trainedRoleBits = 0;  // bit n is set if he is trained for role n; 0 means all roles
  char foot = 0;                      // 'L' or 'R', 0 for either
  std::vector<SkillRecord> skills{};  // ordered by skill id
};

inline constexpr std::size_t maxSquadSize = 18;

struct TeamRecord {
  std::string name{};
  TeamRole role = TeamRole::Attack;
  int sign = 1;  // the goal that the team defends: 1 north, -1 south
  int formation = 0;
  CaptainAndTakers takers{};
  Tactics tactics{};
  std::vector<AthleteRecord> athletes{};  // in the same order as `LineUpChange::roles`
  StaffBonus staff{};
  std::vector<int> coachSkill{};  // numbers of the coach's talents
  std::optional<double> power{};
};

// ---- The match ----

struct QuestCondition {
  std::optional<std::array<int, 2>> beginScore{};  // player, opponent
  std::optional<double> beginTime{};               // match minutes
  // Any of these ends the match. Both gaps are the player's goals minus the opponent's.
  std::optional<int> winGap{}, loseGap{};
  std::optional<int> winGoal{}, loseGoal{};
};

struct WeatherAndGrass {
  std::string weather{}, grass{};
  int weatherLevel = 0, grassLevel = 0;
};

struct MatchOptions {
  std::int64_t randSeed = 0;
  // The rule for a draw. 0 and 3: a shoot-out. 1: extra time and a shoot-out. 2: the match ends.
  // 4: extra time. 5: like 1, for the second leg of a tie.
  int matchTime = 0;
  bool allowManualOperation = true;
  std::optional<std::array<int, 2>> preRace{};  // goals of the first leg: player, opponent
  std::optional<int> home{};                    // the home side: 0 opponent, 1 player, 2 neither
  QuestCondition questCondition{};
  std::optional<WeatherAndGrass> technology{};
  bool isReplay = false;
};

// ---- The user's operations ----

struct LineUpChange {
  int formation = 0;
  std::vector<Role> roles{};
  CaptainAndTakers takers{};  // Role::None keeps the current taker
};

struct AimedShot {
  Vec2 target{};
  double targetHeight = 0;  // m
  Vec2 control{};           // bends the ball's path
  double duration = 0;      // s
  bool isHigh = false;
};

struct ManualChoice {
  ManualOperateType type = ManualOperateType::Auto;
  std::optional<int> targetOnfieldId{};
  std::optional<int> directionIndex{};  // index of an offered dribble
};

struct Operation {
  std::optional<Tactics> tactics{};
  std::optional<LineUpChange> lineUp{};
  std::optional<AimedShot> shoot{};
  std::optional<ManualChoice> manual{};
};

struct Initializer {
  MatchOptions baseInfo{};
  TeamRecord player{}, opponent{};
  std::map<int, Operation> ops{};  // key: `Match::frameCount`
};

}  // namespace emulator
