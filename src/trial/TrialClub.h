// A realistic club of any manager level, made from the game's tables.
//
//   TrialClub club(20);
//   club.info.set("d", 500);
//   const Value star = club.card("Ardoisier4", {.lvl = 10});  // the card's record; changes affect the club
//   const Value cost = club.pay("d", 50), gift = club.give({{"m", 100}});
//   club.serve(server);                                       // answers the client's requests
#pragma once

#include <functional>
#include <string>

#include "core/ItemList.h"
#include "libs/Value.h"
#include "trial/SampleCard.h"

namespace club {

class GameServer;

// Copies refer to the same club.
class TrialClub {
 public:
  explicit TrialClub(int managerLevel = 20, int seed = 0);
  explicit TrialClub(const Value& savedState);

  const Value state;
  const Value player;  // same as `state["player"]`
  const Value info;    // same as `player["info"]`

  // The part of the state that belongs to a mode. Missing fields are copied from `initial`.
  Value modeState(const char* mode, const Value& initial = Value::record()) const;

  // In seconds since 1970. Use this instead of the computer's clock.
  double now() const;

  Value card(const std::string& cid, const CardLevels& levels = {}) const;

  // Grants a reward such as {{"d", 50}, {"item", makeItemList(1001, 5)}}.
  Value give(const Value& contents) const;  // refuses footballers if the squad is full
  Value giveEvenIfSquadFull(const Value& contents) const;

  Value requireCard(const Value& pcid) const;  // refuses cards that this club doesn't own
  Value players() const;
  Value cidsEverOwned() const;  // {cid: true}

  void requireBalance(const char* currency, double amount) const;
  Value pay(const char* currency, double amount) const;  // refuses the request if the balance is too low
  // Pays for something that the player can turn into money again, such as a bet. Events that reward spending
  // ignore these payments. Otherwise, players could earn money without risk.
  Value invest(const char* currency, double amount) const;
  // Returns the removed card, sticker or medal. For other items, returns how many are left.
  Value take(const char* kind, const Value& id, int count = 1) const;

  Value reply() const;
  // Answers the client's requests. Calls `onChange` after each request that has changed the club.
  void serve(GameServer& server, std::function<void()> onChange = {}) const;
};

void addMissingFields(const Value& record, const Value& fields);
Value takeOldest(const Value& record);  // removes the entry that was added first, and returns its value
void addReward(const Value& total, const Value& reward);

}  // namespace club
