// Anything that a player can win, buy or own. `ItemBox` shows every kind of item.
//
//   GameItem::received("item", entry)                      // an entry of a reward that was given
//   GameItem::offered("item", {{"id", 1004}, {"num", 5}})  // an entry of a possible reward, or an offer
//   GameItem::owned("item", 1004)                          // an item in the bag
//   GameItem::amount("d", 50)                              // an amount of a currency
//
// Screens can pass items to each other: `go(Sale, item)` in one screen, `GameItem::from(Sale.read(args))` in
// the other.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

struct GameItem {
  // The key in rewards, as listed in Kinds.cpp: "eqs" is equipment, "paster" is a sticker, "exchangeItem" is
  // an event's item. Currencies count as items.
  std::string_view kind;
  Value id;          // id in the game's tables
  Value record;      // the account's record, or the entry of a reward
  Value row;         // row of its table; absent for unknown ids
  double count = 0;  // how many the player has won, can buy or owns

  static GameItem received(std::string_view kind, const Value& entry);
  static GameItem offered(std::string_view kind, const Value& entry);  // `entry` is {id, num}
  // For stickers and badges, `id` is the id of the player's copy, and not a catalogue id.
  static GameItem owned(std::string_view kind, const Value& id);
  static GameItem amount(std::string_view currency, double count);  // `currency` is its key in rewards
  static GameItem from(const Value& handedOver);
  operator Value() const;

  bool exists() const { return row.isRecord(); }
  bool isUniversalPiece() const;  // true if the piece works for any card
  std::string getName() const;
  std::string getFullName() const;  // for a card's piece, the name also contains "piece"
  std::string getDesc() const;
  int getQuality() const;
  std::string getPieceTypeName() const;  // quality of the cards that a piece is for
  // Describes whether the player gets all items of a box, selects an item, or gets a random item.
  std::string getContentTip() const;
  double ownedCount() const;  // how many the player has now, unlike `count`
  bool canBeUsed() const { return allows("usage"); }

  // The possible contents of a box or a red packet: {contents, contentId}
  std::vector<Value> getItemContent() const;

 private:
  bool allows(const char* what) const { return !row.has(what) || row[what].num() != 0; }
};

// Returns the items under one key of a reward. `received` is true if the player has received the reward, and
// false for an offer.
std::vector<GameItem> itemsIn(const Value& contents, std::string_view key, bool received);

// `showDetail` opens the screen with details about an item, if such a screen exists. With `inBag`, the screen
// also offers actions.
bool hasDetail(const GameItem& item, bool inBag = false);
void showDetail(const GameItem& item, bool inBag = false);

}  // namespace club
