// All skills as a table: their ids, chances, values by level and the buffs they give.
#pragma once

#include <optional>
#include <string_view>

#include "emulator/libs/SmallVec.h"
#include "emulator/state/Buff.h"

namespace emulator {

// ---- A row ----

// A value at level 1 and at level 100, with a straight line between them.
struct Range {
  double first = 0, last = 0;
};
constexpr Range operator-(Range range) { return {-range.first, -range.last}; }
constexpr Range operator/(Range range, double by) { return {range.first / by, range.last / by}; }

// When a buff ends. Those in the second line survive the kick-offs that start a half.
enum class Ends : std::uint8_t {
  // clang-format off
  NextUpdate, BallLost, BallLeft, Shot, ShotOrDefending, Attacking, Defending, DefendingOrCasterGone,
  Never, Gone, CasterGone, NoCaptain, NotLeading, NotLagging,
  Minute30, Minute90,
  // clang-format on
};
constexpr bool isPersistent(Ends ends) { return ends >= Ends::Never && ends <= Ends::NotLagging; }

enum class Effect : std::uint8_t {
  Marker,     // none of its own: others ask whether he has the buff
  Share,      // all abilities grow by a share of their base values
  Support,    // the same; the share is `factor` times an ability of the caster's, of all that the carrier has
  Raise,      // one ability grows by `factor` times an ability of the caster's
  RaiseBest,  // one ability is `factor` times the carrier's best base value, with what he has gained so far
  Replace,    // one ability is just that
  Unblockable,  // nobody blocks the shot, when it comes after one of the passes named
};

struct BuffRow {
  BuffKind kind = BuffKind::buff;
  Effect effect = Effect::Marker;
  Ends ends = Ends::NextUpdate;
  Range share{};
  double Abilities::* raised = nullptr;
  double Abilities::* source = nullptr;
  std::uint64_t after = 0;  // passes, one bit a skill
};

struct SkillRow {
  SkillId id;
  std::string_view idText;  // the letter is its family: defence, dribbling, passing, shooting, goalkeeping,
                            // set pieces, whole team, mind
  std::string_view name;
  double probability = 0;  // with which it fires where its trigger draws
  Range factor{};          // the strength that formulas multiply with abilities
  SmallVec<BuffRow, 3> buffs{};
};

const SkillRow& skillRow(SkillId skill);
const BuffRow& buffRow(SkillId skill, BuffKind kind);  // throws std::out_of_range for a kind it doesn't give

// ---- Questions ----

inline std::string_view skillIdText(SkillId skill) { return skillRow(skill).idText; }  // "A01"
inline std::string_view skillName(SkillId skill) { return skillRow(skill).name; }      // "SlidingTackle"
std::optional<SkillId> findSkill(std::string_view idText);

int talentNumber(TalentId talent);  // 114
std::optional<TalentId> findTalent(int number);

constexpr double lerpLevel(double first, double second, double level) {
  return first + (second - first) / 99 * (level - 1);
}
constexpr double atLevel(Range range, double level) { return lerpLevel(range.first, range.last, level); }

inline double probability(SkillId skill) { return skillRow(skill).probability; }
inline double factor(const Skill& skill) { return atLevel(skillRow(skill.id).factor, skill.level); }
// The share of all abilities that its buff adds; what its cast reports.
inline double addRatio(const Skill& skill) {
  return atLevel(buffRow(skill.id, BuffKind::buff).share, skill.level);
}

// Marking can't disable the skills of captains, set pieces and the mind.
constexpr bool canBeMarked(SkillId skill) {
  return !(skill >= SkillId::TeamLeader && skill <= SkillId::KnifeGuard) && skill < SkillId::SelfConfidence;
}

}  // namespace emulator
