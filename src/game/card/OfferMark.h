// Finds out why the player may want a card for sale: a letter asks for it, or it's a partner of a starter.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string idOfLetterAskingFor(const Value& cid);

enum class OfferMark { None, Letter, BestPartner, Chemistry };
OfferMark offerMark(const Value& cid);

}  // namespace club
