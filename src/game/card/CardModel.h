// One card: the server's record of it, joined with its row of the card table.
//
//   const CardModel star = CardModel::own(pcid);
//   row.name->set(star.getName());
//   row.power->set(getPower(star));          // CardStrength.h
//   row.lock->show(isNotAllowSell(star));    // CardLocks.h
//   row.sign->show(hasIconLabel(star));           // CardCare.h
//
// Own cards, another manager's and those of the catalogue follow the same rules; what stands around them
// differs. A card of the catalogue answers as if it had just been drawn. A model is a plain value, made where
// it is needed; its record is the one that the store holds, so it is always up to date.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/card/Squad.h"

namespace club {

enum class CardOwnershipType { NONE, SELF, OTHER };  // of the catalogue, own, another manager's

class CardModel {
 public:
  // `team` as in `Squad`. In the place of a `pcid` may stand a whole record: what the server says that a card
  // would become.
  static CardModel own(const Value& pcid, const Value& team = {});
  static CardModel of(const Squad& squad, const Value& pcid);  // another manager's
  static CardModel catalogue(const Value& cid);

  Value record, row;
  Squad squad;
  CardOwnershipType owner = CardOwnershipType::NONE;

  bool exists() const { return row.isRecord(); }  // a line-up may still name a card that has been sold
  Value getTeam() const;                          // the line-up that it is judged in
  bool isOperable() const { return owner == CardOwnershipType::SELF; }  // its screens offer to change it
  bool isStaticCard() const { return owner == CardOwnershipType::NONE; }

  // Who it is
  Value getPcid() const { return record["pcid"]; }
  Value getCid() const { return row["ID"]; }
  Value getBaseID() const { return row["baseID"]; }              // the same for all cards of this player
  int getCardQuality() const { return row["quality"].toint(); }  // 1 to 7
  bool isPlusCard() const { return row["qualitySpecial"].num() == 1; }
  std::string getName() const { return row["name2"].text(); }
  std::string getNameByEnglish() const { return row["name"].text(); }
  std::string getProfile() const { return row["profile"].text(); }
  std::string getBirthday() const;  // 1990.10.06
  Value getAvatar() const { return row["pictureID"]; }
  Value getNation() const { return row["nationIcon"]; }
  Value getNationName() const { return row["nation"]; }
  Value getHeight() const { return row["height"]; }
  Value getModelID() const { return row["modelID"]; }
  bool getValid() const { return row["valid"].num() == 1; }
  Value getObtainTime() const { return record["c_t"]; }
  double getMysteryPrice() const { return row["mysteryPrice"].num(); }

  // Where it plays
  bool isGKPlayer() const { return plays("GK"); }
  bool plays(std::string_view code) const;               // a position code such as "FC"
  Value getPosition() const { return row["position"]; }  // all its codes
  std::vector<std::string> getPosByChina() const;        // those that it plays best
  std::vector<std::string> getBriefPosition() const;     // F, M, D or GK, each once

  // Level and experience, which counts from the first level on
  int getLevel() const { return record["lvl"].toint(); }
  double getExp() const { return record["exp"].num(); }
  int getLevelLimit() const;  // that its upgrades allow
  bool isCanLevelUp() const { return getLevel() < getLevelLimit(); }
  bool isMaxLevel() const { return getLevel() >= quality()["maxLvl"].num(); }
  bool isLevelMaxState() const { return isMaxLevel() && !isExistUpgradeNum(); }
  double getLevelUpExpLimit() const;  // where the next level begins, or the last one did
  struct Progress {
    double exp;
    int level;
  };
  Progress getIfAddExp(double exp) const;

  // Upgrades, ascends and training
  int getUpgrade() const { return record["upgrade"].toint(); }
  int getMaxUpgradeNum() const { return quality()["upgrade"].toint(); }
  bool isExistUpgradeNum() const { return getUpgrade() < getMaxUpgradeNum(); }
  bool isCanUpgrade() const;                            // it wears everything, and an upgrade is left
  Value getEquips() const { return record["equips"]; }  // {slot, eid, isEquip} of this upgrade
  Value getEquipAbilityPlus(const Value& slot) const;   // what the equipment there adds, by attribute
  int getAscend() const { return record["ascend"].toint(); }
  int getMaxAscendNum() const { return quality()["ascend"].toint(); }
  double getAscendAttribute() const { return quality()["ascendAttribute"].num(); }
  bool isRebornOpen() const;  // it can ascend
  bool isTransferOpen() const;
  bool isCanTrain() const { return quality()["train"].num() == 1; }
  bool isTrainOpen() const;
  double getStaticPotential() const { return row["potential"].num(); }
  double getConsumePotent() const { return record["consumePotent"].num(); }
  double getAdvancePotential(std::string_view attribute) const {
    return record["advanceAttr"][attribute].num();
  }
  int getFreeAdvance() const { return record["freeAdvance"].toint(); }
  void setFreeAdvance(int tries) const { record.set("freeAdvance", tries); }

  // What a training that the player may keep or drop would change: below 0 for a loss
  double getTmpConsumePotent() const { return record["advanceTmp"]["consumePotent"].num(); }
  double getAbilityChange(std::string_view attribute) const;

  // Skills: SkillItemModel.h reads one
  Value getSkills() const { return record["skills"]; }
  int getActivatedSkillAmount() const;
  int getSkillPoint() const { return record["skillPoint"].toint(); }
  int getMaxSkillLevel(int ascends) const;  // with its upgrades and so many ascends
  int getDefaultUpgardeSkillLevel() const;  // with all upgrades,
  int getDefaultMaxSkillLevel() const;      // and with all ascends, too

 private:
  Value quality() const;  // its row of `CardQuality`
};

// Experience counts from the first level on.
int levelWith(double exp);                    // that so much of it reaches
double levelProgress(double exp, int level);  // from there to the next one: 0 to 1

int getAscendTimesNeedUpgradeLevel(int upgrades);  // the ascends that they allow; below 0: none yet

}  // namespace club
