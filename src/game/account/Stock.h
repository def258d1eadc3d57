// All that a manager owns besides his cards: eight inventories, each the store's own map from an id's text to
// a record whose `num` tells how many there are.
//
//   ItemsMapModel.getNum(CommonConstants::SweepItemId)
//   ItemsMapModel.resetNum(cost["id"], cost["num"]);  // the new total, as the server answers it
//   CardPastersMapModel.removeData(ptid);             // that sticker is on a card now
//   shown.on(ItemsMapModel.changed, [this](const Value& id, double num) { ... });
//
// Ids may be given as numbers or as texts.
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

struct Stock {
  const StoreKey& key;
  const char* id;      // the field of a record that holds its id
  const char* login;   // where the records stand in the answer to `player`
  const char* reward;  // and in a reward

  Value getMap() const { return key.get(); }
  Value getData(const Value& which) const { return getMap()[which.text()]; }
  double getNum(const Value& which) const { return getData(which)["num"].num(); }
};

// Things that are all alike: what counts is how many.
struct CountStock : Stock {
  Event<Value, double> changed;   // id and number
  bool keepsEmptyEntries = true;  // a record stays with the number 0

  void resetNum(const Value& which, const Value& num) const;
  void updateFromReward(const Value& contents) const;
};

// Things with a record of their own.
struct RecordStock : Stock {
  Event<> touched;  // after any change

  void resetData(const Value& record) const;  // new or not
  void removeData(const Value& which) const;
  void updateFromReward(const Value& contents) const;
};

inline constexpr CountStock ItemsMapModel = {{stored::ItemsMap, "id", "item", "item"},
                                             {"ItemsMapModel_ResetItemNum"}};

inline constexpr CountStock EquipsMapModel = {{stored::EquipsMap, "eid", "equips", "eqs"},
                                              {"EquipsMapModel_ResetEquipNum"}};

// By the id of the equipment that they make
inline constexpr CountStock EquipPieceMapModel = {{stored::EquipPiece, "pid", "equipPieces", "equipPiece"},
                                                  {"EquipPieceMapModel_ResetItemNum"}};

// The bag shows them among the items, and hears of them as of items.
inline constexpr CountStock RedPacketMapModel = {
    {stored::RedPacketMap, "id", "redPacket", "redPacket"}, ItemsMapModel.changed, false};

// By the card's id, or by this one for the pieces that serve for any card
inline constexpr const char* generalPiece = "generalPiece";
inline constexpr RecordStock PlayerPiecesMapModel = {
    {stored::PlayerPiecesMap, "cid", "cardPiece", "cardPiece"}, {"PlayerPiecesMapModel_Touched"}};

// Stickers that are on no card
inline constexpr RecordStock CardPastersMapModel = {{stored::PlayerPastersMap, "ptid", "paster", "paster"},
                                                    {"CardPastersMapModel_Touched"}};

// By the type of the stickers that they make
inline constexpr RecordStock PasterPiecesMapModel = {
    {stored::PlayerPasterPiecesMap, "type", "pasterPiece", "pasterPiece"}, {"PasterPiecesMapModel_Touched"}};

// Medals that no card wears
inline constexpr RecordStock PlayerMedalsMapModel = {{stored::PlayerMedalsMap, "pmid", "medal", "medal"},
                                                     {"MedalsMapModel_Touched"}};

}  // namespace club
