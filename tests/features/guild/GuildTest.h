// A manager whose level allows guilds. `joinGuild` (trial/guild/Guilds.h) makes him a member.
#pragma once

#include "support/ClubTest.h"

namespace club::guild {

struct GuildTest : ClubTest {
  GuildTest() : ClubTest({.level = 40}) {}

  template <class Route, class... Given>
  void visit(const Route& way, Given&&... given) {
    go(way, std::forward<Given>(given)...);
    waitUntilIdle();
  }
};

}  // namespace club::guild
