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
constexpr Range operator/(Range range, double divisor) {
  return {range.first / divisor, range.last / divisor};
}

// The event that ends a buff. `BallLost`: the athlete no longer has the ball. `BallLeft`: nobody has the ball.
// `Gone`: the athlete has left the pitch.
enum class EndEvent : std::uint8_t {
  // clang-format off
  NextUpdate, BallLost, BallLeft, Shot, ShotOrDefending, Attacking, Defending, DefendingOrCasterGone,
  Never, Gone, CasterGone, NoCaptain, NotLeading, NotLagging,
  Minute30, Minute90,
  // clang-format on
};

// Persistent buffs continue after half-time.
constexpr bool isPersistent(EndEvent endEvent) {
  return endEvent >= EndEvent::Never && endEvent <= EndEvent::NotLagging;
}

enum class Effect : std::uint8_t {
  Marker,       // no effect by itself; other rules check whether the athlete has the buff
  Share,        // changes every ability by a fraction of its base value
  Support,      // like `Share`, but the fraction depends on one of the caster's abilities
  Raise,        // raises one ability by a multiple of one of the caster's abilities
  RaiseBest,    // like `Replace`, but keeps earlier bonuses
  Replace,      // sets one ability to a multiple of the athlete's best base ability
  Unblockable,  // after certain passes, the athlete's shot can't be blocked
};

struct BuffRow {
  BuffKind kind = BuffKind::buff;
  Effect effect = Effect::Marker;
  EndEvent endEvent = EndEvent::NextUpdate;
  Range share{};
  double Abilities::* raisedAbility = nullptr;
  double Abilities::* sourceAbility = nullptr;
  std::uint64_t precedingPassSkills = 0;
};

struct SkillRow {
  SkillId id;
  // For example "A01". The letter is the skill's family: A defence, B dribbling, C passing, D shooting,
  // E goalkeeping, F captain and set pieces, G team, M mind.
  std::string_view idText;
  std::string_view name;
  double probability = 0;  // 0 if the skill fires without a random draw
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

constexpr double valueAtLevel(Range range, double level) {
  return range.first + (range.last - range.first) / 99 * (level - 1);
}

inline double probability(SkillId skill) { return skillRow(skill).probability; }
inline double factor(const Skill& skill) { return valueAtLevel(skillRow(skill.id).factor, skill.level); }
inline double addRatio(const Skill& skill) {
  return valueAtLevel(buffRow(skill.id, BuffKind::buff).share, skill.level);
}

// Tight marking can't disable the skills of the families F and M.
constexpr bool canBeDisabledByMarking(SkillId skill) {
  return !(skill >= SkillId::TeamLeader && skill <= SkillId::KnifeGuard) && skill < SkillId::SelfConfidence;
}

}  // namespace emulator
