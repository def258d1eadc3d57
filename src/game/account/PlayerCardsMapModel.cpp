#include "game/account/PlayerCardsMapModel.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/account/Records.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

void addToIndex(const PlayerCardsMapModel& cards, const Value& card) {
  const std::string cid = card["cid"].text();
  cards.cidsMap.ensureListAt(cid).push(card["pcid"]);
}

void removeFromIndex(const PlayerCardsMapModel& cards, const Value& card) {
  const std::string cid = card["cid"].text();
  std::erase(cards.cidsMap[cid].mutableElements(), card["pcid"]);
  if (cards.cidsMap[cid].size() == 0) cards.cidsMap.take(cid);
}

bool storeCard(const PlayerCardsMapModel& cards, const Value& record) {
  const std::string pcid = record["pcid"].text();
  if (pcid.empty() || record["cid"].text().empty()) return false;
  if (const auto number = record["pcid"].optionalNumber()) record.set("pcid", *number);
  if (record["medals"].isRecord()) record.set("medals", toList(record["medals"]));
  if (const Value existing = cards.data[pcid]; existing.isRecord()) {
    removeFromIndex(cards, existing);
    replaceContent(existing, record);  // a `CardModel` may hold the existing record
  } else {
    cards.data.set(pcid, record);
  }
  addToIndex(cards, record);
  return true;
}

void storeCards(const Reply& reply) {
  if (!reply.val["cards"].isList()) return;
  const Value records = recordsById("pcid", reply.val["cards"]);
  stored::PlayerCardsByPcid.set(Value::recordWithCapacity(records.size()));
  stored::CardPcidsByCid.set(Value::record());
  const PlayerCardsMapModel cards;
  for (const auto& [pcid, card] : records.entries()) storeCard(cards, card);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["player"].push_back(storeCards); });

}  // namespace

std::vector<Value> PlayerCardsMapModel::getCardList() const {
  std::vector<Value> pcids;
  for (const auto& [pcid, card] : data.entries()) pcids.push_back(card["pcid"]);
  return pcids;
}

std::vector<Value> PlayerCardsMapModel::getDistinctCards() const {
  std::vector<Value> firsts;
  for (const auto& [cid, copies] : cidsMap.entries()) firsts.push_back(copies[0]);
  return firsts;
}

Value PlayerCardsMapModel::getPcidByCid(const Value& cid) const {
  Value best;
  for (const Value& pcid : getSameCardList(cid).items())
    if (best.isAbsent() || getCardData(pcid)["lvl"].num() > getCardData(best)["lvl"].num()) best = pcid;
  return best;
}

bool PlayerCardsMapModel::hasCopiesForAllAscensions(const Value& cid) const {
  const double maxAscensions =
      tables().row("CardQuality", tables()["Card"][cid.text()]["quality"])["ascend"].num();
  double highest = 0;
  for (const Value& pcid : getSameCardList(cid).items())
    highest = std::max(highest, getCardData(pcid)["ascend"].num());
  return maxAscensions > 0 && highest + getSameCardNum(cid) - 1 >= maxAscensions;
}

bool PlayerCardsMapModel::ownsCardWithPaster(const Value& cid, const Value& ptcid) const {
  for (const Value& pcid : getSameCardList(cid).items())
    for (const Value& sticker : getCardData(pcid)["paster"].items())
      if (sticker["ptcid"].text() == ptcid.text()) return true;
  return false;
}

void PlayerCardsMapModel::addCardData(const Value& record) const {
  if (storeCard(*this, record)) sendSafely(PlayerCardsMapModel_AddCardData, record["pcid"]);
}

void PlayerCardsMapModel::resetCardData(const Value& record) const {
  if (storeCard(*this, record)) sendSafely(PlayerCardsMapModel_ResetCardModel, record["pcid"]);
}

void PlayerCardsMapModel::resetCardSkillData(const Value& pcid, const Value& skillPoint,
                                             const Value& skills) const {
  const Value card = getCardData(pcid);
  if (!card.isRecord()) return;
  card.set("skillPoint", skillPoint);
  card.set("skills", skills);
  sendSafely(PlayerCardsMapModel_ResetCardSkillData, card["pcid"]);
}

void PlayerCardsMapModel::resetCardLevelData(const Value& pcid, const Value& lvl, const Value& exp) const {
  const Value card = getCardData(pcid);
  if (!card.isRecord()) return;
  card.set("lvl", lvl);
  card.set("exp", exp);
  sendSafely(PlayerCardsMapModel_ResetCardLevelData, card["pcid"]);
}

void PlayerCardsMapModel::updateLocks(const Value& locks) const {
  for (const auto& [pcid, lock] : locks.entries())
    if (const Value card = getCardData(pcid); card.isRecord()) card.set("lock", lock);
}

void PlayerCardsMapModel::removeCardData(const Value& pcids) const {
  for (const Value& pcid : pcids.items()) {
    const Value card = data.take(pcid.text());
    if (card.isRecord()) removeFromIndex(*this, card);
  }
  sendSafely(PlayerCardsMapModel_RemoveCardData, pcids);
}

void PlayerCardsMapModel::updateFromReward(const Value& contents) const {
  if (!contents.has("card")) return;
  for (const Value& card : contents["card"].items()) addCardData(card.clone());
}

}  // namespace club
