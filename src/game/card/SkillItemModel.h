// One skill: of a card, of a medal, or known by its id alone.
#pragma once

#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

struct SkillItemModel {
  Value record;  // of a card: {sid, lvl, plvl, mlvl, isOpen, skillMaxLvl ...}
  Value row;     // of `Skills`
  int slot = 0;  // on the card, from 1

  static SkillItemModel of(const Value& record, int slot = 0);
  static SkillItemModel fromId(const Value& sid);  // not open

  std::string getName() const { return row["skillName"].text(); }
  std::string getDesc() const { return row["desc"].text(); }
  Value getDesc2() const { return row["desc2"]; }  // what it adds, with x and y for the amounts
  // Those amounts; absent where there are none. Past its last step, that one holds.
  Value getEffectPlus(int level) const;
  Value getIconIndex() const { return row["picIndex"]; }
  std::vector<std::string> getMatchName() const;       // skills that it goes well with,
  std::vector<std::string> getRestrainedName() const;  // and that it counters
  std::vector<std::string> getPosition() const;        // where it is of use

  bool isEventSkill() const;
  bool isChemicalSkill() const;

  bool isOpen() const { return record["isOpen"].isTrue(); }
  int getLevel() const { return isOpen() ? record["lvl"].toint() : 0; }
  int getPasterSkillExLvl() const { return record["plvl"].toint(); }
  int getMedalSkillExLvl() const { return record["mlvl"].toint(); }
  int getLevelEx() const { return getPasterSkillExLvl() + getMedalSkillExLvl(); }  // on top of its own
  int getSkillMaxLevel() const;                                                    // with the card's upgrades
  int getSkillOpenToNeedUpgrade() const;

  // At its highest level, until the card is upgraded, is ascended, or for good
  bool isUpToCurrentUpgradeMaxLevel() const { return getLevel() >= getSkillMaxLevel(); }
  bool isUpToMaxUpgradeMaxLevel(const CardModel& card) const;
  bool isUpToMaxLevel30(const CardModel& card) const;
};

std::vector<SkillItemModel> skillsOf(const CardModel& card);

}  // namespace club
