// The first letter of a skill's id names its family. Only the families that matter here have a name.
#pragma once

#include <string_view>

namespace club::match {

enum class SkillFamily : char { Dribbling = 'B', Passing = 'C', Shooting = 'D', Goalkeeping = 'E' };

inline SkillFamily familyOf(std::string_view skillId) { return static_cast<SkillFamily>(skillId.front()); }

}  // namespace club::match
