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
  std::vector<std::string> getMatchName() const;
  std::vector<std::string> getRestrainedName() const;  // skills that this skill counters
  std::vector<std::string> getPosition() const;

  bool isEventSkill() const;
  bool isChemicalSkill() const;

  bool isOpen() const { return record["isOpen"].isTruthy(); }
  int getLevel() const { return isOpen() ? record["lvl"].toint() : 0; }
  int getPasterSkillExLvl() const { return record["plvl"].toint(); }
  int getMedalSkillExLvl() const { return record["mlvl"].toint(); }
  int getLevelEx() const { return getPasterSkillExLvl() + getMedalSkillExLvl(); }
  int getSkillMaxLevel() const;
  int getSkillOpenToNeedUpgrade() const;

  bool isUpToCurrentUpgradeMaxLevel() const { return getLevel() >= getSkillMaxLevel(); }
  bool isUpToMaxUpgradeMaxLevel(const CardModel& card) const;
  bool isUpToMaxLevel30(const CardModel& card) const;  // with all upgrades and rebirths
};

std::vector<SkillItemModel> skillsOf(const CardModel& card);

}  // namespace club
