// Finds the best captain and set-piece takers.
#pragma once

#include <optional>
#include <string_view>

#include "game/card/SkillItemModel.h"
#include "rules/KeyRoles.h"

namespace club::team {

std::optional<SkillItemModel> findUnlockedSkill(const CardModel& card, const char* sid);

struct RoleRating {
  std::string_view ability;
  double value;
};
RoleRating roleRating(const KeyRole& role, const CardModel& card);

// Returns the `pcid` of the best starter for each key role, as in {"captain": 1234}. If `keepsCurrent` is
// true, the current captain and takers keep their roles while they are starters.
Value bestCaptainAndTakers(const Value& team, bool keepsCurrent);

}  // namespace club::team
