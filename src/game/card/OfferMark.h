// The reason why an offered card is interesting: a letter asks for the card, or the card fits starters of the
// player's line-ups.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string letterIdForCard(const Value& cid);  // the first letter that asks for the card, or ""

// The most important reason why an offered card is interesting. Cards that the player already has get no
// mark.
enum class OfferMark { None, Letter, BestPartner, Chemistry };
OfferMark offerMark(const Value& cid);

}  // namespace club
