// Chooses the captain and the takers of free kicks, penalties and corners.
#pragma once

#include <optional>
#include <string_view>

#include "core/KeyRoles.h"
#include "game/card/SkillItemModel.h"

namespace club::team {

std::optional<SkillItemModel> unlockedSkill(const CardModel& card, const char* sid);

struct Talent {
  std::string_view ability;
  double value;
};
Talent talentFor(const KeyRole& role, const CardModel& card);  // for all roles except the captain

// Returns the best footballer for each role, as a record of the roles' fields. With `keepsCurrent`, key
// players keep their roles while they are in the starting eleven.
Value bestKeyPlayers(const Value& team, bool keepsCurrent);

}  // namespace club::team
