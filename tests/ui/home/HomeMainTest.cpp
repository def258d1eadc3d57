/*
 * Opens the home scene as the first one for a sample account and checks that going back is refused
 * and leaves it in place.
 */
#include <gtest/gtest.h>

#include "support/Player.h"
#include "trial/GameServer.h"
#include "trial/SampleAccount.h"
#include "ui/account/Account.h"
#include "ui/home/Home.h"

namespace club {
namespace {

struct HomeScreen : testing::Test {
  GameServer server;
  Player c{server.options()};
  SampleAccount account{20};

  void open() {
    takeAccount(account.reply());
    c.open(Home);
  }
};

TEST_F(HomeScreen, NothingLiesBehindIt) {
  open();
  EXPECT_FALSE(c.back());
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

}  // namespace
}  // namespace club
