// The cards that the manager owns, as the server describes them, and which copies he has of each.
//
//   PlayerCardsMapModel().resetCardData(reply.val["card"]);  // after anything that the server did to a card
//
// A card's record stays the same one for as long as he owns it: it only gets new content. So whoever holds it
// is always right.
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// With the card's own id
inline constexpr Event<Value> PlayerCardsMapModel_AddCardData{"PlayerCardsMapModel_AddCardData"};
inline constexpr Event<Value> PlayerCardsMapModel_ResetCardModel{"PlayerCardsMapModel_ResetCardModel"};
inline constexpr Event<Value> PlayerCardsMapModel_ResetCardSkillData{
    "PlayerCardsMapModel_ResetCardSkillData"};
inline constexpr Event<Value> PlayerCardsMapModel_ResetCardLevelData{
    "PlayerCardsMapModel_ResetCardLevelData"};
inline constexpr Event<Value> PlayerCardsMapModel_RemoveCardData{
    "PlayerCardsMapModel_RemoveCardData"};  // a list

class PlayerCardsMapModel {
 public:
  const Value data = stored::PlayerCardsMap.get();    // records by the text of their own id, `pcid`
  const Value cidsMap = stored::PlayerCidsMap.get();  // lists of `pcid` by catalogue id, `cid`

  // Reading. A `pcid` may be given as a number or as a text.
  Value getCardData(const Value& pcid) const { return data[pcid.text()]; }
  std::vector<Value> getCardList() const;  // every `pcid`
  Value getSameCardList(const Value& cid) const { return cidsMap[cid.text()]; }
  int getSameCardNum(const Value& cid) const { return static_cast<int>(getSameCardList(cid).size()); }
  bool isExistCardID(const Value& cid) const { return cidsMap.has(cid.text()); }
  Value getPcidByCid(const Value& cid) const;        // the copy of the highest level
  std::vector<Value> getDifferenceCardList() const;  // one copy of each card
  bool isHighestReborn(const Value& cid) const;      // there are copies enough for every ascend
  bool isExistPasterID(const Value& cid, const Value& ptcid) const;  // some copy bears this sticker

  // Writing what the server answered
  void addCardData(const Value& record) const;
  void resetCardData(const Value& record) const;
  void resetCardSkillData(const Value& pcid, const Value& skillPoint, const Value& skills) const;
  void resetCardLevelData(const Value& pcid, const Value& lvl, const Value& exp) const;
  void updateLocks(const Value& locks) const;     // `lock` of a saved line-up: bits by `pcid`
  void removeCardData(const Value& pcids) const;  // a list: sold, spent or swapped
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
