// A card: the server's record and the card's row in the table `Card`.
//
//   const CardModel star = CardModel::owned(pcid);
//   row.name->set(star.getName());
//   row.power->set(getPower(star));          // CardStrength.h
//   row.lock->show(isNotForSale(star));      // CardLocks.h
//   row.sign->show(hasSign(star));           // CardCare.h
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/card/Squad.h"

namespace club {

// The owner of a card: nobody (a card from the catalogue), the player, or another manager
enum class CardOwnershipType { NONE, SELF, OTHER };

class CardModel {
 public:
  // `pcid` can be the card's id or its record. By default, `team` is the current line-up.
  static CardModel owned(const Value& pcid, const Value& team = {});
  static CardModel fromSquad(const Squad& squad, const Value& pcid);
  static CardModel fromCatalogue(const Value& cid);

  Value record, row;
  Squad squad;
  CardOwnershipType owner = CardOwnershipType::NONE;

  bool exists() const { return row.isRecord(); }
  Value getTeam() const;
  bool isOperable() const { return owner == CardOwnershipType::SELF; }
  bool isStaticCard() const { return owner == CardOwnershipType::NONE; }

  // ---- Identity ----
  Value getPcid() const { return record["pcid"]; }
  Value getCid() const { return row["ID"]; }
  Value getBaseID() const { return row["baseID"]; }              // the same for all cards of a footballer
  int getCardQuality() const { return row["quality"].toint(); }  // 1 to 7
  bool isPlusCard() const { return row["qualitySpecial"].num() == 1; }
  std::string getName() const { return row["name2"].text(); }
  std::string getEnglishName() const { return row["name"].text(); }
  std::string getProfile() const { return row["profile"].text(); }
  std::string getBirthday() const;
  Value getAvatar() const { return row["pictureID"]; }
  Value getNation() const { return row["nationIcon"]; }
  Value getNationName() const { return row["nation"]; }
  Value getHeight() const { return row["height"]; }
  Value getModelID() const { return row["modelID"]; }
  bool getValid() const { return row["valid"].num() == 1; }
  Value getObtainTime() const { return record["c_t"]; }
  double getMysteryPrice() const { return row["mysteryPrice"].num(); }

  // ---- Positions ----
  bool isGKPlayer() const { return plays("GK"); }
  bool plays(std::string_view code) const;
  Value getPosition() const { return row["position"]; }
  std::vector<std::string> getMainPositions() const;  // for example {"MF", "FW"}; best first
  std::vector<std::string> getBriefPosition() const;

  // ---- Level and total experience ----
  int getLevel() const { return record["lvl"].toint(); }
  double getExp() const { return record["exp"].num(); }
  int getLevelLimit() const;  // highest level with the current upgrades
  bool canLevelUp() const { return getLevel() < getLevelLimit(); }
  int getMaxLevel() const { return quality()["maxLvl"].toint(); }  // with all upgrades
  bool isMaxLevel() const { return getLevel() >= getMaxLevel(); }
  bool hasMaxLevelAndUpgrades() const { return isMaxLevel() && !hasUpgradesLeft(); }
  double getExpAtNextLevel() const;
  struct Progress {
    double exp;
    int level;
  };
  Progress getProgressWithExtraExp(double exp) const;

  // ---- Upgrades, rebirths and training ----
  int getUpgrade() const { return record["upgrade"].toint(); }
  int getMaxUpgrades() const { return quality()["upgrade"].toint(); }
  bool hasUpgradesLeft() const { return getUpgrade() < getMaxUpgrades(); }
  bool canUpgrade() const;
  // Equipment for the next upgrade: a list of {slot, eid, isEquip}
  Value getEquips() const { return record["equips"]; }
  Value getEquipAbilityPlus(const Value& slot) const;  // {attribute: gain}
  int getAscensions() const { return record["ascend"].toint(); }
  int getMaxAscensions() const { return quality()["ascend"].toint(); }
  double getAscendAttribute() const { return quality()["ascendAttribute"].num(); }
  bool isRebornOpen() const;
  bool isTrainable() const { return quality()["train"].num() == 1; }
  bool isTrainOpen() const;
  double getStaticPotential() const { return row["potential"].num(); }
  double getUsedPotential() const { return record["consumePotent"].num(); }
  double getAdvancePotential(std::string_view attribute) const {
    return record["advanceAttr"][attribute].num();
  }
  int getFreeTrainings() const { return record["freeAdvance"].toint(); }
  void setFreeTrainings(int tries) const { record.set("freeAdvance", tries); }

  // Training results that the player hasn't accepted yet
  double getPendingUsedPotential() const { return record["advanceTmp"]["consumePotent"].num(); }
  double getAbilityChange(std::string_view attribute) const;

  // ---- Skills; see SkillItemModel.h ----
  Value getSkills() const { return record["skills"]; }
  int getActivatedSkillAmount() const;
  int getSkillPoint() const { return record["skillPoint"].toint(); }
  int getMaxSkillLevel(int ascensions) const;  // with the current upgrades
  int getMaxSkillLevelWithAllUpgrades() const;
  int getMaxSkillLevelWithAllAscensions() const;  // and all upgrades

 private:
  Value quality() const;
};

int levelForExp(double exp);
double levelProgress(double exp, int level);

}  // namespace club
