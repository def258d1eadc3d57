// One sticker: in the bag, on a card, in a shop or in the album. Weekly and monthly ones give their card a
// skill, those of honour raise the levels of its skills, and the highest kind on a card gives its screens
// their look.
#pragma once

#include <string>
#include <vector>

#include "core/TableConstants.h"
#include "game/card/CardModel.h"

namespace club {

enum class PasterStateType { Default, CanUse, Unload };  // may be put on a card, or taken off it

struct CardPasterModel {
  Value record;  // {ptid, ptcid, num ...}, or {ptcid} for one that nobody owns
  Value row;     // of `Paster`
  Value shown;   // the row of the card whose picture it bears
  Value skill;   // on a card: the record of the skill that it gives
  PasterStateType state = PasterStateType::Default;
  bool isHave = true;  // in the album: the manager owns one

  static CardPasterModel of(const Value& record, PasterStateType state = PasterStateType::Default);
  static CardPasterModel fromCatalogue(const Value& ptcid);

  Value getId() const { return record["ptid"]; }
  Value getPasterId() const { return record["ptcid"]; }
  int getNum() const { return record.has("num") ? record["num"].toint() : 1; }
  int getPasterType() const { return row["type"].toint(); }
  int getPasterQuality() const { return row["quality"].toint(); }
  std::string getName() const { return row["name"].text(); }
  std::string getProfile() const { return row["desc"].text(); }
  std::string getUseText() const { return row["desc2"].text(); }
  Value getPasterSkill() const { return row["skill"]; }
  int getHonorSkillLevelEx() const { return row["skillLv"].toint(); }
  bool getPasterUsedByAll() const { return row["all"].num() == 1; }
  Value getPasterUsedByCard() const { return row["cardID"]; }
  int getSplitPieceNeed() const { return row["splitPieces"].toint(); }
  Value getAvatar() const { return shown["pictureID"]; }
  std::string getNameByEnglish() const { return shown["name"].text(); }
  bool isPlusCard() const { return shown["qualitySpecial"].num() == 1; }

  bool fits(const Value& cid) const;  // a card of the catalogue
  int getSkillValid() const { return skill["skillValid"].toint(); }
  int getPasterSkillLvl() const;  // on a card the skill's level, in the bag the one that it would have
  int getLevelEx() const;         // on top, by stickers and medals
};

// On a card. Of the catalogue's cards these are all that fit, owned or not.
bool hasPaster(const CardModel& card);
std::vector<CardPasterModel> getPasterModel(const CardModel& card);  // the highest type first
int getPasterMainType(const CardModel& card);
Value getUsePasterId(const CardModel& card);  // whose monthly skill is in use, or "nil" as the server wants

// In the bag
struct PasterAvailable {
  bool affectsCard = false, affectsTeam = false;  // one made for this card, and one that fits every card
};
PasterAvailable hasPasterAvailable(const CardModel& card, const Value& except = {});  // a list of stickers
std::vector<CardPasterModel> getPasterAvailableModel(const CardModel& card);
bool hasSamePaster(const CardPasterModel& sticker);  // there is another, or a card that it fits bears one

}  // namespace club
