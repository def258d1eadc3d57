// The home of a believable club, on a server that answers as a test asks.
#pragma once

#include <gmock/gmock.h>

#include "features/home/Home.h"
#include "game/account/Account.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {

struct HomeScreen : testing::Test {
  GameServer server;
  Player c;
  SampleAccount account;

  explicit HomeScreen(int managerLevel = 20, HostOptions options = {})
      : c(with(server, std::move(options))), account(managerLevel) {
    c.host().texts.use(english());
  }
  void open() {
    takeAccount(account.reply());
    c.open(Home);
    c.frames(3);
  }
  Value sent(std::string_view path) const {  // the last time
    Value body;
    for (const ServerRequest& each : server.received)
      if (each.path == path) body = each.body();
    return body;
  }
  int asked(std::string_view path) const {
    return static_cast<int>(std::ranges::count(server.received, path, &ServerRequest::path));
  }

 private:
  static HostOptions with(GameServer& server, HostOptions options) {
    const HostOptions own = server.options();
    options.network = own.network;
    options.addresses = own.addresses;
    return options;
  }
};

}  // namespace club
