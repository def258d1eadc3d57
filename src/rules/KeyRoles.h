// The captain and the set-piece takers of a line-up
#pragma once

namespace club::team {

struct KeyRole {
  // A line-up's record stores the footballer's `pcid` under this name.
  const char* field;
  const char* skill;
  const char* ability;  // null for the captain
};
inline constexpr KeyRole captain = {"captain", "F01", nullptr};
inline constexpr KeyRole keyRoles[] = {captain,
                                       {"freeKickShoot", "F02", "shoot"},
                                       {"freeKickPass", "F02", "pass"},
                                       {"spotKick", "F03", "shoot"},
                                       {"corner", "F04", "pass"}};

}  // namespace club::team
