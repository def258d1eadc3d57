// The captain and the set-piece takers of a line-up
#pragma once

namespace club::team {

struct KeyRole {
  const char *field, *matchField;  // names in a line-up and during a match
  const char* skill;
  const char* ability;  // null for the captain
};
inline constexpr KeyRole captain = {"captain", "captain", "F01", nullptr};
inline constexpr KeyRole keyRoles[] = {captain,
                                       {"freeKickShoot", "freeKickShooter", "F02", "shoot"},
                                       {"freeKickPass", "freeKickPasser", "F02", "pass"},
                                       {"spotKick", "penaltyKicker", "F03", "shoot"},
                                       {"corner", "cornerKicker", "F04", "pass"}};

}  // namespace club::team
