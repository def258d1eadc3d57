// Stickers give a card a skill, or raise the levels of all its skills.
#pragma once

#include <string>
#include <vector>

#include "game/card/CardModel.h"
#include "rules/TableConstants.h"

namespace club {

// `CanUse`: the player can put the sticker on a card. `CanRemove`: the player can take the sticker off.
enum class PasterStateType { Default, CanUse, CanRemove };

struct CardPasterModel {
  Value record;        // {ptid, ptcid, num ...}, or just {ptcid} for a sticker from the catalogue
  Value row;           // row in the table `Paster`
  Value picturedCard;  // table row of the card pictured on the sticker
  Value skill;
  PasterStateType state = PasterStateType::Default;
  bool isOwned = true;

  static CardPasterModel fromRecord(const Value& record, PasterStateType state = PasterStateType::Default);
  static CardPasterModel fromCatalogue(const Value& ptcid);

  Value getId() const { return record["ptid"]; }         // of this copy
  Value getPasterId() const { return record["ptcid"]; }  // in the catalogue
  int getNum() const { return record.has("num") ? record["num"].toint() : 1; }
  int getPasterType() const { return row["type"].toint(); }
  int getPasterQuality() const { return row["quality"].toint(); }
  std::string getName() const { return row["name"].text(); }
  std::string getProfile() const { return row["desc"].text(); }
  std::string getUseText() const { return row["desc2"].text(); }
  Value getPasterSkill() const { return row["skill"]; }
  // Levels that an honour sticker adds to all skills of its card
  int getHonorBonusLevels() const { return row["skillLv"].toint(); }
  bool getPasterUsedByAll() const { return row["all"].num() == 1; }
  Value getPasterUsedByCard() const { return row["cardID"]; }
  int getSplitPieceCount() const { return row["splitPieces"].toint(); }
  Value getAvatar() const { return picturedCard["pictureID"]; }
  std::string getEnglishName() const { return picturedCard["name"].text(); }
  bool isPlusCard() const { return picturedCard["qualitySpecial"].num() == 1; }

  bool fits(const Value& cid) const;
  int getSkillValid() const { return skill["skillValid"].toint(); }
  int getPasterSkillLvl() const;
  int getBonusLevels() const;  // levels that other stickers and badges add to the skill
};

std::string stickerTypeName(int type);                           // such as "Weekly"
std::string withStickerType(const std::string& text, int type);  // such as "New Gloves (weekly)"

bool hasPaster(const CardModel& card);
// For a card from the catalogue, returns the stickers that are made for this card.
std::vector<CardPasterModel> getPasters(const CardModel& card);
int getPasterMainType(const CardModel& card);
// Returns the id of the active monthly sticker, or "nil" if there is none.
Value getActivePasterId(const CardModel& card);

// ---- In the bag ----
struct PasterAvailable {
  bool hasSpecificSticker = false, hasUniversalSticker = false;
};
// `hasSpecificSticker` ignores the stickers in `excluded`.
PasterAvailable getAvailablePasterKinds(const CardModel& card, const Value& excluded = {});
std::vector<CardPasterModel> getAvailablePasters(const CardModel& card);
bool hasSamePaster(const CardPasterModel& sticker);

}  // namespace club
