// A guild that earned no doubled days in wars has no `war` in its `extraReward`.
#include "features/guild/Pages.h"
#include "support/ClubTest.h"

namespace club::guild {
namespace {

struct ChallengeWithoutBonusTest : ClubTest {
  ChallengeWithoutBonusTest() : ClubTest({.level = 40}) {}
};

TEST_F(ChallengeWithoutBonusTest, ItsStagesCanBeEntered) {
  server.on(
      "guild/challengeInfo",
      {.val = {{"list", Value::list({{{"qid", "G2"}, {"diff", 2}, {"count", 1}, {"recommandDiff", 2}}})},
               {"extraReward", {{"vip", 0}}},
               {"today", 3}}});
  open(GuildChallenge);
  c.seconds(1);
  EXPECT_FALSE(c.shown("stage1/btnEntry")) << c.tree();
  EXPECT_FALSE(c.shown("stage2/double"));
  tap("stage2/btnEntry");
  EXPECT_TRUE(c.shown("btnStart")) << c.tree();
}

}  // namespace
}  // namespace club::guild
