// The table of all athlete skills: how often they fire, how strong they are, and which buffs they give
#pragma once

#include <optional>
#include <string_view>

#include "emulator/libs/FixedVec.h"
#include "emulator/state/Buff.h"

namespace emulator {

// ---- A row ----

// A value that changes linearly from level 1 to level 100
struct Range {
  double first = 0, last = 0;
};
constexpr Range operator-(Range range) { return {-range.first, -range.last}; }
constexpr Range operator/(Range range, double by) { return {range.first / by, range.last / by}; }

// The event that ends a buff. Only buffs with an event in the second line survive the start of a new half.
enum class Ends : std::uint8_t {
  // clang-format off
  NextUpdate, BallLost, BallLeft, Shot, ShotOrDefending, Attacking, Defending, DefendingOrCasterGone,
  Never, Gone, CasterGone, NoCaptain, NotLeading, NotLagging,
  Minute30, Minute90,
  // clang-format on
};
constexpr bool isPersistent(Ends ends) { return ends >= Ends::Never && ends <= Ends::NotLagging; }

enum class Effect : std::uint8_t {
  Marker,  // no effect by itself; other rules check whether the athlete has the buff
  Share,   // adds a fraction of the base value to every ability
  // Like `Share`, but the fraction is `factor` times one of the caster's abilities, divided by the sum of the
  // carrier's abilities.
  Support,
  Raise,  // adds `factor` times one of the caster's abilities to one ability
  // Replaces the base value of one ability with `factor` times the carrier's best base value, and keeps other
  // bonuses.
  RaiseBest,
  Replace,      // sets one ability to `factor` times the carrier's best base value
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
  // The letter is the skill's family: A defence, B dribbling, C passing, D shooting, E goalkeeping, F set
  // pieces, G team, M mind.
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

// Tight marking can't disable skills in the families F and M.
constexpr bool canBeDisabledByMarking(SkillId skill) {
  return !(skill >= SkillId::TeamLeader && skill <= SkillId::KnifeGuard) && skill < SkillId::SelfConfidence;
}

}  // namespace emulator
