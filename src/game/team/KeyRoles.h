// The captain, and who takes free kicks, penalties and corners.
#pragma once

#include <optional>
#include <string_view>

#include "game/card/SkillItemModel.h"

namespace club::team {

struct KeyRole {
  const char* field;    // of a line-up: the holder's `pcid`, or 0
  const char* skill;    // who has it is as good at this as at what he does best
  const char* ability;  // of all others; a captain needs none
};
inline constexpr KeyRole captain = {"captain", "F01", nullptr};
inline constexpr KeyRole keyRoles[] = {captain,
                                       {"freeKickShoot", "F02", "shoot"},
                                       {"freeKickPass", "F02", "pass"},
                                       {"spotKick", "F03", "shoot"},
                                       {"corner", "F04", "pass"}};

std::optional<SkillItemModel> openSkill(const CardModel& card, const char* sid);

struct Talent {
  std::string_view ability;
  double value;
};
Talent talentFor(const KeyRole& role, const CardModel& card);  // of any role but the captain's

// Who should hold the roles of a line-up, as a record of their fields. Holders who still start may stay.
Value chooseKeyPlayers(const Value& team, bool keepHolders);

}  // namespace club::team
