// The skills that an athlete holds and the buffs that he carries: state only.
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Time.h"
#include "emulator/state/Abilities.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct BuffRow;

struct Skill {
  SkillId id = SkillId::None;
  bool isDisabled = false;  // by an opponent's tight marking
  float level = 0;          // 1 to 100
};

// Most skills give one kind of buff; some give several.
enum class BuffKind : std::uint8_t {
  buff,
  debuff,
  afterSuccessBuff,
  selfBuff,
  passTargetBuff,
  blockBuff,
  initBuff,
  passBuff,
  shootBuff,
  chargeTrumpetBuff,
  metronomeBuff,
  fightTogetherBuff,
};

struct Buff {
  std::uint32_t id = 0;  // 1 for the first buff of the match, and so on
  SkillId skill = SkillId::None;
  TalentId talent = TalentId::None;     // instead of a skill, for the buff of a coach talent
  SkillId markedSkill = SkillId::None;  // the opponent's skill that a marking buff disabled
  bool isOver = false;                  // acts no more and is dropped in a later frame
  int startFrame = -1, endFrame = -1;   // for the host. A persistent buff ends and starts again at a kick-off
  Time remainingTime = -1;              // -1 for a buff without a time limit
  const BuffRow* row = nullptr;         // null for a talent's buff
  double strength = 0;  // the share that it adds to all abilities, or what it does to a single one
  const Athlete* caster = nullptr;  // null for a talent's buff, which the carrier's side gives
};

struct SkillState {
  SmallVec<Skill, skillCount> skills{};  // in the order of their ids
  SmallVec<Buff, 40> buffs{};            // oldest first

  // One bit a skill, so that a test that mostly fails costs one AND: any skill of the kind, one that may fire
  // now, and a buff of the kind.
  std::uint64_t held = 0, available = 0, buffed = 0;

  Abilities init{};   // the athlete's own values, before all bonuses
  Abilities bonus{};  // fractions that his record adds to them
  double initSum = 0, initMax = 0;
  mutable std::optional<EffectiveAbilities> effective{};  // none when they must be worked out again

  bool isEntryModifierExecuted = false;
  std::optional<Time> captainEnterFieldTime{};
  bool hasLaunchedMetronome = false;
  std::optional<Time> perpetualMotionStart{};
  int perpetualMotionCount = 0;
  double emotionalAddRatio = 0;
  SkillId tightMarkedSkill = SkillId::None;
};

constexpr std::uint64_t bit(SkillId id) { return std::uint64_t{1} << static_cast<int>(id); }

}  // namespace emulator
