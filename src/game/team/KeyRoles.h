// Who should be captain, and take free kicks, penalties and corners.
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
Talent talentFor(const KeyRole& role, const CardModel& card);  // of any role but the captain's

// Who should hold the roles of a line-up, as a record of their fields. Holders who still start may stay.
Value bestKeyPlayers(const Value& team, bool keepsCurrent);

}  // namespace club::team
