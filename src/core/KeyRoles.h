#pragma once

namespace club::team {

struct KeyRole {
  // The line-up's field that holds the footballer's `pcid`, or 0 if nobody has the role
  const char* field;
  const char* skill;
  const char* ability;  // for rating takers who lack the skill; null for the captain
};
inline constexpr KeyRole captain = {"captain", "F01", nullptr};
inline constexpr KeyRole keyRoles[] = {captain,
                                       {"freeKickShoot", "F02", "shoot"},
                                       {"freeKickPass", "F02", "pass"},
                                       {"spotKick", "F03", "shoot"},
                                       {"corner", "F04", "pass"}};

}  // namespace club::team
