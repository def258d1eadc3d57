// A believable club on the trial server, played as its manager would. Most tests of screens begin here:
//
//   struct ShopTest : ClubTest {
//     ShopTest() : ClubTest({.level = 20}) { open(Shop, "item"); }
//   };
//
//   TEST_F(ShopTest, ...) {
//     tap("goods/3/btnBuy");  // once it can be touched, and until all that follows has happened
//     EXPECT_EQ(diamonds(), 50);
//   }
#pragma once

#include <gmock/gmock.h>

#include <algorithm>

#include "game/account/Account.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Currency.h"
#include "game/team/LineUps.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/Today.h"
#include "trial/TrialClub.h"

namespace club {

struct ClubOptions {
  int level = 20;  // of the manager
  int seed = 0;    // each has other players
  HostOptions host = {};
  bool answers = true;  // the server, as the club's would; else only what the test tells it to
};

struct ClubTest : testing::Test {
  GameServer server;
  Player c;
  TrialClub club;

  explicit ClubTest(ClubOptions options = {})
      : c(server.options(std::move(options.host))), club(options.level, options.seed) {
    c.host().texts.use(english());
    if (options.answers) club.serve(server);
    takeAccount(club.reply());
  }

  template <class Where, class... Given>
  void open(const Where& screen, Given&&... given) {
    c.open(screen, std::forward<Given>(given)...);
    waitUntilIdle();
  }
  void tap(std::string_view name) { c.tap(name); }
  void waitUntilIdle() { c.waitUntilIdle(); }
  // The account as a new login would bring it
  void logInAgain() { takeAccount(club.reply()); }

  // What he has, and sees
  double balance(const char* currency) const {
    const double shown = balanceOf(currency);
    EXPECT_EQ(shown, club.info[currency].num()) << currency;
    return shown;
  }
  double money() const { return balance("m"); }
  double diamonds() const { return balance("d"); }

  Value lastRequest(std::string_view path) const {  // the last time
    Value body;
    for (const ServerRequest& each : server.received)
      if (each.path == path) body = each.body();
    return body;
  }
  int requestCount(std::string_view path) const {
    return static_cast<int>(std::ranges::count(server.received, path, &ServerRequest::path));
  }
};

}  // namespace club
