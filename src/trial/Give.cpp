// Adds rewards to a club's account, and takes payments and used items.
#include <algorithm>

#include "core/AccountConstants.h"
#include "core/Tables.h"
#include "trial/GameServer.h"
#include "trial/ItemIds.h"
#include "trial/Medals.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

// Items that the account stores with a count: their keys in rewards and in the account, and their id field
constexpr struct {
  const char *reward, *account, *id;
} counted[] = {{"item", "item", "id"},
               {"eqs", "equips", "eid"},
               {"equipPiece", "equipPieces", "pid"},
               {"redPacket", "redPacket", "id"},
               {"cardPiece", "cardPiece", "cid"},
               {"pasterPiece", "pasterPiece", "type"}};

Value giveExp(const Value& info, double gainedExp) {
  double exp = info["exp"].num() + gainedExp, energy = 0;
  int level = info["lvl"].toint();
  for (Value next; (next = tables().row("PlayerLevel", level + 1)).isRecord(); ++level) {
    if (exp < next["playerExp"].num()) break;
    exp -= next["playerExp"].num();
    energy += next["lvUpEnergy"].num();
  }
  info.set("lvl", level);
  info.set("exp", exp);
  info.add("sp", energy);
  return {{"exp", exp}, {"lvl", level}, {"sp", info["sp"]}, {"addExp", gainedExp}, {"addSp", energy}};
}

Value giveCounted(const Value& stock, const char* id, const Value& entry) {
  const auto& records = stock.elements();
  const auto found =
      std::ranges::find(records, entry["id"].text(), [&](const Value& record) { return record[id].text(); });
  const Value record = found != records.end() ? *found : Value({{id, entry["id"]}, {"num", 0}});
  if (found == records.end()) stock.push(record);
  record.add("num", entry["num"].num());
  return Value::joined(record, {{"add", entry["num"]}});
}

Value newSticker(const TrialClub& club, const Value& ptcid) {
  const Value row = tables().row("Paster", ptcid);
  return {{"ptid", createItemId(club, stickerIdFields)},
          {"ptcid", ptcid},
          {"type", row["type"]},
          {"num", 1},
          {"skillLv", row["skillLv"]}};
}

Value newMedal(const TrialClub& club, const Value& medalId) {
  const Value medal = {{"pmid", createItemId(club, medalIdFields)}, {"medalId", medalId}, {"broken", 0}};
  recalculateMedal(medal);
  return medal;
}

template <class Make>
Value eachOf(const Value& offered, Make make) {
  const Value items = Value::list();
  for (const Value& entry : offered.items())
    for (int i = 0; i < std::max(1, entry["num"].toint()); ++i) items.push(make(entry).clone());
  return items;
}

void giveAmounts(const TrialClub& club, const Value& contents, const Value& gifts) {
  const Value earned = club.modeState("earned");  // for honours
  if (contents.has("exp")) gifts.set("exp", giveExp(club.info, contents["exp"].num()));
  for (const auto& [key, amount] : contents.entries()) {
    if (amount.isList() || amount.isRecord() || key == "exp") continue;
    const Value& holder = key == "bagLimit" ? club.player : club.info;
    earned.add(key, amount.num());
    const Value field = key == "bagLimit" ? Value("cardBagExtend") : key;
    holder.add(field, amount.num());
  }
}

void giveCountedThings(const TrialClub& club, const Value& contents, const Value& gifts) {
  for (const auto& [reward, account, id] : counted) {
    if (!contents.has(reward)) continue;
    gifts.set(reward, Value::list());
    for (const Value& entry : contents[reward].items())
      gifts[reward].push(giveCounted(club.player[account], id, entry));
  }
}

double placesOf(const TrialClub& club) {
  return tables().row("PlayerLevel", club.info["lvl"])["cardNumber"].num() +
         club.player["cardBagExtend"].num();
}

// Refuses a footballer if the squad is full. `cardFull` tells the client whether one purchase of places would
// make enough room. It may not, because some rewards ignore the squad limit.
void requireFreePlace(const TrialClub& club) {
  constexpr int canGrow = 1, cannotGrow = 2;
  const char* const offer = "4";
  const Value offerRow = tables()["Mall"][offer];
  const double players = static_cast<double>(club.player["cards"].size()), places = placesOf(club);
  if (players < places) return;
  const bool isOnSale = club.modeState("mall")[offer]["cnt"].num() < offerRow["timesLimit"].num(),
             isEnough = players < places + offerRow["bagLimit"].num();
  throw Refused{
      "Your squad is full.", squadFullErrorCode, {{"cardFull", isOnSale && isEnough ? canGrow : cannotGrow}}};
}

