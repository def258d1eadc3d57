// The medals that a card wears, and what they add up to.
#pragma once

#include "game/account/Records.h"
#include "game/card/CardModel.h"

namespace club {

// One medal, in the bag or on a card. A broken one can't grow any more.
struct Medal {
  Value record;  // {pmid, medalId, position, baseAttribute, extraAttribute, skill, bless, broken}

  Value row() const;
  std::string getName() const { return row()["name"].text(); }
  std::string getPic() const { return row()[isBroken() ? "brokenPic" : "picIndex"].text(); }
  int getBenedictionState() const { return row()["BlessMark"].toint(); }  // marks: 0 to 3
  bool isBroken() const { return record["broken"].num() == 1; }
  bool canUpgrade() const { return !isBroken() && row()["medalState"].size() > 0; }
  // What it gives by `baseAttribute`, `extraAttribute`, `skill` or `bless`: one each at most
  struct Gift {
    Value key, value;
  };
  Gift first(const char* part) const;
};

struct MedalTotals {     // all absent without any
  Value baseAttribute;   // points by attribute,
  Value extraAttribute;  // and a fraction of the whole
  Value skill;           // levels by skill,
  Value bless;           // and by blessing
};

// Records as in the medal bag
inline Value getMedals(const CardModel& card) {
  const Value medals = card.record["medals"];
  return medals.isList() ? medals : listOf(medals);  // whatever it wears, it isn't spent unasked
}
inline bool hasMedal(const CardModel& card) { return getMedals(card).size() > 0; }
Value getPosMedal(const CardModel& card, int position);
MedalTotals getMedalCombine(const CardModel& card);
int getMedalMaxPos(const CardModel& card);  // places for them: 0 to 5
bool isMedalOpen(const CardModel& card);    // it is fully grown, and so is the manager

}  // namespace club
