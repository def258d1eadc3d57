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
  // An effect of the badge in `baseAttribute`, `extraAttribute`, `skill` or `bless`. Each field has at most
  // one effect.
  struct Gift {
    Value key, value;
  };
  Gift first(const char* part) const;
};

struct MedalTotals {     // fields are absent without badges
  Value baseAttribute;   // {attribute: points}
  Value extraAttribute;  // {attribute: bonus as a fraction}
  Value skill;           // {skill: additional levels}
  Value bless;           // {blessing: levels}
};

// The badges on the card, in the same format as in the bag
inline Value getMedals(const CardModel& card) {
  const Value medals = card.record["medals"];
  // Converts a map to a list. Otherwise a card with badges could be used up without a confirmation.
  return medals.isList() ? medals : toList(medals);
}
inline bool hasMedal(const CardModel& card) { return getMedals(card).size() > 0; }
Value getMedalAt(const CardModel& card, int position);
MedalTotals getMedalCombine(const CardModel& card);
int getMedalMaxPos(const CardModel& card);  // number of slots for badges, 0 to 5
// True if the player has unlocked badges, and the card has slots for badges, its highest level and all
// upgrades.
bool isMedalOpen(const CardModel& card);
// Describes what the card lacks to wear badges. Returns "" if nothing is missing, or if the player hasn't
// unlocked badges.
std::string missingMedalRequirements(const CardModel& card);

}  // namespace club
