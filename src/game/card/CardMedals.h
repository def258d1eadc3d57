// The badges of a card, and the sum of their effects.
#pragma once

#include "game/account/Records.h"
#include "game/card/CardModel.h"

namespace club {

// A badge in the bag or on a card. A broken badge can't be upgraded.
struct Medal {
  Value record;  // {pmid, medalId, position, baseAttribute, extraAttribute, skill, bless, broken}

  Value row() const;
  std::string getName() const { return row()["name"].text(); }
  std::string getPic() const { return row()[isBroken() ? "brokenPic" : "picIndex"].text(); }
  int getBenedictionState() const { return row()["BlessMark"].toint(); }  // number of blessings, 0 to 3
  bool isBroken() const { return record["broken"].num() == 1; }
  bool canUpgrade() const { return !isBroken() && row()["medalState"].size() > 0; }
  // The badge's effect in `baseAttribute`, `extraAttribute`, `skill` or `bless`. Each has one entry at most.
  struct Gift {
    Value key, value;
  };
  Gift first(const char* part) const;
};

struct MedalTotals {     // fields are absent without badges
  Value baseAttribute;   // points by attribute
  Value extraAttribute;  // additional fraction by attribute
  Value skill;           // skill levels by skill
  Value bless;           // levels by blessing
};

// The medals on the card, in the same format as in the bag
inline Value getMedals(const CardModel& card) {
  const Value medals = card.record["medals"];
  return medals.isList() ? medals : listOf(medals);  // a card with badges is never used up without a question
}
inline bool hasMedal(const CardModel& card) { return getMedals(card).size() > 0; }
Value getMedalAt(const CardModel& card, int position);
MedalTotals getMedalCombine(const CardModel& card);
int getMedalMaxPos(const CardModel& card);  // number of places for badges, 0 to 5
// True if the card is fully upgraded and the manager's level is high enough
bool isMedalOpen(const CardModel& card);
// Says what the card lacks to wear badges. "" if it can wear them, or if badges are locked.
std::string medalRequirements(const CardModel& card);

}  // namespace club
