// A manager who may join a guild; `joinGuild` (trial/Guilds.h) puts him into one.
#pragma once

#include "support/ClubTest.h"

namespace club::guild {

struct GuildTest : ClubTest {
  GuildTest() : ClubTest({.level = 40}) {}

  template <class Way, class... Given>
  void visit(const Way& way, Given&&... given) {
    go(way, std::forward<Given>(given)...);
    waitUntilIdle();
  }
};

}  // namespace club::guild
