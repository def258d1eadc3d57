// Adds and removes items in a club's account.
#include <algorithm>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/Currencies.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/GameServer.h"
#include "trial/ItemIds.h"
#include "trial/TrialClub.h"
#include "trial/medals/Medals.h"

namespace club {
namespace {

constexpr struct {
  const char *reward, *account, *id;
} countedItems[] = {{"item", "item", "id"},
                    {"eqs", "equips", "eid"},
                    {"equipPiece", "equipPieces", "pid"},
                    {"redPacket", "redPacket", "id"},
                    {"cardPiece", "cardPiece", "cid"},
                    {"pasterPiece", "pasterPiece", "type"}};

Value giveExp(const Value& info, double gainedExp) {
  double exp = info["exp"].num() + gainedExp, energy = 0;
  int level = info["lvl"].toint();
  for (;; ++level) {
    const Value next = tables().row("PlayerLevel", level + 1);
    if (!next.isRecord() || exp < next["playerExp"].num()) break;
    exp -= next["playerExp"].num();
    energy += next["lvUpEnergy"].num();
  }
  info.set("lvl", level);
  info.set("exp", exp);
  info.add("sp", energy);
  return {{"exp", exp}, {"lvl", level}, {"sp", info["sp"]}, {"addExp", gainedExp}, {"addSp", energy}};
}

Value giveCountedItem(const Value& stock, const char* idKey, const Value& entry) {
  const auto& records = stock.elements();
  const auto found = std::ranges::find(records, entry["id"].text(),
                                       [&](const Value& record) { return record[idKey].text(); });
  const Value record = found != records.end() ? *found : Value({{idKey, entry["id"]}, {"num", 0}});
  if (found == records.end()) stock.push(record);
  record.add("num", entry["num"].num());
  return Value::joinDisjointRecords(record, {{"add", entry["num"]}});
}

Value newSticker(const TrialClub& club, const Value& ptcid) {
  const Value row = tables().row("Paster", ptcid);
  return {{"ptid", allocateItemId(club, stickerStorageKeys)},
          {"ptcid", ptcid},
          {"type", row["type"]},
          {"num", 1},
          {"skillLv", row["skillLv"]}};
}

Value newMedal(const TrialClub& club, const Value& medalId) {
  const Value medal = {{"pmid", allocateItemId(club, medalStorageKeys)}, {"medalId", medalId}, {"broken", 0}};
  recalculateMedal(medal);
  return medal;
}

template <class Create>
Value createEach(const Value& entries, Create create) {
  const Value items = Value::list();
  for (const Value& entry : entries.items())
    for (int i = 0; i < std::max(1, entry["num"].toint()); ++i) items.push(create(entry).clone());
  return items;
}

void giveAmounts(const TrialClub& club, const Value& contents, const Value& gifts) {
  const Value earned = club.modeState("earned");  // for honours
  if (contents.has("exp")) gifts.set("exp", giveExp(club.info, contents["exp"].num()));
  for (const auto& [key, amount] : contents.entries()) {
    if (amount.isList() || amount.isRecord() || key == "exp") continue;
    earned.add(key, amount.num());
    if (key == "bagLimit")
      club.player.add("cardBagExtend", amount.num());
    else
      club.info.add(key, amount.num());
  }
}

void giveCountedItems(const TrialClub& club, const Value& contents, const Value& gifts) {
  for (const auto& [reward, account, idKey] : countedItems) {
    if (!contents.has(reward)) continue;
    gifts.set(reward, Value::list());
    for (const Value& entry : contents[reward].items())
      gifts[reward].push(giveCountedItem(club.player[account], idKey, entry));
  }
  // The bag shows a red dot after the player has received an item that he can open.
  for (const Value& entry : contents["item"].items())
    if (tables()["Item"][entry["id"].text()]["usage"].num() == 1) club.modeState("bag").set("news", 1);
}

double squadLimitOf(const TrialClub& club) {
  return tables().row("PlayerLevel", club.info["lvl"])["cardNumber"].num() +
         club.player["cardBagExtend"].num();
}

// A single free place is enough for any number of new footballers.
void requireSquadSpace(const TrialClub& club) {
  constexpr int canGrow = 1, cannotGrow = 2;
  const std::string offerId = std::to_string(squadLimitOfferId);
  const Value offerRow = tables()["Mall"][offerId];
  const double cardCount = static_cast<double>(club.player["cards"].size()), squadLimit = squadLimitOf(club);
  if (cardCount < squadLimit) return;
  const bool isOnSale = club.modeState("mall")[offerId]["cnt"].num() < offerRow["timesLimit"].num(),
             isEnough = cardCount < squadLimit + offerRow["bagLimit"].num();
  throw Refused{
      "Your squad is full.", squadFullErrorCode, {{"cardFull", isOnSale && isEnough ? canGrow : cannotGrow}}};
}

void giveSingleItems(const TrialClub& club, const Value& contents, const Value& gifts) {
  const Value stickers = club.player["paster"], medals = club.player["medal"];
  if (contents.has("card"))
    gifts.set("card", createEach(contents["card"], [&](const Value& entry) {
                return club.card(entry["id"].text(), {.lvl = std::max(1, entry["lvl"].toint()),
                                                      .upgrade = entry["upgrade"].toint()});
              }));
  if (contents.has("paster"))
    gifts.set("paster", createEach(contents["paster"], [&](const Value& entry) {
                const Value sticker = newSticker(club, entry["id"]);
                stickers.push(sticker);
                return sticker;
              }));
  if (contents.has("medal"))
    gifts.set("medal", createEach(contents["medal"], [&](const Value& entry) {
                const Value medal = newMedal(club, entry["id"]);
                medals.set(medal["pmid"].text(), medal);
                return Value::joinDisjointRecords(medal, {{"add", 1}});
              }));
}

// ---- Payments ----

Value takeCounted(const Value& stock, const char* idKey, const Value& id, int count) {
  for (const Value& record : stock.items()) {
    const double remaining = record["num"].num() - count;
    if (record[idKey].text() != id.text() || remaining < 0 || count < 1) continue;
    record.set("num", remaining);
    return {{idKey, id}, {"num", remaining}};
  }
  throw Refused{"You don't have enough of these."};
}

void requireSellable(const Value& card) {
  if (static_cast<uint64_t>(card["lock"].num()) & LockType::notForSaleMask)
    throw Refused{"Unlock this player or take him out of the line-up first."};
  if (!canGiveAway(card["medals"].size(), card["paster"].size()))
    throw Refused{"This player is wearing badges or stickers. Take them off first."};
}

Value takeFrom(const Value& items, const char* idKey, const Value& id) {
  for (size_t i = 0; i < items.size(); ++i)
    if (items[i][idKey] == id) return items.take(i);
  return {};
}

Value takeSingle(const Value& player, std::string_view kind, const Value& id) {
  const Value item = kind == "medal"  ? player["medal"].take(id.text())
                     : kind == "card" ? takeFrom(player["cards"], "pcid", id)
                                      : takeFrom(player["paster"], "ptid", id);
  if (item.isAbsent()) throw Refused{"You no longer own this."};
  if (kind == "card") requireSellable(item);  // a refusal undoes the removal
  return item;
}

void addItem(const Value& items, const Value& item) {
  const auto kindOf = [](const Value& entry) {
    const Value kind = entry.clone();
    kind.take("num");
    return kind;
  };
  const auto countOf = [](const Value& entry) { return std::max(1.0, entry["num"].num()); };
  for (const Value& existing : items.items())
    if (kindOf(existing) == kindOf(item)) {
      existing.set("num", countOf(existing) + countOf(item));
      return;
    }
  items.push(item.clone());  // a copy, because the item may belong to a table
}

}  // namespace

void addReward(const Value& total, const Value& reward) {
  for (const auto& [kind, value] : reward.entries())
    if (!value.isList())
      total.add(kind, value.num());
    else
      for (const Value& item : value.items()) addItem(total.ensureListAt(kind), item);
}

Value TrialClub::give(const Value& contents) const {
  if (contents["card"].size() > 0) requireSquadSpace(*this);
  return giveEvenIfSquadFull(contents);
}

Value TrialClub::giveEvenIfSquadFull(const Value& contents) const {
  const Value gifts = contents.clone();
  giveAmounts(*this, contents, gifts);
  giveCountedItems(*this, contents, gifts);
  giveSingleItems(*this, contents, gifts);
  return gifts;
}

Value TrialClub::requireCard(const Value& pcid) const {
  for (const Value& card : player["cards"].items())
    if (card["pcid"].text() == pcid.text()) return card;
  throw Refused{"This player isn't in your club."};
}

void TrialClub::requireBalance(const char* currency, double amount) const {
  if (info[currency].num() < amount || amount < 0)
    throw Refused{std::string("You don't have enough ") + currencyName(currency) + '.'};
}

Value TrialClub::invest(const char* currency, double amount) const {
  requireBalance(currency, amount);
  const double remaining = info[currency].num() - amount;
  info.set(currency, remaining);
  return {{"type", currency}, {"num", amount}, {"cost", amount}, {"curr_num", remaining}};
}

Value TrialClub::pay(const char* currency, double amount) const {
  const Value cost = invest(currency, amount), totalSpent = modeState("spent");
  totalSpent.add(currency, amount);
  return cost;
}

Value TrialClub::take(const char* kind, const Value& id, int count) const {
  for (const auto& [reward, account, idKey] : countedItems)
    if (std::string_view(reward) == kind) return takeCounted(player[account], idKey, id, count);
  return takeSingle(player, kind, id);
}

}  // namespace club
