// The captain, and who takes free kicks, penalties and corners: what each role asks for.
#pragma once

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

}  // namespace club::team
