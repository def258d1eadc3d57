// The player's equipment, stickers, badges and similar items. Each kind has a map in the store: {id: record}.
//
//   ItemsMapModel.getNum(CommonConstants::SweepItemId)
//   ItemsMapModel.setNum(cost["id"], cost["num"]);  // `num` is the new total
//   CardPastersMapModel.removeRecord(ptid);
//   whileShown.on(ItemsMapModel.changed, [this](const Value& id, double num) { ... });
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

struct Stock {
  const StoreKey& key;
  const char* id;      // name of the field that contains a record's id
  const char* login;   // field in the reply to the request "player"
  const char* reward;  // field in a reward

  Value getMap() const { return key.get(); }
  Value getData(const Value& recordId) const { return getMap()[recordId.text()]; }
  double getNum(const Value& recordId) const { return getData(recordId)["num"].num(); }
};

struct CountStock : Stock {
  Event<Value, double> changed;
  bool keepsEmptyEntries = true;

  void setNum(const Value& recordId, const Value& num) const;
  void updateFromReward(const Value& contents) const;
};

struct RecordStock : Stock {
  Event<> changed;

  void resetData(const Value& record) const;  // adds the record, or replaces the old one
  void removeRecord(const Value& recordId) const;
  void updateFromReward(const Value& contents) const;
};

inline constexpr CountStock ItemsMapModel = {{stored::ItemsInBag, "id", "item", "item"},
                                             {"ItemsMapModel_ResetItemNum"}};

inline constexpr CountStock EquipsMapModel = {{stored::EquipmentInBag, "eid", "equips", "eqs"},
                                              {"EquipsMapModel_ResetEquipNum"}};

// Equipment pieces, keyed by the id of the finished equipment
inline constexpr CountStock EquipPieceMapModel = {{stored::EquipPiece, "pid", "equipPieces", "equipPiece"},
                                                  {"EquipPieceMapModel_ResetItemNum"}};

inline constexpr CountStock RedPacketMapModel = {
    {stored::RedPacketsInBag, "id", "redPacket", "redPacket"}, ItemsMapModel.changed, false};

// Card pieces, keyed by the card's id, or by `generalPiece` for pieces that fit any card
inline constexpr const char* generalPiece = "generalPiece";
inline constexpr RecordStock PlayerPiecesMapModel = {
    {stored::PlayerCardPieces, "cid", "cardPiece", "cardPiece"}, {"PlayerPiecesMapModel_Touched"}};

inline constexpr RecordStock CardPastersMapModel = {{stored::StickersInBag, "ptid", "paster", "paster"},
                                                    {"CardPastersMapModel_Touched"}};

// Sticker pieces, keyed by the type of the finished sticker
inline constexpr RecordStock PasterPiecesMapModel = {
    {stored::PlayerStickerPieces, "type", "pasterPiece", "pasterPiece"}, {"PasterPiecesMapModel_Touched"}};

inline constexpr RecordStock PlayerMedalsMapModel = {{stored::MedalsInBag, "pmid", "medal", "medal"},
                                                     {"MedalsMapModel_Touched"}};

}  // namespace club
