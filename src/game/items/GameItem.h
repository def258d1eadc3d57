// Anything that can be won, bought or owned. A box shows it, whatever it is: see ItemBox.h.
//
//   Good::received("item", entry)                      // an entry of a reward that was given
//   Good::offered("item", {{"id", 1004}, {"num", 5}})  // of one that may be won, or of an offer
//   Good::owned("item", 1004)                          // as it lies in the bag
//   Good::amount("d", 50)                              // of a currency
//
// Screens hand goods to each other: `go(Sale, good)`, and there `Good::from(Sale.read(args))`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

struct GameItem {
  // What rewards call it, by Kinds.cpp: "eqs" is equipment, "paster" a sticker, "exchangeItem" an event's.
  // Currencies are items.
  std::string_view kind;
  Value id;          // in the game's tables
  Value record;      // the account's own, or what a reward tells of it
  Value row;         // of its table; absent for what the tables don't know
  double count = 0;  // that is meant here: won, on sale or owned

  static GameItem received(std::string_view kind, const Value& entry);
  static GameItem offered(std::string_view kind, const Value& entry);  // {id, num}
  static GameItem owned(std::string_view kind, const Value& id);       // of a sticker or medal its own id
  static GameItem amount(std::string_view currency, double count);     // by its name in rewards
  static GameItem from(const Value& handedOver);
  operator Value() const;

  bool exists() const { return row.isRecord(); }
  bool isUniversalPiece() const;  // it serves for any card
  std::string getName() const;
  std::string getFullName() const;  // of a player's fragment, too, that it is one
  std::string getDesc() const;
  int getQuality() const;
  std::string getPieceTypeName() const;  // of a piece: which grade of card it is for
  std::string getContentTip() const;     // of a box: whether all of its content comes, or one of it
  double getOwnedNum() const;            // how many the manager has now
  bool canBeUsed() const { return allows("usage"); }

  // What a box or a red packet holds, as rewards on offer: {contents, contentId}
  std::vector<Value> getItemContent() const;

 private:
  bool allows(const char* what) const { return !row.has(what) || row[what].num() != 0; }
};

// What a reward holds under one key. `received`: it was given; else it may be won.
std::vector<GameItem> itemsIn(const Value& contents, std::string_view key, bool received);

// Opens the screen that tells more about it, if there is one; from the bag it offers more to do.
bool hasDetail(const GameItem& good, bool inBag = false);
void showDetail(const GameItem& good, bool inBag = false);

}  // namespace club
