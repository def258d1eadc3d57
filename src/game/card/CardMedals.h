// The badges on a card, and their combined effects
#pragma once

#include "game/account/Records.h"
#include "game/card/CardModel.h"

namespace club {

struct Medal {
  Value record;  // {pmid, medalId, position, baseAttribute, extraAttribute, skill, bless, broken}

  Value row() const;
  std::string getName() const { return row()["name"].text(); }
  std::string getPic() const { return row()[isBroken() ? "brokenPic" : "picIndex"].text(); }
  int getBenedictionState() const { return row()["BlessMark"].toint(); }
  bool isBroken() const { return record["broken"].num() == 1; }
  bool canUpgrade() const { return !isBroken() && row()["medalState"].size() > 0; }
  struct Effect {
    Value key, value;
  };
  Effect first(const char* part) const;  // `part` is a field of `record`, such as "skill"
};

struct MedalEffects {
  Value baseAttribute;   // {attribute: points}
  Value extraAttribute;  // {attribute: bonus}; 0.05 means 5%
  Value skill;           // {skill: additional levels}
  Value bless;           // {blessing: levels}
};

inline Value getMedals(const CardModel& card) {
  const Value medals = card.record["medals"];
  // Some cards' records contain a map instead of a list.
  return medals.isList() ? medals : toList(medals);
}
inline bool hasMedal(const CardModel& card) { return getMedals(card).size() > 0; }
Value getMedalAt(const CardModel& card, int slot);
MedalEffects getCombinedMedalEffects(const CardModel& card);
int getMedalSlotCount(const CardModel& card);  // how many badges the card can have
bool isMedalOpen(const CardModel& card);
std::string missingMedalRequirements(const CardModel& card);

}  // namespace club
