// A believable club of any manager level, made from the game's own tables: what the server answers at login.
//
//   TrialClub club(20);
//   club.info.set("d", 500);
//   const Value star = club.card("Ardoisier4", {.lvl = 30});  // its record, to change at will
//   club.serve(server);                                       // the login and all behind it
//
// The same club answers the features' requests: what the player wins or buys is in it, and paid.
//
//   const Value cost = club.pay("d", 50), gift = club.give({{"m", 100}});
//
// The club has kept up with the story: its eleven and the seven on the bench are as good as the level asks
// for, and the eleven with whom it began are still there: the same as every new player's, or others of their
// kind.
#pragma once

#include <functional>
#include <string>

#include "core/Goods.h"
#include "libs/Value.h"
#include "trial/SampleCard.h"

namespace club {

class GameServer;

// A handle: copies are the same club.
class TrialClub {
 public:
  explicit TrialClub(int managerLevel = 20, int seed = 0);  // each seed but 0 has players of its own
  explicit TrialClub(const Value& state);                   // as it was

  const Value state;   // all that the server remembers of the club, whatever the mode
  const Value player;  // in it, the answer to `player`, to change at will
  const Value info;    // the profile in that

  // A mode's own part of the state. What isn't there yet comes from `initial`.
  Value modeState(const char* mode, const Value& initial = Value::record()) const;

  // What time it is for the club, in seconds since 1970: the server tells it with every answer. Modes ask
  // nowhere else.
  double now() const;

  Value card(const std::string& cid, const CardGrowth& grown = {}) const;  // one more, outside the line-up

  // A reward as the game's tables tell it, such as {{"d", 50}, {"item", goods(1001, 5)}}. Answers what a reply tells of
  // it: for goods the new totals.
  Value give(const Value& contents) const;

  Value ownCard(const Value& pcid) const;  // its record; refuses if the club has no such card
  Value players() const;                   // who plays here: the card of each by `cid`, the better one of two
  Value allSignedPlayers() const;          // whoever has played here, by `cid`

  // These refuse what the club doesn't have. The first takes nothing, as what it's about is paid later; the others
  // answer the `cost` of a reply.
  void requireAmount(const char* currency, double amount) const;
  Value pay(const char* currency, double amount) const;
  // Goods by the names of rewards. Of counted ones it answers how many are left: {{"id", 1001}, {"num", 2}}.
  // A card, a sticker or a medal is gone, and its record comes back. A card stays that is locked, stands in a line-up,
  // or wears something that would be lost.
  Value take(const char* kind, const Value& id, int count = 1) const;

  Value reply() const;  // as it is said
  // What changes later shows at the next login. After each answer that has changed something, `changed` is
  // told.
  void serve(GameServer& server, std::function<void()> changed = {}) const;
};

// Rewards as the tables tell them: the first grows by the second.
void addReward(const Value& total, const Value& reward);

}  // namespace club
