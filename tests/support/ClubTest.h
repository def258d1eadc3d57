// A realistic club on the trial server. Most tests of screens use this fixture:
//
//   struct ShopTest : ClubTest {
//     ShopTest() : ClubTest({.level = 20}) { open(Shop, "item"); }
//   };
//
//   TEST_F(ShopTest, ...) {
//     tap("goods/3/btnBuy");  // waits before and after the tap until the client is idle
//     EXPECT_EQ(diamonds(), 50);
//   }
#pragma once

#include <gmock/gmock.h>

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "game/pay/Currency.h"
#include "game/team/LineUps.h"
#include "support/Account.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/Today.h"
#include "trial/TrialClub.h"

namespace club {

struct ClubOptions {
  int level = 20;  // level of the manager
  int seed = 0;    // each seed gives other footballers
  HostOptions host = {};
  bool answers = true;  // false: the server only sends the replies that the test sets
};

struct ClubTest : testing::Test {
  GameServer server;
  Player c;
  TrialClub club;

  explicit ClubTest(ClubOptions options = {})
      : c(server.options(std::move(options.host))), club(options.level, options.seed) {
    c.host().texts.setTable(english());
    if (options.answers) club.serve(server);
    applyAccount(club.reply());
  }

  template <class Where, class... Given>
  void open(const Where& screen, Given&&... given) {
    c.open(screen, std::forward<Given>(given)...);
    waitUntilIdle();
  }
  void tap(std::string_view name) { c.tap(name); }
  void waitUntilIdle() { c.waitUntilIdle(); }
  // Reloads the account as after a new login.
  void logInAgain() { applyAccount(club.reply()); }

  // The manager's account and the visible texts
  double balance(const char* currency) const {
    const double shown = balanceOf(currency);
    EXPECT_EQ(shown, club.info[currency].num()) << currency;
    return shown;
  }
  double money() const { return balance("m"); }
  double diamonds() const { return balance("d"); }

  Value lastRequest(std::string_view path) const {  // the latest request to this path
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
