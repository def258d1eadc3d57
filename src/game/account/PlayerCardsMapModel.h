// The player's cards. They can include several copies of a card.
//
//   PlayerCardsMapModel().resetCardData(reply.val["card"]);  // after the server has changed a card
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// The argument is the card's `pcid` (unique id).
inline constexpr Event<Value> PlayerCardsMapModel_AddCardData{"PlayerCardsMapModel_AddCardData"};
inline constexpr Event<Value> PlayerCardsMapModel_ResetCardModel{"PlayerCardsMapModel_ResetCardModel"};
inline constexpr Event<Value> PlayerCardsMapModel_ResetCardSkillData{
    "PlayerCardsMapModel_ResetCardSkillData"};
inline constexpr Event<Value> PlayerCardsMapModel_ResetCardLevelData{
    "PlayerCardsMapModel_ResetCardLevelData"};
inline constexpr Event<Value> PlayerCardsMapModel_RemoveCardData{
    "PlayerCardsMapModel_RemoveCardData"};  // the argument is a list of `pcid`s

class PlayerCardsMapModel {
 public:
  const Value data = stored::PlayerCardsByPcid.get();  // {pcid: card's record}, with string keys
  const Value cidsMap = stored::CardPcidsByCid.get();  // {cid: list of `pcid`}; `cid` is the catalogue id

  Value getCardData(const Value& pcid) const { return data[pcid.text()]; }
  std::vector<Value> getCardList() const;
  Value getSameCardList(const Value& cid) const { return cidsMap[cid.text()]; }
  int getSameCardNum(const Value& cid) const { return static_cast<int>(getSameCardList(cid).size()); }
  bool ownsCard(const Value& cid) const { return cidsMap.has(cid.text()); }
  Value getPcidByCid(const Value& cid) const;   // returns the copy with the highest level
  std::vector<Value> getDistinctCards() const;  // one copy of each card
  bool hasCopiesForAllAscensions(const Value& cid) const;
  bool ownsCardWithPaster(const Value& cid, const Value& ptcid) const;

  void addCardData(const Value& record) const;
  void resetCardData(const Value& record) const;
  void resetCardSkillData(const Value& pcid, const Value& skillPoint, const Value& skills) const;
  void resetCardLevelData(const Value& pcid, const Value& lvl, const Value& exp) const;
  void updateLocks(const Value& locks) const;  // {pcid: lock bits}
  void removeCardData(const Value& pcids) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
