// The captain and the takers of free kicks, penalties and corners: what each role requires.
#pragma once

namespace club::team {

struct KeyRole {
  const char* field;    // in a line-up: the holder's `pcid`, or 0
  const char* skill;    // with this skill, a footballer is as good in this role as in his best ability
  const char* ability;  // decides for footballers without the skill; a captain needs none
};
inline constexpr KeyRole captain = {"captain", "F01", nullptr};
inline constexpr KeyRole keyRoles[] = {captain,
                                       {"freeKickShoot", "F02", "shoot"},
                                       {"freeKickPass", "F02", "pass"},
                                       {"spotKick", "F03", "shoot"},
                                       {"corner", "F04", "pass"}};

}  // namespace club::team
