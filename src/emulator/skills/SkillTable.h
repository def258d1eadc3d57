// The table of all athlete skills: how often they fire, how strong they are, and which buffs they give
#pragma once

#include <optional>
#include <string_view>

#include "emulator/libs/FixedVec.h"
#include "emulator/state/Buff.h"

namespace emulator {

// ---- A row ----

// A value that changes linearly with the skill's level, from `first` at level 1 to `last` at level 100
struct Range {
  double first = 0, last = 0;
};
constexpr Range operator-(Range range) { return {-range.first, -range.last}; }
constexpr Range operator/(Range range, double by) { return {range.first / by, range.last / by}; }

// The event that ends a buff. A new half also ends all buffs, except those whose event is in the second line.
enum class Ends : std::uint8_t {
  // clang-format off
  NextUpdate, BallLost, BallLeft, Shot, ShotOrDefending, Attacking, Defending, DefendingOrCasterGone,
  Never, Gone, CasterGone, NoCaptain, NotLeading, NotLagging,
  Minute30, Minute90,
  // clang-format on
};
constexpr bool isPersistent(Ends ends) { return ends >= Ends::Never && ends <= Ends::NotLagging; }

enum class Effect : std::uint8_t {
  Marker,   // no effect by itself; other rules check whether the athlete has the buff
  Share,    // changes every ability by a fraction of its base value
  Support,  // like `Share`, but the fraction depends on one of the caster's abilities
  Raise,    // raises one ability by a multiple of one of the caster's abilities
  // Replaces the base value of one ability with a multiple of the carrier's highest base value. Other bonuses
  // still count.
  RaiseBest,
  Replace,      // sets one ability to a multiple of the carrier's highest base value
  Unblockable,  // nobody can block a shot that follows one of the passes in `after`
};

struct BuffRow {
  BuffKind kind = BuffKind::buff;
  Effect effect = Effect::Marker;
  Ends ends = Ends::NextUpdate;
  Range share{};
  double Abilities::* raised = nullptr;
  double Abilities::* source = nullptr;
  std::uint64_t after = 0;
};

struct SkillRow {
  SkillId id;
  // For example "A01". The letter is the skill's family: A defence, B dribbling, C passing, D shooting,
  // E goalkeeping, F set pieces, G team, M mind.
  std::string_view idText;
  std::string_view name;
  double probability = 0;
  Range factor{};
  FixedVec<BuffRow, 3> buffs{};
};

const SkillRow& skillRow(SkillId skill);
const BuffRow& buffRow(SkillId skill, BuffKind kind);

// ---- Queries ----

inline std::string_view skillIdText(SkillId skill) { return skillRow(skill).idText; }  // "A01"
inline std::string_view skillName(SkillId skill) { return skillRow(skill).name; }      // "SlidingTackle"
std::optional<SkillId> findSkill(std::string_view idText);

int talentNumber(TalentId talent);  // 114
std::optional<TalentId> findTalent(int number);

constexpr double lerpLevel(double first, double second, double level) {
  return first + (second - first) / 99 * (level - 1);
}
constexpr double valueAtLevel(Range range, double level) { return lerpLevel(range.first, range.last, level); }

inline double probability(SkillId skill) { return skillRow(skill).probability; }
inline double factor(const Skill& skill) { return valueAtLevel(skillRow(skill.id).factor, skill.level); }
inline double addRatio(const Skill& skill) {
  return valueAtLevel(buffRow(skill.id, BuffKind::buff).share, skill.level);
}

// Tight marking can't disable set-piece skills (F) or mental skills (M).
constexpr bool canBeDisabledByMarking(SkillId skill) {
  return !(skill >= SkillId::TeamLeader && skill <= SkillId::KnifeGuard) && skill < SkillId::SelfConfidence;
}

}  // namespace emulator
