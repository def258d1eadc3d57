// Chooses the captain and the takers of free kicks, penalties and corners.
#pragma once

#include <optional>
#include <string_view>

#include "core/KeyRoles.h"
#include "game/card/SkillItemModel.h"

namespace club::team {

std::optional<SkillItemModel> unlockedSkill(const CardModel& card, const char* sid);

struct RoleRating {
  std::string_view ability;
  double value;
};
// Returns the ability by which a card is rated for a set piece.
RoleRating roleRating(const KeyRole& role, const CardModel& card);

// Returns the best starter for each role: {role's field: pcid}. With `keepsCurrent`, key players keep their
// roles while they are in the starting eleven.
Value bestKeyPlayers(const Value& team, bool keepsCurrent);

}  // namespace club::team
