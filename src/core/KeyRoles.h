#pragma once

namespace club::team {

struct KeyRole {
  // Name of the line-up field for this role. The field contains a footballer's `pcid`, or 0 for nobody.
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
