// The captain and the takers of free kicks, penalties and corners: what each role requires.
#pragma once

namespace club::team {

struct KeyRole {
  const char* field;    // field of a line-up with the footballer's `pcid`, or 0
  const char* skill;    // takers with this skill use their best ability; captains are compared by its level
  const char* ability;  // the ability that counts without the skill; null for the captain
};
inline constexpr KeyRole captain = {"captain", "F01", nullptr};
inline constexpr KeyRole keyRoles[] = {captain,
                                       {"freeKickShoot", "F02", "shoot"},
                                       {"freeKickPass", "F02", "pass"},
                                       {"spotKick", "F03", "shoot"},
                                       {"corner", "F04", "pass"}};

}  // namespace club::team
