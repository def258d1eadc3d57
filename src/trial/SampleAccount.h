// A believable club of any manager level, made from the game's own tables: what the server answers at login.
//
//   SampleAccount club(20);
//   club.info.set("d", 500);
//   const Value star = club.card("Ardoisier4", {.lvl = 30, .upgrade = 3});  // its record, to change at will
//   club.serve(server);                                                     // the login and all behind it
//
// The same club answers the features' requests: what the player wins or buys is in it, and paid.
//
//   server.on("mall/buy", [&](const Value& body) {
//     const Value offer = offerOf(body["ID"]);
//     return ServerAnswer{.val = {{"cost", club.pay("d", offer["price"].num())},
//                                 {"contents", club.give(offer["contents"])}}};
//   });
//
// The club has kept up with the story: its eleven and the seven on the bench are as good as the level asks
// for, and the eleven with whom everybody begins are still there.
#pragma once

#include <string>

#include "libs/Value.h"
#include "trial/SampleCard.h"

namespace club {

class GameServer;

class SampleAccount {
 public:
  explicit SampleAccount(int managerLevel = 20);

  const Value player = Value::record();  // the answer to `player`, to change at will
  const Value info;                      // the profile in it

  Value card(const std::string& cid, const Grown& grown = {});  // one more for the club, outside the line-up

  // A reward as the game's tables tell it, such as {{"d", 50}, {"item", Value::list({{{"id", 1001}, {"num",
  // 5}}})}}. Answers what a reply tells of it: for goods the new totals. A number below 0 takes things away.
  Value give(const Value& contents);
  Value pay(const char* currency, double amount);  // the `cost` of a reply

  Value reply() const { return player.clone(); }
  void serve(GameServer& server) const;  // what changes later shows at the next login
};

}  // namespace club
