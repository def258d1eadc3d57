// A grown club on the trial server, without screens. Most tests of modes use this fixture:
//
//   using LadderTest = ModeTest;
//   TEST_F(LadderTest, ...) { EXPECT_EQ(ask(server, "ladder/info").val["rank"], 16); }
#pragma once

#include <gtest/gtest.h>

#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Matches.h"
#include "trial/TrialClub.h"

namespace club {

struct ModeTest : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  ModeTest() { club.serve(server); }
  // Plays a story match with this result.
  Value play(int goals, int against, const Value& how = Value::record()) {
    club.info.set("sp", 100);
    planResult(club, goals, against);
    EXPECT_EQ(ask(server, "quest/accept", {{"qid", "Q101"}}).refusal, "");
    return ask(server, "match/match", how).val;
  }
};

}  // namespace club
