// A rich manager in the store, and checks after a purchase: he has paid once, and client and server agree.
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
    server.beforeEachReply([this] {
      if (std::exchange(isLeaving_, false)) change(Home);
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

  // Buys something, loses the reply, and sends the request again.
  void buyThoughLost(const char* path, std::string_view button) {
    const int before = requestCount(path);
    server.once(path, {.fault = ConnectionFault::ReplyLost});
    tap(button);
    tap("button1");
    EXPECT_EQ(requestCount(path), before + 2);
    c.errors();
  }
  // Buys something and leaves before the reply.
  void buyAndLeave(const char* path, std::string_view button) {
    const int before = requestCount(path);
    waitUntilIdle();
    isLeaving_ = true;
    c.tapNow(button);
    waitUntilIdle();
    EXPECT_EQ(requestCount(path), before + 1);
  }

  std::string placeOf(const std::string& name) {  // finds a card on the selection screen
    int index = 0;
    while (c.text("cards/" + std::to_string(index) + "/name") != name) ++index;
    return std::to_string(index);
  }

  void choose(const char* place, const std::string& name) {  // selects the first card with this name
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
  bool isLeaving_ = false;
};

}  // namespace club