void giveSingleThings(const TrialClub& club, const Value& contents, const Value& gifts) {
  const Value stickers = club.player["paster"], medals = club.player["medal"];
  if (contents.has("card"))
    gifts.set("card", eachOf(contents["card"], [&](const Value& entry) {
                return club.card(entry["id"].text(), {.lvl = std::max(1, entry["lvl"].toint()),
                                                      .upgrade = entry["upgrade"].toint()});
              }));
  if (contents.has("paster"))
    gifts.set("paster", eachOf(contents["paster"], [&](const Value& entry) {
                const Value sticker = newSticker(club, entry["id"]);
                stickers.push(sticker);
                return sticker;
              }));
  if (contents.has("medal"))
    gifts.set("medal", eachOf(contents["medal"], [&](const Value& entry) {
                const Value medal = newMedal(club, entry["id"]);
                medals.set(medal["pmid"].text(), medal);
                return Value::joined(medal, {{"add", 1}});
              }));
}

// ---- Payments ----

constexpr struct {
  std::string_view id;
  const char* name;
} currencies[] = {{"d", "diamonds"},     {"bkd", "black diamonds"},   {"m", "money"},
                  {"sp", "energy"},      {"h", "honour diamonds"},    {"lp", "honour"},
                  {"pp", "peak points"}, {"fp", "friendship points"}, {"sd", "Will Essence"},
                  {"bs", "Star Charms"}};

std::string currencyName(std::string_view id) {
  const auto* currency = std::ranges::find(currencies, id, [](const auto& each) { return each.id; });
  return currency == std::end(currencies) ? "of this" : currency->name;
}

Value takeCounted(const Value& stock, const char* idKey, const Value& id, int count) {
  for (const Value& record : stock.items()) {
    const double left = record["num"].num() - count;
    if (record[idKey].text() != id.text() || left < 0 || count < 1) continue;
    record.set("num", left);
    return {{idKey, id}, {"num", left}};
  }
  throw Refused{"You don't have enough of these."};
}

void expectForSale(const Value& card) {
  if (static_cast<uint64_t>(card["lock"].num()) & LockType::notForSaleMask)
    throw Refused{"Unlock this player or take him out of the line-up first."};
  if (card["medals"].size() + card["paster"].size() > 0)
    throw Refused{"This player is wearing badges or stickers. Take them off first."};
}

Value takeSingle(const Value& player, std::string_view kind, const Value& id) {
  if (const Value medal = player["medal"][id.text()]; kind == "medal" && medal.isRecord())
    return player["medal"].take(id.text());
  const Value items = player[kind == "card" ? "cards" : "paster"];
  const char* const idKey = kind == "card" ? "pcid" : "ptid";
  for (size_t i = 0; kind != "medal" && i < items.size(); ++i) {
    if (items[i][idKey] != id) continue;
    if (kind == "card") expectForSale(items[i]);
    return items.take(i);
  }
  throw Refused{"You no longer own this."};
}

void addThing(const Value& items, const Value& item) {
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
      for (const Value& item : value.items()) addThing(total.ensureListAt(kind), item);
}

Value TrialClub::give(const Value& contents) const {
  if (contents["card"].size() > 0) requireFreePlace(*this);
  return giveEvenIfSquadFull(contents);
}

Value TrialClub::giveEvenIfSquadFull(const Value& contents) const {
  // Copies everything, because the client and some modes also handle items that the account doesn't store
  const Value gifts = contents.clone();
  giveAmounts(*this, contents, gifts);
  giveCountedThings(*this, contents, gifts);
  giveSingleThings(*this, contents, gifts);
  for (const Value& entry : gifts["exchangeItem"].items()) entry.set("add", entry["num"]);
  return gifts;
}

Value TrialClub::ownCard(const Value& pcid) const {
  for (const Value& card : player["cards"].items())
    if (card["pcid"].text() == pcid.text()) return card;
  throw Refused{"This player isn't in your club."};
}

void TrialClub::requireBalance(const char* currency, double amount) const {
  if (info[currency].num() < amount || amount < 0)
    throw Refused{"You don't have enough " + currencyName(currency) + '.'};
}

Value TrialClub::pay(const char* currency, double amount) const {
  requireBalance(currency, amount);
  const double left = info[currency].num() - amount;
  info.set(currency, left);
  const Value spent = modeState("spent");
  spent.add(currency, amount);
  return {{"type", currency}, {"num", amount}, {"cost", amount}, {"curr_num", left}};
}

Value TrialClub::take(const char* kind, const Value& id, int count) const {
  for (const auto& [reward, account, idKey] : counted)
    if (std::string_view(reward) == kind) return takeCounted(player[account], idKey, id, count);
  return takeSingle(player, kind, id);
}

}  // namespace club
