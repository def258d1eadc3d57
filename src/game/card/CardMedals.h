// The medals that a card wears, and what they add up to.
#pragma once

#include "game/card/CardModel.h"

namespace club {

struct MedalTotals {
  Value baseAttribute = Value::record();   // points by attribute,
  Value extraAttribute = Value::record();  // and a fraction of the whole
  Value skill = Value::record();           // levels by skill,
  Value bless = Value::record();           // and by blessing
};

// Records as in the medal bag
inline Value getMedals(const CardModel& card) { return card.record["medals"]; }
inline bool hasMedal(const CardModel& card) { return getMedals(card).size() > 0; }
Value getPosMedal(const CardModel& card, int position);
MedalTotals getMedalCombine(const CardModel& card);
int getMedalMaxPos(const CardModel& card);  // places for them: 0 to 5
bool isMedalOpen(const CardModel& card);    // it is fully grown, and so is the manager

}  // namespace club
