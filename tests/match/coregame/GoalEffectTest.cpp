#include <gtest/gtest.h>

#include "match/coregame/GoalEffect.h"
#include "support/Client.h"

namespace club::match {

TEST(GoalEffect, DisappearsAfterItsAnimationOrWhenDismissed) {
  Client c;
  const auto first = c.open<GoalEffect>(), second = c.open<GoalEffect>();
  c.seconds(1);
  send(Match_DestroyGoal);
  c.frames();
  EXPECT_TRUE(first->isDestroyed() && second->isDestroyed());

  const auto third = c.open<GoalEffect>();
  c.seconds(2.5);
  EXPECT_FALSE(third->isDestroyed());
  c.seconds(1);
  EXPECT_TRUE(third->isDestroyed());
}

}  // namespace club::match
