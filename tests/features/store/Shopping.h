// A manager with money in a shop, and what must hold after he has bought something: he has paid once, and the
// server says the same.
#pragma once

#include <utility>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/pay/Currency.h"
#include "support/ClubTest.h"

namespace club {

struct Shopping : ClubTest {
  explicit Shopping(HostOptions host = {}) : ClubTest({.host = std::move(host)}) {
    have("d", 1000);
    have("bkd", 500);
    server.beforeEach([this] {
      if (std::exchange(isLeaving, false)) change(Home);
    });
  }

  void have(const char* currency, double amount) {
    club.info.set(currency, amount);
    logInAgain();
  }
  void reachVip(int level) {
    club.info["vip"].set("lvl", level);
    club.info["vip"].set("d", tables()["VIP"][level]["cumDiamond"]);
    logInAgain();
  }

  // A tap that buys: the answer is lost, and he asks for it once more,
  void buyThoughLost(const char* path, std::string_view button) {
    const int before = requestCount(path);
    server.once(path, {.fault = Fault::ReplyLost});
    tap(button);
    tap("button1");
    EXPECT_EQ(requestCount(path), before + 2);
    c.errors();
  }
  // or he leaves as soon as the server is asked.
  void buyAndLeave(const char* path, std::string_view button) {
    const int before = requestCount(path);
    waitUntilIdle();
    isLeaving = true;
    c.tapNow(button);
    waitUntilIdle();
    EXPECT_EQ(requestCount(path), before + 1);
  }

  std::string placeOf(const std::string& name) {  // where he has to choose a card
    int index = 0;
    while (c.text("cards/" + std::to_string(index) + "/name") != name) ++index;
    return std::to_string(index);
  }

  void choose(const char* place, const std::string& name) {  // the first card of that name
    tap(place);
    tap("cards/" + placeOf(name) + "/btnClick");
    tap("btnConfirm");
  }

  void expectSettled() {
    for (const char* currency : {"d", "bkd", "m", "h"})
      EXPECT_EQ(balanceOf(currency), club.info[currency].num()) << currency;
    EXPECT_EQ(PlayerCardsMapModel().getCardList().size(), club.player["cards"].size());
  }

 private:
  bool isLeaving = false;
};

}  // namespace club
