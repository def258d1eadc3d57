// What can be had so many times a day, or once. The client counts as well, but a phone may be late, or lie: the server gives
// no more, and then takes nothing either.
#include <gtest/gtest.h>

#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Guilds.h"

namespace club {
namespace {

struct TrialLimits : testing::Test {
  Client c;
  GameServer server;
  SampleAccount club{40};

  TrialLimits() {
    club.serve(server);
    joinGuild(club, 4, 1);
    for (const char* currency : {"d", "m", "h", "lp", "sp"}) club.info.set(currency, 1e7);
    club.info["vip"].set("lvl", 14);
    club.give({{"item", goods(2, 1000)}});
  }

  int timesGiven(const char* path, const Value& body) {
    constexpr int forEver = 50;
    for (int times = 0; times < forEver; ++times) {
      const std::string before = writeJson(club.player);
      if (ask(server, path, body).refused.empty()) continue;
      EXPECT_EQ(writeJson(club.player), before) << path;
      return times;
    }
    return forEver;
  }
};

TEST_F(TrialLimits, HoldWhateverAClientAsksFor) {
  const Value honours = ask(server, "ladder/store").val["goods"][0],
              learner = club.card("Acudim4", {.lvl = 40, .upgrade = 4});
  ask(server, "card/advance", {{"pcid", learner["pcid"]}});
  const struct {
    const char* path;
    Value body;
    int times;
  } cases[] = {
      {"card/advanceConfirm", {{"pcid", learner["pcid"]}}, 1},
      {"guild/sign", {{"id", 2}}, 1},
      {"ladder/storeBuy",
       {{"slot", honours["slot"]}, {"id", honours["id"]}, {"discount", honours["discount"]}, {"num", 1}},
       1},
      {"ladder/storeRefresh", {}, 5},
      {"league/buy", {}, 5},
      {"league/reward", {}, 0},
      {"littleGame/sweep", {{"gameID", "201"}, {"pcid", learner["pcid"]}}, 5},
      {"luckWheel/dial", {}, 15},
      {"luckWheel/refresh", {}, 10},
      {"quest/sweep", {{"qid", "Q101"}}, 20},
      {"store/vip14ShopBuy", {{"boxId", "2002"}, {"num", 1}}, 5},
      {"store/vipbag", {{"ID", 1}}, 1},
      {"transfer/refresh", {}, 3 + 26},
      {"user/buySP", {}, 16},
  };
  for (const auto& [path, body, times] : cases) EXPECT_EQ(timesGiven(path, body), times) << path;
}

}  // namespace
}  // namespace club
