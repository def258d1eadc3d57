// Why the manager may want a card that is on offer: a player's letter asks for it, or it would go well with
// those who start in his line-ups.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string firstLetterFor(const Value& cid);  // by its id

// The best reason; cards that he has go with nobody anew.
enum class OfferMark { None, Letter, BestPartner, Chemistry };
OfferMark offerMark(const Value& cid);

}  // namespace club
