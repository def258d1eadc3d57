// An athlete's skills, and the buffs that change his abilities
#pragma once

#include <cstdint>
#include <optional>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Time.h"
#include "emulator/state/Abilities.h"
#include "emulator/state/SkillId.h"

namespace emulator {

struct Athlete;
struct BuffRow;

struct Skill {
  SkillId id = SkillId::None;
  bool isDisabled = false;
  float level = 0;  // 1 to 100
};

// Distinguishes the buffs of skills that give several.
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
  std::uint32_t id = 0;
  SkillId skill = SkillId::None;
  TalentId talent = TalentId::None;  // set instead of `skill` if a coach's talent gave the buff
  SkillId disabledSkill = SkillId::None;
  bool isOver = false;
  int startFrame = -1, endFrame = -1;
  Time remainingTime = -1;
  const BuffRow* row = nullptr;  // null if `talent` is set
  double strength = 0;           // its meaning depends on the row's `effect`
  Athlete* caster = nullptr;     // null if `talent` is set
};

struct SkillState {
  FixedVec<Skill, skillCount> skills{};
  FixedVec<Buff, 40> buffs{};  // oldest first

  // Sets with one bit for each skill
  std::uint64_t heldSkills = 0, availableSkills = 0, activeBuffSkills = 0;

  Abilities init{};
  Abilities bonus{};
  double initialAbilitySum = 0, highestInitialAbility = 0;
  mutable std::optional<EffectiveAbilities> effectiveAbilities{};  // absent if outdated

  bool isEntryModifierExecuted = false;
  std::optional<Time> captainEnterFieldTime{};
  bool hasUsedMetronome = false;
  std::optional<Time> perpetualMotionStartedAt{};
  int perpetualMotionCount = 0;
  double emotionalBonusRatio = 0;
  SkillId disabledOpponentSkill = SkillId::None;
};

constexpr std::uint64_t bit(SkillId id) { return std::uint64_t{1} << static_cast<int>(id); }

}  // namespace emulator
