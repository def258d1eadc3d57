// A card's skill: the server's record joined with its row in the skill table
#pragma once

#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

struct SkillItemModel {
  Value record;  // {sid, lvl, plvl, mlvl, isOpen, skillMaxLvl ...}, or just {sid}
  Value row;     // row in the table `Skills`
  int slot = 0;  // position among the card's skills, from 1; 0 if unknown

  static SkillItemModel fromRecord(const Value& record, int slot = 0);
  static SkillItemModel fromId(const Value& sid);

  std::string getName() const { return row["skillName"].text(); }
  std::string getDesc() const { return row["desc"].text(); }
  Value getDesc2() const { return row["desc2"]; }  // list of texts with the placeholders x and y
  Value getEffectPlus(int level) const;            // {attribute: gain}
  Value getIconIndex() const { return row["picIndex"]; }
  std::vector<std::string> getCombinedSkillNames() const;
  std::vector<std::string> getCounteredSkillNames() const;
  std::vector<std::string> getPosition() const;

  bool isEventSkill() const;
  bool isPartnerSkill() const;

  bool isOpen() const { return record["isOpen"].isTruthy(); }
  int getLevel() const { return isOpen() ? record["lvl"].toint() : 0; }
  int getPasterBonusLevels() const { return record["plvl"].toint(); }
  int getMedalBonusLevels() const { return record["mlvl"].toint(); }
  int getBonusLevels() const { return getPasterBonusLevels() + getMedalBonusLevels(); }
  int getSkillMaxLevel() const;
  int getRequiredUpgrades() const;

  bool isAtCurrentMaxLevel() const { return getLevel() >= getSkillMaxLevel(); }
  bool isAtMaxLevelWithAllUpgrades(const CardModel& card) const;
  bool isAtMaxLevelWithAllAscensions(const CardModel& card) const;  // and all upgrades
};

std::vector<SkillItemModel> skillsOf(const CardModel& card);

}  // namespace club
