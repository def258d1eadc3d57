// A believable club of any manager level, made from the game's own tables: what the server answers at login.
//
//   SampleAccount club(20);
//   club.info.set("d", 500);
//   const Value star = club.card("Ardoisier4", {.lvl = 30, .upgrade = 3});  // its record, to change at will
//   club.serve(server);                                                     // the login and all behind it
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

  Value reply() const { return player.clone(); }
  void serve(GameServer& server) const;  // what changes later shows at the next login
};

}  // namespace club
